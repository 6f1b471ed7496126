/*
 * Walks through the expert's pages in a browser and compares what they show with the data behind
 * the site. The first test answers a waiting question, edits an own one and deletes the answer
 * again, while the posts of others must keep their content. The second changes the introduction
 * and the topics, asks for one more topic, and then opens the remaining pages. Steps build on each
 * other: later ones need the posts and topics that earlier ones left.
 */
import { makePostBook } from '@/pages/ask/site/postBook'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeExperts } from '~/packages/center-components/site/expertBook'

/**
 * Takes the last match, since an earlier page or dialog may hold a button of the same name.
 * `exact` keeps longer names out.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()

test('an expert answers a waiting question and changes an own one; strangers’ posts stay as they are', async ({
  open,
  site,
}) => {
  const { company } = site
  const book = site.state('community', makePostBook)
  const expert = company.members.find(({ roles }) => roles.includes('expert'))!
  // Writes a question straight into the book, before the page opens. The title is also the
  // content, which lets the editor be checked against it later.
  const asked = (memberId: string, title: string) =>
    book.addPost(memberId, { type: 1, title, content: `<p>${title}</p>`, topicIds: [company.topics.quality.id] })
  const own = asked(expert.id, '量具多久校准一次？')
  const waiting = asked(company.members[0]!.id, '塞尺怎么用？')
  // Id and content of all posts that aren't the expert's, as one string, so that a single
  // comparison at the end finds any change, addition or loss.
  const others = () =>
    JSON.stringify(book.posts.filter(({ memberId }) => memberId !== expert.id).map(({ id, content }) => [id, content]))
  const before = others()

  const page = await open('/home/profile', { as: 'expert' })
  await page.getByRole('tab', { name: '专家' }).tap()
  const figure = page.locator('.info-panel li').filter({ hasText: '待回答' })
  // Waits for a figure above zero; read too early, it could still be the number from before the
  // data came.
  await expect.poll(() => figure.locator('strong').innerText()).toMatch(/^[1-9]/)
  const count = Number(await figure.locator('strong').innerText())
  await screenshot(page, 'expert-panel')
  await figure.getByRole('button').tap()
  const cards = page.locator('article')
  const question = cards.filter({ hasText: waiting.title })
  await question.waitFor()
  // The list must hold as many cards as the panel promised.
  await expect.poll(() => cards.count()).toBe(count)
  await screenshot(page, 'expert-waiting')

  // Of a stranger's question nothing can be changed here.
  await question.getByRole('button', { name: '更多操作' }).tap()
  await page.getByRole('dialog').getByText('举报').waitFor()
  expect(await page.getByRole('dialog').getByText('编辑').count()).toBe(0)
  await page.goBack()
  await question.getByRole('heading').tap()
  await page.getByRole('button', { name: '说说您的看法' }).tap()
  await page.locator('.ql-editor').fill('塞到刚好有阻力为止。')
  await tap(page, '发布')
  await page.locator('.ql-editor').waitFor({ state: 'detached' })
  await page.getByText('塞到刚好有阻力为止').waitFor()
  await page.goBack()
  // An answered question no longer waits, so its card leaves the list.
  await expect.poll(() => question.count()).toBe(0)
  expect(book.repliesTo(waiting.id)).toHaveLength(1)

  // Changing the hash moves within the running app, without loading the document again.
  await page.evaluate(() => (location.hash = '/profile/expert'))
  const mine = cards.filter({ hasText: own.title })
  await mine.waitFor()
  await screenshot(page, 'expert-own')
  await mine.getByRole('button', { name: '更多操作' }).tap()
  await page.getByRole('dialog').getByText('编辑').tap()
  await page.getByRole('textbox', { name: '一句话说清您的问题' }).fill('扭矩扳手多久校准一次？')
  await tap(page, '保存')
  await cards.filter({ hasText: '扭矩扳手多久校准一次？' }).waitFor()
  expect(book.postOf(own.id).title).toBe('扭矩扳手多久校准一次？')
  await page.getByRole('tab', { name: '回答' }).tap()
  await cards.filter({ hasText: waiting.title }).getByText('塞到刚好有阻力为止').waitFor()
  await screenshot(page, 'expert-answers')

  // In the list of both, "edit" opens the editor of either, with all that stands there.
  const rows = page.locator('.post')
  // The encoded `configParams` read `{"edit":true}`.
  await page.evaluate(() => (location.hash = '/center/expert/list?configParams=%7B%22edit%22%3Atrue%7D'))
  // The edit above filled in only the title, so the question's text still has its first wording,
  // and the editor must show that.
  for (const [kept, words] of [
    [own.title, '量具多久校准一次？'],
    [waiting.title, '塞到刚好有阻力为止。'],
  ] as const) {
    const row = rows.filter({ hasText: words }).filter({ hasText: kept })
    await row.getByRole('button', { name: '更多操作' }).tap()
    await row.getByRole('button', { name: '编辑' }).tap()
    await expect.poll(() => page.locator('.ql-editor').innerText()).toContain(words)
    await page.goBack()
    // The editor must be gone before the next round, or its check could meet the one of the round
    // before.
    await page.locator('.ql-editor').waitFor({ state: 'detached' })
  }

  // The answer is taken back, and its question stays.
  const answer = cards.filter({ hasText: waiting.title })
  await page.evaluate(() => (location.hash = '/profile/expert'))
  await page.getByRole('tab', { name: '回答' }).tap()
  await answer.getByRole('button', { name: '更多操作' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await page.getByRole('dialog', { name: '提示' }).getByRole('button', { name: '删除' }).tap()
  await expect.poll(() => answer.count()).toBe(0)
  // Read after the deletion, so this needs the book to go on listing the reply that was taken
  // back.
  const { id } = book.repliesTo(waiting.id)[0]!
  // The last DELETE must name the answer's id under `discuss`: the answer was deleted, not its
  // question.
  expect(site.log.filter(({ method }) => method === 'DELETE').at(-1)!.path).toMatch(new RegExp(`/discuss/${id}$`))
  expect(others()).toBe(before)
}, 180_000)

test('an expert changes introduction and topics; those that stood before stay', async ({ open, site }) => {
  const { topics } = site.company
  const page = await open('/profile/expert', { as: 'expert' })
  await page.getByText('欢迎提问').tap()
  const editor = page.locator('.ql-editor')
  await expect.poll(() => editor.innerText()).toContain('欢迎提问')
  await editor.fill('量具和扭矩，都可以问我。')
  await tap(page, '完成')
  await page.getByText('都可以问我').waitFor()

  await page.locator('.tags').tap()
  const chips = page.locator('.tags').first()
  // Saving replaces all topics, so those that the expert has must be there before another is
  // added.
  await expect.poll(() => chips.innerText()).toContain(topics.safety.name)
  await screenshot(page, 'expert-topics')
  await tap(page, '搜索')
  await page.getByRole('textbox', { name: '输入话题名称' }).fill('精')
  await page.getByRole('textbox', { name: '输入话题名称' }).press('Enter')
  // `pressed: false` finds the topic only while it isn't chosen; the tap then chooses it.
  await page.getByRole('button', { name: topics.lean.name, pressed: false }).tap()
  await tap(page, '提交')
  // Both the search and the picker behind it are done.
  await page.getByText('都可以问我').waitFor()
  // Taken once and read again after each save, which works because the site changes this same
  // object.
  const own = site.state('own experts', makeExperts).values().next().value!
  // The order counts, too: the two from before come first, the one that was added last.
  expect(own.topicIds).toEqual([topics.safety.id, topics.quality.id, topics.lean.id])

  // Adding leaves what was chosen before alone.
  await tap(page, '添加话题')
  // Tapped although it is already chosen. In the picker that would take it away; here it must
  // stay, as the list below shows.
  await page.getByRole('button', { name: topics.safety.name, pressed: true }).tap()
  await page.getByRole('button', { name: topics.leadership.name, pressed: false }).tap()
  await tap(page, '提交')
  await page.getByText('都可以问我').waitFor()
  expect(own.topicIds).toEqual([topics.safety.id, topics.quality.id, topics.lean.id, topics.leadership.id])

  // Whoever takes all away and looks for another has that one alone.
  await page.locator('.tags').tap()
  // In the picker a tap on a pressed topic takes it away, so nothing is left after four. The
  // search page must go on with this empty choice: had it loaded the saved topics again, the lean
  // one would be pressed and the search for `pressed: false` below would find nothing.
  for (const chosen of [topics.safety, topics.quality, topics.lean, topics.leadership])
    await page.getByRole('button', { name: chosen.name, pressed: true }).first().tap()
  await tap(page, '搜索')
  await page.getByRole('textbox', { name: '输入话题名称' }).fill('精')
  await page.getByRole('textbox', { name: '输入话题名称' }).press('Enter')
  await page.getByRole('button', { name: topics.lean.name, pressed: false }).tap()
  await tap(page, '提交')
  await page.getByText('都可以问我').waitFor()
  expect(own.topicIds).toEqual([topics.lean.id])

  await page.evaluate(() => (location.hash = '/topics/apply'))
  await page.getByRole('button', { name: topics.digital.name, pressed: false }).first().tap()
  await screenshot(page, 'expert-apply')
  await tap(page, '申请管理')
  await page.getByText('申请已提交').waitFor()
  // Asking for a topic fills `appliedIds`, a list apart from `topicIds`.
  expect(own.appliedIds).toEqual([topics.digital.id])

  // Each path comes with a text that shows its page has arrived.
  for (const [path, text] of [
    ['/center/expert/follow/all/all/1', '关注天数'],
    ['/center/expert/points/all/x/7', '积分'],
    ['/center/expert/intelligence', '谁可以成为专家'],
    ['/center/expert/topics/2', topics.quality.name],
    ['/center/expert/list?name=我的内容&configParams=%7B%22edit%22%3Atrue%7D', '我的内容'],
  ] as const) {
    // The path is handed over as an argument, because the function runs in the browser and can't
    // see this loop's variables.
    await page.evaluate((to) => (location.hash = to), path)
    await page.getByText(text).last().waitFor()
    // The third part of the path without its query names the picture: `expert-follow`,
    // `expert-list`.
    await screenshot(page, `expert-${path.split('/')[3]!.split('?')[0]}`)
  }
}, 180_000)
