/*
 * Walks through the pages in a browser against a local site. `open` brings up a page as a given
 * member, taps go by role and visible text, and the site's own books are read afterwards to see
 * what really counted. Through `site`, answers are delayed, refused or lost on purpose. Where an
 * answer is lost the act is done again, and the books must show it once.
 */
import { expect, type Page, type Site, test } from '~/local/walk/walk'
import { EARNED, pointsOf } from '~/local/site/points'
import { payBookOf } from '~/local/site/payBook'
import { makeKnowledgeBook } from './site/knowledgeBook'

/**
 * Where several buttons carry the name, the last in the document is taken. `exact` has no effect
 * on a regular expression.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).last().tap()
const sheet = (page: Page) => page.getByRole('dialog').last()
const toast = (page: Page, text: string) => page.getByRole('status').filter({ hasText: text }).waitFor()
/** Does it, and once more when the first answer got lost. */
async function twice(page: Page, site: Site, path: string, act: () => Promise<void>): Promise<void> {
  site.fail(`POST api/v1/knowledge-operation/${path}`, 'lost', 1)
  // Listened for before the act, or the failure could pass unnoticed and the wait would never end
  // well.
  const lost = page.waitForEvent('requestfailed', (request) => request.url().endsWith(path))
  await act()
  await lost
  // The button waits until the page has taken note.
  await act()
}

test('a member reads the feed to its end on a bad line: each article once, and no gap', async ({ open, site }) => {
  const { articles } = site.state('knowledge operation', makeKnowledgeBook)
  site.delay(150)
  // Only the first request fails, so the page opens with its button to load again.
  site.fail('GET api/v1/knowledge-operation/question/feed/recommend', { status: 503 }, 1)
  const page = await open('/knowledge-operation', { as: 'linxia' })
  await page.getByRole('button', { name: '重新加载' }).first().tap()
  const titles = page.locator('article h2')
  await titles.first().waitFor()
  // Somebody publishes what all read, and the next page fails.
  const newest = { ...articles[0]!, id: '1999999999290000001', title: '刚刚发布', readNum: 9999 }
  // This is the site's own array: one more at the front moves the others down by one, so the next
  // page would begin with an article already shown.
  articles.unshift(newest)
  site.fail('GET api/v1/knowledge-operation/question/feed/recommend', { status: 503 }, 1)

  const seen = new Set<string>()
  const note = async () => {
    // The mark of a pinned article is part of its heading and would keep the title from matching
    // the book.
    const shown = (await titles.allInnerTexts()).map((title) => title.replace('置顶', '').trim())
    expect(shown).toEqual([...new Set(shown)])
    // Gathered at each step, so the count holds even if rows leave the document while scrolling.
    shown.forEach((title) => seen.add(title))
  }
  const list = page.locator('.list-wrapper').first()
  // Scroll positions can be fractions, hence the two pixels of leeway.
  const isAtEnd = () => list.evaluate((box) => box.scrollTop + box.clientHeight > box.scrollHeight - 2)
  // The closing words can be in the document before they are scrolled into view, so both are asked
  // for.
  while (!(await page.getByText('没有更多了').count()) || !(await isAtEnd())) {
    await note()
    await list.evaluate((box) => box.scrollBy(0, 500))
    await page.waitForTimeout(80)
    const again = page.getByRole('button', { name: '重新加载' })
    if (!(await again.count())) continue
    // Offered beside a slow answer, it goes by itself.
    await again
      .last()
      .tap({ timeout: 5000 })
      .catch(async (failure: unknown) => {
        // A failed tap is forgiven only if the button went away by itself.
        if (await again.count()) throw failure
      })
    // It stands a moment longer: a second tap would find nothing.
    await expect.poll(() => again.count()).toBe(0)
  }
  await note()
  // The new article is left out: it came after the reading had begun and needn't turn up.
  expect(articles.filter((one) => one !== newest && !seen.has(one.title)).map(({ title }) => title)).toEqual([])
  site.delay(0)
})

