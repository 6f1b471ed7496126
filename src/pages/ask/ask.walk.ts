/*
 * Walks members through the community and a home's board in a real browser, often with two of them
 * signed in at once. Each test acts through what the pages show, then compares the pages with the
 * books that `site.state` hands out, where posts, replies and comments stand. `site.fail` and
 * `site.delay` disturb single requests, to show that a lost or slow answer neither doubles nor
 * misdirects anything. Because `count` and `allInnerTexts` read at once, a wait for something
 * visible has to come before them.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { makeFollows } from '~/packages/center-components/site/follows'
import { makeBoard } from './site/boardBook'
import { makePostBook } from './site/postBook'

/**
 * A tap on a locator with several matches fails, and pages left behind can hold buttons of the
 * same name, so the last in document order is taken. A string matches any part of a name, whatever
 * its case.
 */
const tap = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().tap()
const cards = (page: Page) => page.locator('article h2')
const sheet = (page: Page) => page.getByRole('dialog')

test('one asks, the other answers and rewards, the question is closed: both phones agree wherever it stands', async ({
  open,
  site,
}) => {
  const title = '扭矩扳手多久校准一次？'
  const asker = await open('/home/ask', { as: 'linxia' })
  const other = await open('/home/ask', { as: 'hemingyuan' })
  await cards(other).first().waitFor()
  // The live book: what the phones do later shows up in it without asking again.
  const book = site.state('community', makePostBook)
  await tap(asker, '发布内容')
  await tap(asker, '提问')
  await asker.getByRole('textbox', { name: '一句话说清您的问题' }).fill(title)
  await asker.locator('.ql-editor').fill('贴纸上写着一年。')
  const buffer = Buffer.from('R0lGODlhAQABAAAAACwAAAAAAQABAAA=', 'base64')
  const picture = { name: '贴纸.png', mimeType: 'image/png', buffer }
  await asker.locator('input[multiple]').setInputFiles([picture])
  // Publishing waits until the picture stands in the editor; sooner, the question could go out
  // without it.
  await asker.locator('.ql-editor img').waitFor()
  await tap(asker, '质量')
  await tap(asker, '发布')
  // Back in the community, it leads the feed.
  await cards(asker).first().filter({ hasText: title }).waitFor()
  // The newest post is first in the book, so this is the one just published.
  const { id } = book.posts[0]!

  // This feed was loaded before the question existed.
  await other.reload()
  await cards(other).filter({ hasText: title }).tap()
  await tap(other, '说说您的看法')
  await other.locator('.ql-editor').fill('五千次或者半年，先到为准。')
  await tap(other, '发布')
  await other.getByText('五千次或者半年').waitFor()
  // It stands in the text, and isn't shown above it once more.
  await other.locator('article .ui-text img').waitFor()
  expect(await other.locator('article img[src*="/upload/"]').count()).toBe(1)
  await tap(other, '打赏')
  await other.getByRole('heading', { name: '林夏' }).waitFor()
  // The answer gets lost on its way back: the second try pays nothing twice.
  site.fail('POST api/v1/system/reward/front/insert', 'lost', 1)
  // This try meets the failure set up above, which holds for one request only; the next tap goes
  // through.
  await tap(other, '立即打赏')
  await other.getByRole('status').filter({ hasText: '网络' }).waitFor()
  await tap(other, '立即打赏')
  await other.getByText('共有 1 人打赏').waitFor()
  // Two taps, one reward: the site has recognised the second request as the first one.
  expect(book.postOf(id).rewardCount).toBe(1)
  // A paid reward has led back to the post, so the form is one step forward in the history. Opened
  // again, it must refuse a second reward.
  await other.goForward()
  await other.getByText('您已经打赏过了').waitFor()
  await other.goBack()
  await other.getByText('共有 1 人打赏').waitFor()
  await other.goBack()
  const card = (page: Page) => page.locator('article').filter({ hasText: title })
  // The feed is reached by going back, without a reload, and still has to show both new counts.
  await card(other).getByText('打赏（1）').waitFor()
  await card(other).getByText('讨论（1）').waitFor()

  await asker.goto(`${site.url}/#/profile/myAskQuestion`)
  await card(asker).getByText('讨论（1）').waitFor()
  await card(asker).getByRole('button', { name: '更多操作' }).tap()
  await tap(asker, '关闭')
  await sheet(asker).getByRole('button', { name: '确定' }).tap()
  await asker.getByRole('status').filter({ hasText: '已关闭' }).waitFor()
  await cards(asker).filter({ hasText: title }).tap()
  await asker.getByRole('button', { name: '该内容已经关闭' }).waitFor()

  // The other phone still stands on its feed and learns only by opening the post that it was
  // closed.
  await cards(other).filter({ hasText: title }).tap()
  await other.getByRole('button', { name: '该内容已经关闭' }).tap()
  await other.getByRole('status').filter({ hasText: '不能参与讨论' }).waitFor()
  // The topic chosen when asking leads from the closed post to a list that shows it with the same
  // count.
  await other.getByRole('button', { name: '# 质量' }).tap()
  await card(other).getByText('打赏（1）').waitFor()

  await asker.goto(`${site.url}/#/message`)
  await asker.getByText('何明远打赏了您发布的内容').tap()
  // The list names it as well, until the message has opened.
  await asker.getByRole('paragraph').filter({ hasText: title }).waitFor()
})

