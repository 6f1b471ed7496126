/*
 * Walks through the practices in a browser against the local site, looking at both ends: the page
 * as the member sees it, and the site's book of attempts. The book gives the right answers, and
 * the walks shift its start times or limits instead of waiting for the clock. Helpers answer a
 * question and change the member; the three walks cover a paper with a limit, the challenge, and a
 * paper without a limit.
 */
import { samplePassword } from '~/local/site/people'
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { makePostPracticeBook, practicesOf } from './site/practiceBook'
import { rightNames } from './site/questions'

const bookOf = (site: Site) => site.state('post practices', makePostPracticeBook)
/**
 * Of several buttons with this name the last in the page is tapped; a tap on more than one match
 * would fail.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().tap()
/**
 * Counted as the service does, while the addresses below use the app's count: daily is 1 here and
 * postList/2 there, the challenge 4 and postList/1.
 */
const [DAILY, WEEKLY, CHALLENGE] = [1, 2, 4]

/** Answers the question that stands there. */
async function answer(page: Page, site: Site, place: number, isRight: boolean): Promise<void> {
  // Takes the newest attempt of whichever member, so the page has to show that one or one with the
  // same questions.
  const { questions } = bookOf(site).attempts.at(-1)!
  const right = rightNames(questions[place]!)
  const names = isRight
    ? right
    : questions[place]!.options.map(({ name }) => name).filter((name) => !right.includes(name))
  const options = page
    .locator('.slide.active')
    .getByRole('radio')
    .or(page.locator('.slide.active').getByRole('checkbox'))
  // Names count from 1 and places from 0, so option "3" is nth(2). A right answer needs all its
  // names, a wrong one just the first that isn't right.
  for (const name of names.slice(0, isRight ? undefined : 1)) await options.nth(Number(name) - 1).tap()
  // A second tap leaves the answer on the screen.
  await page.locator('.ui-foot').getByRole('button', { name: '确定' }).dblclick()
}
/** The next member on the same phone: what the app has kept stays. */
async function changeMember(page: Page, site: Site, as: string): Promise<void> {
  const token = site.signIn(as)
  const form = `${token.token_type}__${token.access_token}`
  await page.context().addCookies([{ name: 'authorization', value: form, url: site.url }])
  // Cookie and stored token have to change together, and the page takes them up only with the
  // reload that the caller does next. Nothing else in localStorage is touched, so the earlier
  // member's answers are still there to be mixed up.
  await page.evaluate(
    ([cookie, own]) => {
      localStorage.setItem('save_cookie', `authorization=${cookie}`)
      localStorage.setItem('token', own!)
      sessionStorage.clear()
    },
    [form, JSON.stringify({ ...token, expires_at: Date.now() + token.expires_in * 1000 })],
  )
}