test('a reader likes, collects, follows, comments, replies, rewards and reports: each counts once, whatever the line does', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const [me] = site.company.members
  const article = book.articles.find(({ title }) => title === '一条产线的改善日记')!
  const page = await open(`/artical-detail/${article.id}`, { as: 'linxia' })
  const lose = (path: string) => site.fail(`POST api/v1/knowledge-operation/${path}`, 'lost', 1)

  const act = async (button: string, path: string, done: string) => {
    lose(path)
    await tap(page, button)
    // The page must have reported the failure before the second tap, which then has to end in
    // success.
    await page
      .getByRole('status')
      .filter({ hasText: /失败|网络|重试/ })
      .last()
      .waitFor()
    await tap(page, button)
    await toast(page, done)
  }
  await act('点赞', 'action', '点赞成功')
  await act('收藏', 'attention', '收藏成功')
  await act('关注', 'attention', '关注成功')
  // Two taps each leave one mark: the second neither doubles the first nor takes it back.
  expect(['like', 'collect'].map((mark) => book.markedBy(mark as 'like', article.id).length)).toEqual([1, 1])
  // Following is noted for the sharer, not for the article.
  expect(book.hasMark('follow', me!.id, article.shareId)).toBe(true)

  const write = async (text: string) => {
    await sheet(page).getByRole('textbox').fill(text)
    // The text is filled in once: after the lost answer the sheet must still hold it for the
    // second tap.
    await twice(page, site, 'discuss', () => sheet(page).getByRole('button', { name: '发布' }).tap())
    await page.locator('article').getByText(text, { exact: true }).waitFor()
  }
  await tap(page, /^说点什么/)
  await write('我们组也要试试。')
  await page
    .locator('article')
    .filter({ hasText: '我们组也要试试。' })
    .getByRole('button', { name: '回复' })
    .last()
    .tap()
  await write('周五给大家看结果。')
  const own = book.comments.filter(({ memberId, content }) => memberId === me!.id && /试试|结果/.test(content))
  // Two entries although each was submitted twice. The reply comes first in the book, and it alone
  // has a `discussId`.
  expect(own.map(({ discussId }) => Boolean(discussId))).toEqual([true, false])

  await tap(page, '打赏')
  await page.getByText('选择打赏').waitFor()
  await twice(page, site, 'reward', () => tap(page, '打赏'))
  await toast(page, '谢谢')
  // Five points are gone, not ten, after two attempts.
  expect(pointsOf(site, me!.id)).toBe(EARNED - 5)
  await page.getByText('选择打赏').waitFor({ state: 'detached' })
  // Forward in the history leads to the reward page again, which must now refuse a second reward.
  await page.goForward()
  await page.getByText('您已经打赏过').waitFor()
  await page.goBack()

  await tap(page, '更多操作')
  await tap(page, '举报')
  await sheet(page).getByRole('radio').first().check()
  await sheet(page).getByRole('button', { name: '提交' }).tap()
  await toast(page, '举报成功')
  await tap(page, '更多操作')
  await tap(page, '举报')
  // The second report is turned down at once, before any reason is chosen.
  await toast(page, '已经举报过')
})

test('a locked article shows its trial part and nothing more, the server refuses the rest; subscribed, it is open at once', async ({
  open,
  site,
}) => {
  const book = site.state('knowledge operation', makeKnowledgeBook)
  const [me] = site.company.members
  const locked = book.articles.filter(({ columnId }) => columnId === book.columns[0]!.id)
  const text = locked.find(({ type }) => type === 0)!
  const document = locked.find(({ partAttachmentId }) => partAttachmentId)!
  const page = await open(`/artical-detail/${document.id}`, { as: 'linxia' })
  // Once something is drawn, the document has been fetched and the log can tell which attachment
  // was asked for.
  await page.locator('canvas').first().waitFor()
  const asked = () => site.log.filter(({ query }) => Object.values(query).includes(document.attachmentId))
  expect(asked()).toEqual([])
  // With a valid token the 403 below comes from the missing subscription, not from a missing
  // sign-in.
  const { access_token: token } = site.signIn('linxia')
  const video = locked.find(({ type }) => type === 1)!
  for (const road of [
    `file-agent/file/preview?id=${document.attachmentId}`,
    `system/file-cloud/attachment/${document.attachmentId}`,
    `file-agent/file/cloud/index.m3u8?attachmentId=${video.attachmentId}`,
  ]) {
    const { status } = await fetch(`${site.url}/api/v1/${road}`, { headers: { Authorization: `Bearer__${token}` } })
    // The road stands beside the status so that a failure names it.
    expect([road, status]).toEqual([road, 403])
  }

  await page.goto(`${site.url}/#/artical-detail/${text.id}`)
  await page.getByText('试看已结束').waitFor()
  // The words behind the trial part must not be in the document at all, not merely hidden.
  expect(await page.getByText('怎么做').count()).toBe(0)
  // The direct request above named the same document, so only growth from here on counts.
  const wasAsked = asked().length
  const { balance } = payBookOf(site)
  const before = balance(me!.id)
  // Both taps belong to the act, since `twice` goes through the page's button and the sheet again.
  const subscribe = async () => {
    await tap(page, '9.9 星币 订阅')
    await sheet(page).getByRole('button', { name: '9.9 星币 订阅' }).tap()
  }
  await twice(page, site, 'special-column/subscribe', subscribe)
  await page.getByText('怎么做').waitFor()
  // The balance counts hundredths: 9.9 makes 990, and a double charge would make 1980.
  expect(before - balance(me!.id)).toBe(990)

  // The document that was left at its trial part is whole as well.
  await page.goBack()
  await expect.poll(() => asked().length).toBeGreaterThan(wasAsked)
  // Nor does the column's own page sell it again.
  await page.goto(`${site.url}/#/special-columns-detail?id=${text.columnId}`)
  await page.getByText('已订阅', { exact: true }).waitFor()
})