test('feed and replies load to their end while others write; what is done on one page shows on the other', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  const [me, colleague] = site.company.members
  // Writes straight into the book, past the pages, as if others were posting meanwhile.
  const write = (memberId: string, title: string) =>
    book.addPost(memberId, { type: 1, title, content: `<p>${title}</p>`, topicIds: [] })
  // Taken before anything is added, the length sets these titles apart from those of an earlier
  // run on the same book.
  const run = book.posts.length
  for (let n = 0; n < 24; n++) write(colleague!.id, `问题 ${run}-${n}`)
  const own = write(me!.id, `我的问题 ${run}`)
  const page = await open('/ask', { as: 'linxia' })
  await cards(page).first().waitFor()

  const seen = new Set<string>()
  // Rows are drawn only near the screen, so titles are gathered along the way. A title that stands
  // twice at one moment means that a post was loaded twice.
  const note = async () => {
    const titles = await cards(page).allInnerTexts()
    expect(new Set(titles).size).toBe(titles.length)
    titles.forEach((title) => seen.add(title))
  }
  await note()
  // A post added on top pushes the others down by one. With pages of ten, say, the tenth post
  // becomes the eleventh, and a feed that asked by plain position would get it again on its second
  // page.
  const newest = write(colleague!.id, `刚刚发布 ${run}`)
  const list = page.locator('.list-wrapper').first()
  // Scroll positions can be fractions while heights are rounded, hence two pixels of leeway:
  // 1199.5 + 800 is 1999.5, which counts as the end of 2000.
  const isAtEnd = () => list.evaluate((box) => box.scrollTop + box.clientHeight > box.scrollHeight - 2)
  // Neither sign is enough alone: the bottom is also reached whenever the next page is still
  // loading, and the closing words can be there before the last rows have been on screen.
  while (!(await page.getByText('没有更多了').count()) || !(await isAtEnd())) {
    // Small steps, since a jump to the end would pass rows that were never drawn and so never
    // noted.
    await list.evaluate((box) => box.scrollBy(0, 400))
    // Rows that come near the screen are drawn in the next frame.
    await page.waitForTimeout(60)
    await note()
  }
  // Compares the end, as a heading may have something in front of the title. Looking for the title
  // anywhere would find `问题 5-1` in `问题 5-12` and hide a missing post.
  const isSeen = (title: string) => [...seen].some((text) => text.endsWith(title))
  // The newest is left out: written after the first page had loaded, it needn't appear. Comparing
  // with an empty list makes a failure name the posts that are missing.
  expect(book.posts.filter((post) => post !== newest && !isSeen(post.title))).toEqual([])

  // Deleted on its own page, it is gone here; its neighbours stay.
  await list.evaluate((box) => box.scrollTo(0, 0))
  const count = (title: string) => cards(page).filter({ hasText: title }).count()
  await cards(page).filter({ hasText: own.title }).tap()
  // The list has such buttons as well.
  await page.getByRole('paragraph').filter({ hasText: own.title }).waitFor()
  await page.getByRole('button', { name: '更多操作' }).last().tap()
  await tap(page, '删除')
  await page.getByRole('dialog', { name: '温馨提示' }).getByRole('button', { name: '删除' }).tap()
  await expect.poll(() => count(own.title)).toBe(0)
  // Number 23 was written right before the deleted post. No other title contains it, whereas `-2`
  // would also match 20 to 23.
  expect(await count(`问题 ${run}-23`)).toBe(1)
})

