/*
 * Walks through battles in real pages, with two or three members on the same simulated site. Each
 * walk sets up the game with prepare, opens a page per member and taps its way into a battle;
 * answer then looks up the right options in the site's own state, so the questions may be
 * anything. Results are checked twice, by what the pages say and by the points booked. The helpers
 * read that state directly, so they depend on the battle having got far enough: lastOf needs one
 * that both sides have entered.
 */
import { makePointsBook } from '~/local/site/points'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { type Battle, makeBattleBook } from './site/battleBook'
import { rightNames } from './site/questions'

const bookOf = (site: Site) => site.state('battles', makeBattleBook)
/**
 * Skips battles with one side, such as an invitation still waiting. A new id here therefore means
 * that both players are in; before that, take the last of the battles itself.
 */
const lastOf = (site: Site): Battle =>
  bookOf(site)
    .battles.filter(({ sides }) => sides.length > 1)
    .at(-1)!
/** The points of each battle by member, as the company has booked them. */
const pointsOf = (site: Site, { id }: Battle) =>
  Object.fromEntries(
    site
      .state('points', makePointsBook)
      .entries.filter(({ key }) => key === `battle ${id}`)
      .map(({ memberId, score }) => [site.company.members.find((member) => member.id === memberId)!.name, score]),
  )
/**
 * Takes the last match where several buttons bear the name. A string has to match in full, while a
 * pattern matches by its own rules.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().tap()
/**
 * Takes the first match, because waiting on a locator that finds several messages would fail.
 */
const said = (page: Page, text: string) => page.getByRole('status').filter({ hasText: text }).first().waitFor()

/** Answers the question at a place as soon as it stands there. */
async function answer(page: Page, site: Site, place: number, isRight: boolean): Promise<void> {
  // Places count from 0 and the page from 1: place 0 waits for "1/2" or "1/1". Without this wait
  // the tap could hit the options of the question before.
  await page.getByText(new RegExp(`^${place + 1}/\\d$`)).waitFor()
  const question = lastOf(site).questions[place]!
  const right = rightNames(question)
  const names = isRight ? right : question.options.map(({ name }) => name).filter((name) => !right.includes(name))
  const options = page.getByRole('radio').or(page.getByRole('checkbox'))
  // Names count from 1 and nth from 0, so the option named 3 is nth(2). Type 2 gets a tap on each
  // name in the list, other types on the first one alone.
  for (const name of question.type === 2 ? names : names.slice(0, 1)) await options.nth(Number(name) - 1).tap()
  // Type 2 needs a confirmation after its taps; for the others the tap on the option is the whole
  // answer.
  if (question.type === 2) await tap(page, '确定')
}
function prepare(site: Site, questionNum: number, answerTime = 15): string {
  const [game] = bookOf(site).games
  // Changes the site's first game in place. Call it before the battle it is meant for starts.
  Object.assign(game!, { questionNum, answerTime })
  return game!.id
}