test('a member applies for an account, is told of the answer once, and finds what sharers can do', async ({
  open,
  site,
}) => {
  const page = await open('/knowledge-operation', { as: 'tangyi' })
  await tap(page, '发布')
  await sheet(page).getByRole('button', { name: '申请成为分享者' }).tap()
  const name = page.getByRole('textbox', { name: '名称' })
  // This name is already taken, which the refusal further down depends on.
  await name.fill('何明远')
  await tap(page, '质量')
  await tap(page, '自建话题')
  // Waits for the topic's own page, so that the next fill and tap don't land on the application.
  await page.getByRole('button', { name: '提交' }).waitFor()
  await page.getByRole('textbox', { name: /^话题名称/ }).fill('量具')
  await tap(page, '提交')
  await page.getByRole('button', { name: '量具', pressed: true }).waitFor()
  // What was typed before the detour to the topic page must still stand.
  expect(await name.inputValue()).toBe('何明远')
  await tap(page, '选择头像')
  await sheet(page).getByRole('button', { name: '头像 2' }).tap()
  await tap(page, '提交申请')
  await toast(page, '名称已被使用')
  // The spaces must be cut off: the notice and the book are both searched for the bare name.
  await name.fill(' 质检小唐 ')
  await tap(page, '提交申请')
  await sheet(page).getByText('【质检小唐】').waitFor()
  await sheet(page).getByRole('button').last().tap()
  await tap(page, '发布')
  await sheet(page).getByRole('button', { name: '分享者中心' }).tap()
  await page.getByText('质检小唐').first().waitFor()
  await page.goBack()
  await page.getByRole('tab', { name: '推荐' }).waitFor()
  // A notice that stays away can't be waited for, so a second one gets half a second to appear.
  await page.waitForTimeout(500)
  expect(await page.getByText('【质检小唐】').count()).toBe(0)
  const { accounts } = site.state('knowledge operation', makeKnowledgeBook)
  expect(accounts.filter(({ name: own }) => own === '质检小唐')).toHaveLength(1)
})

test('with an invite code a member joins the account of a team, once', async ({ open, site }) => {
  const { accounts } = site.state('knowledge operation', makeKnowledgeBook)
  const team = accounts.find(({ enjoyType }) => enjoyType === 1)!
  const page = await open('/sharer-apply', { as: 'luxiaobei' })
  await page.getByRole('tab', { name: '加入' }).tap()
  const join = async (code: string, answer: string) => {
    await page.getByRole('textbox', { name: '邀请码' }).fill(code)
    await tap(page, '加入')
    await toast(page, answer)
  }
  // Three cases: five digits are too few, six unknown ones find no team, and the right code passes
  // despite a leading space.
  await join('12345', '6 位数字')
  await join('999999', '邀请码不存在')
  await join(` ${team.inviteCode}`, `已加入团队“${team.name}”`)
  await page.goto(`${site.url}/#/sharer-center`)
  await tap(page, '切换账号')
  await sheet(page).getByRole('button', { name: team.name }).waitFor()

  // The video in view plays by itself, over its whole cover.
  await page.goto(`${site.url}/#/sharer-detail?id=${team.id}`)
  await page
    .locator('.media')
    .first()
    .evaluate((media) => media.scrollIntoView({ block: 'center' }))
  // Polled, because there is no box to measure until the video has been put in.
  await expect.poll(async () => (await page.locator('.media video').boundingBox())?.width).toBeGreaterThan(300)

  // The link of an article that is gone leads on.
  await page.goto(`${site.url}/#/artical-detail/404`)
  // No article has this id; the sheet's button must lead to the home page.
  await sheet(page).getByRole('button', { name: '查看更多' }).tap()
  await page.waitForURL(/#\/home/)
})