test('a member follows an expert and subscribes: the password is asked for, points are paid once', async ({
  open,
  site,
}) => {
  const page = await open('/ask', { as: 'linxia' })
  await page.getByRole('tab', { name: '专家' }).tap()
  const card = page.locator('article').filter({ hasText: '何明远' })
  await card.getByRole('button', { name: /^何明远/ }).tap()
  // The list that it was opened from has such buttons as well.
  await page.getByRole('button', { name: '订阅专家' }).waitFor()
  // Without `exact` the name would match 已关注 as well.
  await page.getByRole('button', { name: '关注', exact: true }).first().tap()
  await page.getByRole('button', { name: '已关注' }).waitFor()

  await tap(page, '订阅专家')
  // The last button leads on at each step of the dialog, for the password as for the points.
  const confirm = () => sheet(page).getByRole('button').last().tap()
  await sheet(page).locator('input').fill('wrong')
  await confirm()
  // A wrong password leaves the dialog open with an alert, so the right one goes into the same
  // field.
  await sheet(page).getByRole('alert').waitFor()
  await sheet(page).locator('input').fill(site.company.members[0]!.password)
  await confirm()
  await sheet(page).getByText('20积分').waitFor()
  await confirm()
  await page.getByRole('status').filter({ hasText: '订阅成功' }).waitFor()
  // The button may change a little after the message, hence the poll. Once disabled, it can't
  // start a second payment.
  await expect.poll(() => page.getByRole('button', { name: '已订阅' }).isDisabled()).toBe(true)

  await page.goBack()
  await card.getByRole('button', { name: '已关注' }).waitFor()
  await page.goto(`${site.url}/#/profile/mySubscribe`)
  await page.getByRole('button', { name: /何明远/ }).waitFor()
})

test('an answer reaches the colleague that it was written to, and leaves what was typed to others', async ({
  open,
  site,
}) => {
  const book = site.state('community', makePostBook)
  // Needs a reply that has been answered itself: some other reply names it in `discussId`.
  const about = book.replies.find(({ id }) => book.replies.some(({ discussId }) => discussId === id))!
  const page = await open(`/dDetails/${about.id}/1`, { as: 'linxia' })
  const box = page.locator('.comment-input')
  const answers = page.locator('article').getByRole('button', { name: /^回复/ })
  await box.tap()
  // A draft to the reply's writer, left unsent. Turning to a colleague must put it aside, and it
  // has to come back after sending and after a reload.
  await page.keyboard.insertText('先不发')
  await answers.nth(1).tap()
  await expect.poll(() => box.innerText()).toBe('')
  await page.keyboard.insertText('谢谢提醒')
  await page.getByRole('button', { name: '发送' }).tap()
  await page.locator('article').filter({ hasText: '谢谢提醒' }).waitFor()
  await expect.poll(() => box.innerText()).toBe('先不发')
  await page.reload()
  await expect.poll(() => box.innerText()).toBe('先不发')
  // The newest leads: whom it answered stands behind it.
  await answers.nth(2).tap()
  await expect.poll(() => box.innerText()).toBe('')
  // Whoever turns to another one while an answer is on its way has still written it to the first.
  const first = await box.getAttribute('aria-label')
  // Holds the answer back for a second, long enough to turn to someone else before it arrives.
  site.delay(1000)
  await page.keyboard.insertText('明白')
  await page.getByRole('button', { name: '发送' }).tap()
  await answers.nth(1).tap()
  // Typing has to wait until the box names the new colleague, or the words would still go to the
  // first.
  await expect.poll(() => box.getAttribute('aria-label')).not.toBe(first)
  const second = await box.getAttribute('aria-label')
  await page.keyboard.type('稍等')
  await page.locator('article').filter({ hasText: '明白' }).waitFor()
  // Sent only after the first answer has arrived, which shows that its arrival didn't clear what
  // was being typed.
  await page.keyboard.press('Enter')
  for (const [words, to] of [
    ['明白', first],
    ['稍等', second],
  ] as const) {
    await page.locator('article').filter({ hasText: words }).waitFor()
    const { toMemberId } = book.replies.find(({ content }) => content.includes(words))!
    // The label that the box bore while typing must name the member whom the book has as receiver.
    expect(to).toBe(`回复 ${site.company.members.find(({ id }) => id === toMemberId)!.fullName}`)
  }
})

