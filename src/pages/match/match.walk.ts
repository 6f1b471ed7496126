/*
 * Walks the competition pages in a browser as several members and checks both what the pages show
 * and what the records hold. The tests act through buttons, fields and texts, but reach into the
 * `competitions` state for what these members don't do themselves: passing reviews, finishing a
 * stage, publishing results. Such a change shows on an open page after a reload. A failure or
 * delay is set up before the step whose request it has to hit, and each wait for a text or button
 * keeps the next step from running ahead of the page.
 */
import { signIn } from '~/local/walk/members'
import { expect, type Page, test } from '~/local/walk/walk'
import { makeMatchBook } from './site/matchBook'

/**
 * The exact name keeps `提交` from matching `提交作品`, and `投票` from matching `已投票`. Where several
 * buttons share a name, the last in the document is tapped instead of the locator failing on more
 * than one match.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()
const member = (site: { company: { members: { name: string; id: string }[] } }, name: string) =>
  site.company.members.find((one) => one.name === name)!

test('a member enrols, hands in a work, gets a vote, a comment and a score; the award shows once it is published', async ({
  open,
  site,
}) => {
  const book = site.state('competitions', makeMatchBook)
  const { id } = site.company.competitions.lessons
  const page = await open(`/match/detail/${id}`, { as: 'linxia' })
  await tap(page, '报名')
  await page.getByText('报名待审核').waitFor()
  // The enrolment has to pass before the reload, which brings the page the button for handing in a
  // work.
  book.passWaiting(0)
  await page.reload()
  await tap(page, '提交作品')

  await page.getByRole('textbox', { name: '作品名称' }).fill('扳手归位两步')
  await page.getByRole('radio', { name: '安全' }).check()
  // Name and kind are filled in but no file is, so this try has to end in the form's own
  // complaint.
  await tap(page, '提交作品')
  await page.getByText('请添加作品文件').waitFor()
  await page
    .locator('.files input')
    .setInputFiles({ name: '归位.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  // The delete button bears the file's name, so its appearance tells that the form has taken the
  // file.
  await page.getByRole('button', { name: '删除 归位.png' }).waitFor()
  // The first answer gets lost on its way back: the second try, with another word, makes no second work.
  site.fail('POST api/v1/mix-biz/works', 'lost', 1)
  await tap(page, '提交作品')
  // The failure must have been told before the name changes, or the second try could overtake the
  // first.
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  await page.getByRole('textbox', { name: '作品名称' }).fill('扳手归位三步')
  await tap(page, '提交作品')
  await page.getByText('我的参赛作品').waitFor()
  // One record proves that the repeated request made no second work. The judge later looks for the
  // work under its second name, so the changed text must have reached that record too.
  const own = book.ownWorks(member(site, 'linxia').id, id)
  expect(own).toHaveLength(1)
  const [work] = own
  const [entry] = work!.entries
  book.passWaiting(0)

  // Without its history a work can be seen and voted for all the same.
  site.fail('GET api/v1/mix-biz/works-front/front/stages', { status: 500 }, 1)
  const voter = await open(`/match/worksDetail/${work!.id}`, { as: 'xuqing' })
  await tap(voter, '投票')
  // The button that confirms has the same name as the one that opened the dialog, hence the search
  // within the dialog.
  await voter.getByRole('dialog').getByRole('button', { name: '投票' }).tap()
  await voter.getByRole('button', { name: '已投票' }).waitFor()
  await tap(voter, '写评论')
  await voter.locator('.ql-editor').fill('简单好用，我们班组也这样做。')
  await tap(voter, '发布')
  await voter.getByRole('tab', { name: '评论' }).tap()
  await voter.getByText('简单好用，我们班组也这样做。').waitFor()

  const judge = await open('/profile/myjudges', { as: 'annareed' })
  await judge.getByText('扳手归位三步').tap()
  await tap(judge, '评委评分')
  // The field holds scores up to 10, so 12 becomes 10 at once, before anything is sent.
  await judge.getByLabel('请为作品评分').fill('12')
  expect(await judge.getByLabel('请为作品评分').inputValue()).toBe('10')
  // Scores keep one decimal, cut and not rounded: 8.57 counts as 8.5 and is stored in hundredths
  // as 850, where rounding would give 860.
  await judge.getByLabel('请为作品评分').fill('8.57')
  await tap(judge, '确定')
  await judge.getByRole('button', { name: '修改评分' }).waitFor()
  // Votes and judges' scores are compared as one list, so a second vote or a stray score fails the
  // test as well.
  expect([...entry!.votes, ...Object.values(entry!.judges)]).toEqual([member(site, 'xuqing').id, 850])

  const stage = book.stageOf(work!, entry!)
  // The work has now won and its stage is over, but the publish flags are still unset: the pages
  // must keep the prize to themselves.
  Object.assign(entry!, { result: 1, prizeId: book.competitionOf(id).competitionPrizes![0]!.id })
  Object.assign(stage, { isFinish: 1 })
  await page.goto(`${page.url().split('#')[0]}#/match/worksDetail/${work!.id}`)
  // `count()` doesn't wait, so this text has to be there first; otherwise a page still loading
  // would pass as one without a prize.
  await page.getByText('结果未公布').waitFor()
  expect(await page.getByText('一等奖').count()).toBe(0)
  // Setting the hash within the page adds a step to its history, which `goBack` needs to return to
  // the work. Though the stage is finished, the list still has to say that scoring goes on.
  await page.evaluate((to) => void (location.hash = `#/match/my-join-work/${to}`), id)
  await page.getByText('评分中').waitFor()
  await page.goBack()
  Object.assign(stage.publish, { publishResultFlag: 1, publishScoreFlag: 1 })
  await page.reload()
  await page.getByText('一等奖').first().waitFor()
  await page.getByRole('button', { name: '8.5分' }).waitFor()
}, 120_000)

test('a competition takes works though it has no kinds of them, and enrolment no end', async ({ open, site }) => {
  const book = site.state('competitions', makeMatchBook)
  const { id } = site.company.competitions.lessons
  const competition = book.competitionOf(id)
  // Both changes come before the page opens. Without `registEnd`, `enrolment` reckons with
  // `Infinity`, so signing up stays possible.
  competition.types.splice(0)
  delete competition.registEnd
  const page = await open(`/match/detail/${id}`, { as: 'sunyue' })
  await tap(page, '报名')
  await page.getByText('报名待审核').waitFor()
  book.passWaiting(0)
  await page.reload()
  await tap(page, '提交作品')
  await page.getByRole('textbox', { name: '作品名称' }).fill('工具墙')
  await page
    .locator('.files input')
    .setInputFiles({ name: '墙.png', mimeType: 'image/png', buffer: Buffer.from('picture') })
  await page.getByRole('button', { name: '删除 墙.png' }).waitFor()
  await tap(page, '提交作品')
  await page.getByText('我的参赛作品').waitFor()
  // `toMatchObject` also compares the length of a list, so this means exactly one work.
  expect(book.ownWorks(member(site, 'sunyue').id, id)).toMatchObject([{ name: '工具墙' }])
})

test('a link to a competition that is gone leads home; its own page waits for slow answers and tells failures', async ({
  open,
  site,
}) => {
  const gone = await open('/match/detail/5', { as: 'madong' })
  await gone.getByText('该竞赛已下架').first().waitFor()
  // The way home follows the notice, so the address is polled and not read once.
  await expect.poll(() => gone.url()).toContain('#/home')

  const { id } = site.company.competitions.skills
  // Each request fails once, so each of the two reload buttons below finds a working answer: the
  // first for the competition, the second for its list of works.
  site.fail(`GET api/v1/mix-biz/competition/front/${id}`, { status: 500 }, 1)
  site.fail('GET api/v1/mix-biz/works-front/front/competition/work/find', { status: 500 }, 1)
  const page = await open(`/match/detail/${id}`, { as: 'madong' })
  await tap(page, '重新加载')
  await page.getByRole('tab', { name: '作品' }).tap()
  await tap(page, '重新加载')
  // Set only now, so the first loads stay quick and the slowness falls on opening the work and
  // coming back.
  site.delay(3000)
  await page.getByText('减速器总成').tap()
  await page.waitForURL(/worksDetail/)
  await page.goBack()
  await page.getByRole('tab', { name: '作品' }).waitFor()
  await page.getByText('轴承座检验记录').waitFor()
})

test('a score outlives a sign-in that runs out', async ({ open, site }) => {
  const page = await open('/match/score-num/2/7', { as: 'annareed' })
  const score = page.getByLabel('请为作品评分')
  await score.fill('8.5')
  // Only the first attempt is turned down. The 401 brings up the sign-in form, and the typed 8.5
  // has to be in the field again afterwards.
  site.fail('POST api/v1/mix-biz/works-jury/score', { status: 401 }, 1)
  await tap(page, '确定')
  await page.locator('[name=username]').waitFor()
  await signIn(page, 'annareed')
  await expect.poll(() => score.inputValue()).toBe('8.5')
})

test('a judge scores item by item, in two sittings; the sum counts', async ({ open, site }) => {
  const { works, entryOf } = site.state('competitions', makeMatchBook)
  const page = await open('/profile/myjudges', { as: 'annareed' })
  await page.getByText('减速器总成').tap()
  await tap(page, '评委评分')
  await page.getByRole('radio', { name: '一处超差' }).tap()
  await page.getByRole('textbox').fill('倒角再圆一些')
  // Leaves with one item chosen and a remark written but nothing submitted; the second sitting has
  // to build on both.
  await page.goBack()
  await tap(page, '评委评分')
  // What is still open unfolds.
  for (const name of ['良好', '优秀']) {
    // With an item still open, submitting unfolds it instead of sending, so each round answers one
    // more. The third submit, after the loop, finds nothing open and sends.
    await tap(page, '提交')
    await page.getByRole('radio', { name }).last().tap()
  }
  await tap(page, '提交')
  await tap(page, '修改评分')
  await expect.poll(() => page.getByRole('textbox').inputValue()).toBe('倒角再圆一些')
  // The last entry is the one in the latest stage that the work has reached.
  const { id } = works.find(({ name }) => name === '减速器总成')!.entries.at(-1)!
  const { judges, opinions } = entryOf(id).entry
  const judge = member(site, 'annareed').id
  // The judge's items add up to one stored sum in hundredths: 2000 + 1500 + 2000 = 5500, or 55
  // points.
  expect([judges[judge], opinions.find(({ memberId }) => memberId === judge)?.commentOpinion]).toEqual([
    2000 + 1500 + 2000,
    '倒角再圆一些',
  ])
})