// One long walk, as its parts build on each other: the wrong answer given offline is what the book
// holds at the end, and the first attempt must be handed in before another can begin.
test(
  'a practice goes on after a reload, shows nothing to the next member, and is handed in once by the way out',
  {
    timeout: 90_000,
  },
  async ({ open, site }) => {
    const { id } = practicesOf(DAILY)[0]!
    const page = await open('/game/postList/2', { as: 'linxia' })
    await page.getByRole('button', { name: /^装配技师岗位练习/ }).tap()
    await page.getByText('1/5').waitFor()
    await answer(page, site, 0, true)
    await tap(page, '下一题')
    // In a tunnel the clock goes on, and so does the paper.
    await page.context().setOffline(true)
    await answer(page, site, 1, false)
    await page.getByText('回答错误').waitFor()
    await page.context().setOffline(false)
    const first = bookOf(site).attempts.at(-1)!
    // Only the service learns of these 100 seconds; the record on the phone doesn't, so the timer
    // after the reload shows whose count was taken.
    first.startTime -= 100_000

    await page.reload()
    await page.getByText('2/5').waitFor()
    await page.getByText('回答错误').waitFor()
    // The service's clock counts.
    await page
      .getByRole('timer')
      .filter({ hasText: /00:03:\d\d/ })
      .waitFor()

    await changeMember(page, site, 'madong')
    await page.reload()
    await page.getByText('1/5').waitFor()
    // count() looks once without waiting, so the new paper has to stand first; an empty page would
    // pass too.
    expect(await page.getByText('回答正确').count()).toBe(0)
    await changeMember(page, site, 'linxia')
    await page.reload()
    await page.getByText('2/5').waitFor()

    // The service is full, and then the answer to a hand-in gets lost: the paper waits on the phone, and counts once.
    for (const failure of [{ status: 422, body: { errorCode: 999001 } }, 'lost'] as const) {
      site.fail('POST api/v1/exam/post-practice/front/submit', failure, 1)
      await page.goBack()
      await page.getByText('已答 2 题').waitFor()
      await tap(page, '交卷')
      await page.getByText('答案已保存在本机').waitFor()
      await tap(page, '确定')
      await page.getByRole('button', { name: /^装配技师岗位练习/ }).tap()
      // Neither failure has stored a result, so openRecord still finds the attempt and returns to
      // the second question.
      await page.getByText('2/5').waitFor()
    }
    await tap(page, '返回')
    await tap(page, '交卷')
    // One right of five makes 20%; the three that were never reached count as not right.
    await page.getByText('20%').waitFor()
    expect(
      bookOf(site).attempts.filter(({ practiceId, memberId }) => practiceId === id && memberId === first.memberId),
    ).toEqual([first])
    await page.getByRole('button', { name: /^错误 1/ }).tap()
    // The button counts the one answered wrong, but the view keeps whatever isn't correct: 5 - 1 =
    // 4.
    await page.getByText('1/4').waitFor()
    await page.goBack()
    await tap(page, '再练一次')
    await page.getByText('1/5').waitFor()
    // Waits until the new attempt is in the book, as the next step takes the last entry for it.
    await expect.poll(() => bookOf(site).attempts.filter(({ memberId }) => memberId === first.memberId).length).toBe(2)

    // When its time is over a paper is handed in by itself.
    const second = bookOf(site).attempts.at(-1)!
    second.startTime -= 298_000
    await page.reload()
    await page.getByText('时间到，答卷将自动提交').waitFor()
    await tap(page, '确定')
    await page.getByText('0%').waitFor()
    // The result on the screen isn't enough: the service must have received the paper too.
    expect(second.submitTime).toBeDefined()

    // What is answered right at last leaves the book.
    await page.evaluate(() => void (location.hash = '#/game/mistakesCollectionList'))
    await page.getByText('1 道错题').tap()
    await page.locator('.slide.active').waitFor()
    // The book shows a single question, but the place is looked up in the newest attempt, where
    // the missed one is the second.
    await answer(page, site, 1, true)
    await tap(page, '完成')
    await page.getByText('练习中答错的题目会收在这里').waitFor()
  },
)

test('a mistake ends the challenge, and so does the clock', { timeout: 60_000 }, async ({ open, site }) => {
  bookOf(site).kinds[CHALLENGE]!.seconds = 3
  const page = await open('/game/postList/1', { as: 'linxia' })
  await page.getByRole('button', { name: /^质检岗位练习/ }).tap()
  await page.getByText('第 1 题').waitFor()
  await answer(page, site, 0, true)
  await tap(page, '下一题')
  // Nothing is chosen here: when the 3 seconds are over the question is confirmed as it stands,
  // and that is wrong.
  await page.getByText('回答错误').waitFor()
  // The sign-in has run out: after the next one it goes on here.
  site.fail('POST api/v1/exam/post-practice/front/submit', { status: 401 }, 1)
  await tap(page, '查看结果')
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  await tap(page, '查看结果')
  await page.getByText('挑战失败').waitFor()
  await page.getByText('剩余 2 次').waitFor()
})

test('without a time limit nobody is hurried, also after a reload', async ({ open, site }) => {
  // 0 means no limit and mustn't be taken for a time that has run out, which a countdown shows as
  // 0 as well.
  bookOf(site).kinds[WEEKLY]!.seconds = 0
  const page = await open('/game/postList/3', { as: 'madong' })
  await page.getByRole('button', { name: /^装配技师岗位练习/ }).tap()
  await page.getByText('1/5').waitFor()
  await answer(page, site, 0, true)
  await page.reload()
  await page.getByText('回答正确').waitFor()
  expect(await page.getByRole('timer').count()).toBe(0)
  // Place 0 was answered before the reload; with these four it is 5 of 5.
  for (const place of [1, 2, 3, 4]) {
    await tap(page, '下一题')
    await answer(page, site, place, true)
  }
  // A second tap on the last button uses up no other attempt.
  const { x, y } = (await page.getByRole('button', { name: '交卷' }).boundingBox())!
  await tap(page, '交卷')
  await page.getByText('100%').waitFor()
  // Tapped by its old place, since the button is gone once the result stands.
  await page.touchscreen.tap(x + 20, y + 20)
  // Gives an unwanted change of page the time to show before the single look.
  await page.waitForTimeout(600)
  expect(await page.getByText('100%').count()).toBe(1)
})