test(
  'a friend comes in by the copied link; both see the same result, play again, and one who leaves leaves the other to win',
  {
    timeout: 120_000,
  },
  async ({ open, site }) => {
    const game = prepare(site, 2)
    const first = await open(`/game/goPk/${game}`, { as: 'linxia' })
    // The page's clipboard is read below, which the browser refuses without this permission.
    await first.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    await tap(first, /^邀请好友/)
    await tap(first, '复制邀请链接')
    await first.getByText('等待好友进入').waitFor()
    const link = await first.evaluate(() => navigator.clipboard.readText())
    expect(link).toMatch(/#\/game\/waitingGame\/1\/[^/]+\/[^/]+\/challenger\/link$/)

    // The friend is there before who sends the link is back from the messenger.
    const go = (name: string) => first.evaluate((event) => void document.dispatchEvent(new Event(event)), name)
    // The inviter's app is in the background while the friend comes in, and is resumed once the
    // friend already sees the first question.
    await go('pause')
    // The part after "#" is the route that open expects.
    const second = await open(link.split('#')[1]!, { as: 'madong' })
    await second.getByText('1/2').waitFor()
    await go('resume')
    // An answer that gets lost is asked for again, and counts once.
    site.fail('POST api/v1/exam/pk/front/answer', 'lost', 1)
    // Both answer side by side, so neither page has to sit out the other's turn. Over the two
    // questions this gives 2 right against 1.
    await Promise.all([answer(first, site, 0, true), answer(second, site, 0, false)])
    await Promise.all([answer(first, site, 1, true), answer(second, site, 1, true)])
    await said(first, '胜利')
    await said(second, '惜败')
    for (const page of [first, second])
      expect(await page.getByText(/答对 \d 题/).allTextContents()).toEqual(['答对 2 题', '答对 1 题'])
    // Polled, since the pages may show the result before the points are booked. The winner gets 5,
    // the loser 1 for taking part.
    await expect.poll(() => pointsOf(site, lastOf(site))).toEqual({ linxia: 5, madong: 1 })

    const before = lastOf(site).id
    // Set before the rematch is asked for, so that the new battle has a single question.
    prepare(site, 1)
    for (const page of [first, second]) await tap(page, '再战一局')
    await expect.poll(() => lastOf(site).id).not.toBe(before)
    await second.getByText('1/1').waitFor()
    await tap(second, '返回')
    await tap(second, '离开')
    await said(first, '对方已离开')
    await answer(first, site, 0, true)
    await said(first, '胜利')
    await first.getByText('中途离开').waitFor()
    // Whoever left gets no entry at all, not even the point for taking part.
    await expect.poll(() => pointsOf(site, lastOf(site))).toEqual({ linxia: 5 })
    // Outside its pages nothing listens any more.
    await expect
      .poll(() => bookOf(site).online.get(site.company.members.find(({ name }) => name === 'madong')!.id))
      .toBe(0)
  },
)

test(
  'a friend scans the code; a phone that locks has left, and an invitation that is over says so',
  {
    timeout: 120_000,
  },
  async ({ open, site }) => {
    const game = prepare(site, 2)
    const first = await open(`/game/goPk/${game}`, { as: 'linxia' })
    await tap(first, /^邀请好友/)
    await tap(first, '出示二维码')
    await first.getByText('长按海报').waitFor()
    // The wait for the download starts before the long press that causes it; started afterwards,
    // it could miss the event.
    const picture = first.waitForEvent('download')
    await first.locator('.poster').click({ delay: 1500 })
    expect((await picture).suggestedFilename()).toMatch(/\.png$/)
    // Nobody has joined yet, so lastOf would pass over this battle.
    const { id } = bookOf(site).battles.at(-1)!
    const code = `/qrScan?businessType=18&gameId=${game}&recordId=${id}&organization=${site.company.organizations[0]!.id}`
    const second = await open(code, { as: 'madong' })
    await Promise.all([answer(first, site, 0, true), answer(second, site, 0, false)])
    await first.getByText('2/2').waitFor()
    // One pause is followed by two resumes at once, and the page has to cope with the second.
    await first.evaluate(() => ['pause', 'resume', 'resume'].forEach((name) => document.dispatchEvent(new Event(name))))
    await first.getByText('您离开了应用').waitFor()
    await said(second, '对方已离开')
    await tap(first, '确定')
    await first.getByRole('button', { name: /^随机匹配/ }).waitFor()
    await answer(second, site, 1, true)
    await said(second, '平局')
    // Both stand at 1 right answer, hence the draw, but the one who left is booked nothing.
    await expect.poll(() => pointsOf(site, lastOf(site))).toEqual({ madong: 1 })

    // The battle has been played, so its invitation no longer admits a third member.
    const late = await open(`/game/waitingGame/1/${game}/${id}/challenger/qrcode`, { as: 'tangyi' })
    await late.getByText('邀请二维码已失效').waitFor()
    await tap(late, '确定')
    await expect.poll(() => late.url()).toContain('/home')
    // Another tap at the same place within half a second would be taken for a double one.
    await late.waitForTimeout(500)
    // Somebody else's battle, out of a link or off the last member's phone.
    await late.evaluate((own) => void (location.hash = `#/game/answerPage/${own}`), `${game}/${id}`)
    await late.getByText('没有找到这场对战').waitFor()
    await tap(late, '确定')
    await late.getByRole('button', { name: /^随机匹配/ }).waitFor()
  },
)

test(
  'whoever loads the waiting room anew while the friend comes in waits for nobody',
  { timeout: 60_000 },
  async ({ open, site }) => {
    const game = prepare(site, 1)
    const first = await open(`/game/goPk/${game}`, { as: 'linxia' })
    await first.context().grantPermissions(['clipboard-read', 'clipboard-write'])
    await tap(first, /^邀请好友/)
    await tap(first, '复制邀请链接')
    await first.getByText('等待好友进入').waitFor()
    const { id } = bookOf(site).battles.at(-1)!
    const address = first.url()
    // Takes the inviter off the waiting room, with the address kept for coming back after the
    // friend has entered.
    await first.goto('about:blank')
    const second = await open(`/game/waitingGame/1/${game}/${id}/challenger/link`, { as: 'madong' })
    await expect.poll(() => lastOf(site).id).toBe(id)
    // The friend's message is watched for while the inviter's page loads; one after the other, it
    // might come and go unseen.
    await Promise.all([said(second, '对方已离开'), first.goto(address)])
    await first.getByText('好友进入时您不在应用内').waitFor()
    await tap(first, '知道了')
    await first.getByRole('button', { name: /^随机匹配/ }).waitFor()
  },
)

test(
  'two who look for a match find each other; a lost line and another device end it; a robot plays with who is alone',
  {
    timeout: 160_000,
  },
  async ({ open, site }) => {
    // Nothing here waits for the time to run out.
    const game = prepare(site, 2, 60)
    const [first, second] = [
      await open(`/game/goPk/${game}`, { as: 'linxia', phone: 'android' }),
      await open(`/game/goPk/${game}`, { as: 'madong' }),
    ]
    // Both have to be looking at the same time to be paired with each other.
    await Promise.all([tap(first, /^随机匹配/), tap(second, /^随机匹配/)])
    await Promise.all([answer(first, site, 0, true), answer(second, site, 0, true)])
    // A second without a line is enough to end the battle for this side, even though the line
    // comes back.
    await second.context().setOffline(true)
    await second.waitForTimeout(1000)
    await second.context().setOffline(false)
    await second.getByText('网络中断过').waitFor()
    await said(first, '对方已离开')
    await tap(second, '确定')

    // The same account comes in elsewhere.
    prepare(site, 1, 60)
    // The running battle still has its second question; the setting just made applies to the next
    // one.
    await answer(first, site, 1, true)
    await tap(first, '返回对战首页')
    await Promise.all([tap(first, /^随机匹配/), tap(second, /^随机匹配/)])
    await first.getByText('1/1').waitFor()
    const elsewhere = await open(`/game/goPk/${game}`, { as: 'linxia' })
    // The same member looks for a match on a second device, which throws the first one out of its
    // battle.
    await tap(elsewhere, /^随机匹配/)
    await first.getByText('在另一台设备上进入了对战').waitFor()
    await said(second, '对方已离开')
    await tap(first, '确定')
    await first.getByText('答题游戏').first().waitFor()

    // Nobody else is looking now, so the page offers a robot. The draw below means that it got its
    // one question right as well.
    await elsewhere.getByText('和机器人对战吗').waitFor()
    await tap(elsewhere, '确定')
    await answer(elsewhere, site, 0, true)
    await said(elsewhere, '平局')
  },
)