test("a member writes on a home's board, colleagues answer, and they take it back: each word once, and gone everywhere", async ({
  open,
  site,
}) => {
  const book = site.state('board', makeBoard)
  const before = book.length
  // The `<` must come out as plain text: read as markup, it would change the words that the test
  // looks for.
  const question = `扳手 a<b 谁借走了 ${before}`
  const own = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text }).last()
  const author = await open('/discussion/list', { as: 'linxia' })
  await tap(author, '发布讨论')
  await author.getByRole('textbox', { name: '想说点什么？' }).fill(question)
  await tap(author, '添加图片')
  // Listening starts before the tap, as the event could otherwise pass unheard; the promise is
  // awaited only afterwards.
  const chooser = author.waitForEvent('filechooser')
  await tap(author, '从相册选择')
  await (await chooser).setFiles([{ name: '扳手.png', mimeType: 'image/png', buffer: Buffer.from('picture') }])
  await author.getByRole('button', { name: '图片 1' }).waitFor()
  site.fail('POST api/v1/system/comment/front', 'lost', 1)
  await tap(author, '发布')
  await author.getByRole('status').filter({ hasText: '网络' }).waitFor()
  await tap(author, '发布')
  await own(author, question).getByRole('button', { name: '图片 1' }).waitFor()
  // The first try was stored although its answer got lost, so the second must not add another
  // post.
  expect(book).toHaveLength(before + 1)

  const colleague = await open(`/discussion/detail/${book[0]!.id}`, { as: 'zhouheng' })
  const say = async (page: Page, text: string) => {
    // Goes to whatever has the focus, so the box has to be tapped, or a reply begun, beforehand.
    await page.keyboard.insertText(text)
    await tap(page, '发送')
    await own(page, text).waitFor()
  }
  await colleague.getByRole('textbox').tap()
  await say(colleague, '在我这里')
  await own(author, question).getByText(question).tap()
  await own(author, '在我这里').getByRole('button', { name: '回复' }).tap()
  await say(author, '明早来拿')
  // Newest first: the reply, the comment that it answers, then the post.
  const [reply, comment, post] = book
  expect([reply!.parentId, comment!.parentId]).toEqual([comment!.id, post!.id])

  await author.getByRole('article').first().getByRole('button', { name: '删除' }).first().tap()
  await sheet(author).getByRole('button', { name: '删除' }).tap()
  // The list has to be back before the count, or the question could be missing merely because
  // nothing is drawn yet.
  await author.getByText(/^共 \d+ 条讨论/).waitFor()
  await expect.poll(() => author.getByText(question).count()).toBe(0)
  expect(book).not.toContain(post)
})

test('whoever follows nothing yet is offered topics and experts, and follows those that stay chosen', async ({
  open,
  site,
}) => {
  // Topics and experts are offered only to a member without follows, and the book may hold some
  // already.
  site.state('follows', makeFollows).clear()
  const page = await open('/ask', { as: 'tangyi' })
  await page.getByRole('tab', { name: '关注' }).tap()
  // The topics come chosen, so this tap takes one out; four others stay and are followed.
  await sheet(page).getByRole('button', { name: '安全' }).tap()
  await tap(page, '下一步')
  await sheet(page).getByRole('button', { name: /^安娜/ }).tap()
  await tap(page, '完成')
  await page.getByRole('status').filter({ hasText: '关注成功' }).waitFor()
  await page.goto(`${site.url}/#/profile/myAsk`)
  await page.getByRole('button', { name: '1 关注的专家' }).waitFor()
  await tap(page, '4 关注的话题')
  // Once a topic that stayed is shown, the list has loaded, and the absence of the other one means
  // something.
  await page.getByRole('button', { name: /^质量/ }).waitFor()
  expect(await page.getByRole('button', { name: /^安全/ }).count()).toBe(0)
})
