/*
 * Walks through the comment and note pages in a browser, against a local site whose line can be
 * made slow or lose an answer. Each test acts as a member would, then looks at what the page shows
 * and, where that is not enough, at the records in the site's own state. The same state is also
 * used to plant content before a page opens or behind its back. Delays stay in force until they
 * are set back to 0.
 */
import { makeCommentBook } from '@/components/social/Comments/site/commentBook'
import { makeNoteBook } from '@/components/social/CourseNotes/site/noteBook'
import { expect, test } from '~/local/walk/walk'

const COMMENTS = '/dev/components/ObjectComments'
const NOTES = '/dev/components/NoteComponent'

test('a comment and a reply on a bad line: nothing lost, nothing doubled', async ({ open, site }) => {
  const page = await open(COMMENTS, { as: 'member' })
  const box = page.locator('.emoji-box').last()
  const send = page.getByRole('button', { name: '发送' })
  await box.tap()
  await page.keyboard.type('很有用')
  await page.getByRole('button', { name: '表情' }).tap()
  await page.getByRole('button', { name: 'emoji 7', exact: true }).tap()
  // For one request the comment is stored but its answer never reaches the page, which therefore
  // can't know whether it was sent.
  site.fail('POST api/v1/operation-center/comment', 'lost', 1)
  await send.tap()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  expect(await box.innerText()).toContain('很有用')
  // It did arrive: what is added now changes it.
  await box.press('End')
  await page.keyboard.type('，谢谢')
  site.delay(500)
  // The delay of 500 ms keeps the first request under way while the second tap falls, so a form
  // that sent twice would leave two comments.
  await send.dblclick()
  const mine = page.locator('.comment').filter({ hasText: '很有用' })
  await mine.locator('img[unicode=emoji7]').waitFor()
  site.delay(0)
  await expect.poll(() => box.innerText()).toBe('')
  expect(await mine.count()).toBe(1)
  // One record holding both the first text and the later words shows that the second sending
  // changed the stored comment. The emoji is kept as a code within the text, not as a picture.
  expect(
    site
      .state('comments', makeCommentBook)
      .said.flatMap(({ content }) => (content.startsWith('很有用') ? content : [])),
  ).toEqual(['很有用&#xemoji7;，谢谢'])

  // Back in the middle of a reply: its text waits for whoever answers the same member.
  const question = page.locator('.comment').filter({ hasText: '护目镜的更换' })
  // A long comment above it must not move it on the way back.
  const topOf = () => question.evaluate((row) => Math.round(row.getBoundingClientRect().top))
  await question.evaluate((row) => row.scrollIntoView())
  // Measured after scrolling, as the place the row must return to once the reply page is left.
  const top = await topOf()
  const liked = (row: typeof question) => row.getByRole('button', { name: '点赞', pressed: true })
  await question.locator('.text').tap()
  await page.locator('.reply-list .comment').first().getByRole('button', { name: '点赞' }).tap()
  await liked(page.locator('.reply-list')).waitFor()
  await page.getByText('仓库周二').tap()
  // Typed but not sent: going back must keep it as a draft, which is looked for further down after
  // the same reply is tapped again.
  await page.keyboard.type('谢谢提醒')
  await page.goBack()
  await expect.poll(topOf).toBe(top)
  // The like was given on the reply page; the list must show it too.
  await liked(question).waitFor()
  await question.locator('.text').tap()
  await page.getByText('仓库周二').tap()
  await expect.poll(() => box.innerText()).toBe('谢谢提醒')
  await send.tap()
  await page.locator('.comment').filter({ hasText: '谢谢提醒' }).getByText('回复 许青').waitFor()
  await page.goBack()
  await mine.getByRole('button', { name: '删除' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await expect.poll(() => mine.count()).toBe(0)
})

test('a note with a bookmark: saved once though the answer got lost, found by its text, leads to its second', async ({
  open,
  site,
}) => {
  const page = await open(NOTES, { as: 'member' })
  const editor = page.locator('.ql-editor')
  const save = page.getByRole('button', { name: '保存' })
  await editor.tap()
  await page.keyboard.type('先断电')
  await page.getByRole('button', { name: '添加书签' }).tap()
  await page.keyboard.type('再检修')
  await page.locator('.ql-bookmark .icon-com-edit').tap()
  await page.keyboard.type('演示')
  await page.getByText('公开').tap()

  // Others are read meanwhile; the text waits.
  await page.getByRole('tab', { name: '全部' }).tap()
  await page.locator('.note-content .ql-bookmark').first().tap()
  await page.getByText('45 s').waitFor()
  await page.getByRole('tab', { name: '我的笔记' }).tap()
  site.fail('POST api/v1/course-study/course-note/save', 'lost', 1)
  await save.tap()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  // It did arrive: what is written on now changes it.
  await editor.press('Control+End')
  await page.keyboard.type('，最后验电')
  await save.tap()
  await page.getByText('保存成功').waitFor()

  // On a slow line the page stands before the server has said who is here.
  site.delay(500)
  await page.reload()
  // The bookmark stands between the two texts as 01:02, the same moment that is reported as 62 s
  // when it is tapped below. `[^]*` also matches line breaks, which a plain dot would not.
  await expect.poll(() => editor.innerText()).toMatch(/先断电[^]*01:02[^]*再检修，最后验电/)
  site.delay(0)
  expect([await page.locator('.ql-bookmark input').inputValue(), await page.getByLabel('公开').isChecked()]).toEqual([
    '演示',
    false,
  ])
  await page.getByRole('button', { name: '搜索笔记内容' }).tap()
  // The space is typed on purpose: the note has the two characters side by side and must still be
  // found.
  await page.getByRole('searchbox').fill('断 电')
  await page.keyboard.press('Enter')
  // A single hit also shows that the save with the lost answer and the one after it made one note,
  // not two.
  await page.getByText('共 1 条').waitFor()
  await page.locator('.note-content .ql-bookmark').tap()
  await page.getByText('62 s').waitFor()
})

test('what was typed into a note is there after a reload, but never hides what was written elsewhere since', async ({
  open,
  site,
}) => {
  const { id: memberId } = site.company.members.find(({ name }) => name === 'hemingyuan')!
  const page = await open(NOTES, { as: 'hemingyuan' })
  const editor = page.locator('.ql-editor')
  await editor.tap()
  await page.keyboard.type('先挂牌')
  // However long it grows, one sees what one types above the bar.
  for (let line = 0; line < 30; line++) await page.keyboard.press('Enter')
  // Distance from the middle of the line being typed on down to the top of the bar. With the line
  // at 500, 20 high, and the bar at 600 it is 600 - 500 - 10 = 90; zero or less means the bar
  // hides the line. The caret stands in an empty line, so its anchor is an element and can be
  // measured, unlike a text node.
  const room = () =>
    page.evaluate(() => {
      const { top, height } = (getSelection()!.anchorNode as Element).getBoundingClientRect()
      return document.querySelector('.notes .ui-foot')!.getBoundingClientRect().top - top - height / 2
    })
  await expect.poll(room).toBeGreaterThan(0)
  // Nothing was saved before this reload, so the text can only come back from a draft.
  await page.reload()
  await expect.poll(() => editor.innerText()).toContain('先挂牌')
  const { notes } = site.state('notes', makeNoteBook)
  // Changes the stored note behind the page's back. On the next load the draft is older than the
  // note and has to give way, with a message saying so.
  notes.find((note) => note.memberId === memberId)!.content = '<p>在电脑上写的</p>'
  await page.reload()
  await page.getByRole('status').filter({ hasText: '别处更新' }).waitFor()
  await expect.poll(() => editor.innerText()).toBe('在电脑上写的')
})

test('what others write stays within its own frame', async ({ open, site }) => {
  const { said, add } = site.state('comments', makeCommentBook)
  const attack =
    '<div class="ui-toast" style="position:fixed;inset:0">covered</div><iframe src="/"></iframe><input value="password"><img src="x" onerror="document.title=\'hit\'">'
  // Planted before the page opens, so it comes with the first load, and under another member's id.
  add({ ...said[0]!, businessId: 'sample', topStatus: 2, content: attack, memberId: said[1]!.memberId })
  const page = await open(COMMENTS, { as: 'member' })
  const text = page.locator('.comment .text').first()
  await expect.poll(() => text.innerText()).toContain('covered')
  // None of the risky elements or attributes may be left inside the text, and the title would read
  // "hit" had the picture's handler run.
  expect(
    await text.evaluate((element) => [
      element.querySelectorAll('iframe, input, [style], [class], [onerror]').length,
      document.title === 'hit',
    ]),
  ).toEqual([0, false])

  const covering =
    '<p style="position:fixed;top:0;left:0;width:100vw;height:100vh">covers</p><p class="ql-bookmark">x<input data-time="75" value="here"><img src="x" onerror="document.title=\'hit\'"></p>'
  site.state('notes', makeNoteBook).notes.push({
    id: '1',
    key: 'sample sample',
    memberId: said[1]!.memberId,
    isPublic: 1,
    modifyDate: Date.now(),
    content: covering,
  })
  const notes = await open(NOTES, { as: 'member' })
  await notes.getByRole('tab', { name: '全部' }).tap()
  const note = notes.locator('.note-content').filter({ hasText: 'covers' }).first()
  // It covers itself, and nothing else.
  await note.locator('.ql-bookmark').dispatchEvent('click')
  await notes.getByText('75 s').waitFor()
  expect(
    await note.evaluate((element) => {
      // A fixed paragraph normally starts at the top of the window. Sharing its top edge with the
      // note shows that the note is its frame, and the hidden overflow cuts off what would reach
      // beyond.
      const [own, inside] = [element, element.firstElementChild!].map((one) => one.getBoundingClientRect())
      return [
        element.querySelectorAll('[onerror]').length,
        document.title === 'hit',
        inside!.top === own!.top,
        getComputedStyle(element).overflow,
      ]
    }),
  ).toEqual([0, false, true, 'hidden'])
})
