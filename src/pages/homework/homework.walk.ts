/*
 * Walks through homework from both sides, the member's and the marker's, and checks the book
 * behind the pages as well. `site.state` is asked with the same key and maker as in
 * homework.site.ts, so the tests look at the very entries that the answers change. The first walk
 * needs linxia to start without an answer to the first homework, the second needs two answers
 * waiting for the teacher.
 */
import { expect, type Page, test } from '~/local/walk/walk'
import { makeHomeworkBook } from './site/homeworkBook'

/**
 * Where several buttons share the exact name, the last one in the document is tapped.
 */
const tap = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().tap()

test('a member writes an answer, leaves and comes back to it, and hands it in once; the subject shows it', async ({
  open,
  site,
}) => {
  const book = site.state('homework', makeHomeworkBook)
  const { id, name } = book.homeworks[0]!
  const member = site.company.members.find((one) => one.name === 'linxia')!
  const page = await open(`/study/subject/detail/${site.company.subjects.foreman.id}`, { as: 'linxia' })
  const row = page.locator('[data-section]').filter({ hasText: name })
  await row.getByText('未完成').waitFor()
  await row.tap()
  const editor = page.locator('.ql-editor')
  await editor.fill('扳手挂得太高。')

  const file = { name: '现场.png', mimeType: 'image/png', buffer: Buffer.from('picture') }
  // One upload fails and shows a toast; picking the same file again must then work, for the button
  // that removes it appears only after a success.
  site.fail('POST api/v1/tools-center/file-cloud/upload', { status: 500 }, 1)
  await page.locator('.files input').setInputFiles(file)
  await page.locator('.ui-toast').waitFor()
  await page.locator('.files input').setInputFiles(file)
  await page.getByRole('button', { name: '删除 现场.png' }).waitFor()
  await page.goBack()
  await row.tap()
  await expect.poll(() => editor.innerText()).toContain('扳手挂得太高。')

  // The first answer gets lost on its way back: the second try counts no second time.
  site.fail('POST api/v1/course-study/study-task/commit', 'lost', 1)
  // The page's button only opens a dialog; the button of the same name inside it sends the answer.
  const handIn = async () => {
    await tap(page, '提交')
    await page.getByRole('dialog').getByRole('button', { name: '提交' }).tap()
  }
  await handIn()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  // The book has taken the first try although the page never heard of it. This time must still
  // stand after the second try; a later one would mean that it counted twice.
  const { commitTime } = book.workOf(id, member.id)!
  await handIn()
  await page.getByText('待审核').waitFor()
  expect(book.workOf(id, member.id)).toMatchObject({ commitTime, answer: { attachments: [{ name: '现场.png' }] } })
  await page.goBack()
  await row.getByText('待审核').waitFor()
})

test('a marker sends one back with a reason and goes on with the next; strangers see neither', async ({
  open,
  site,
}) => {
  const book = site.state('homework', makeHomeworkBook)
  const teacher = site.company.members.find(({ roles }) => roles.includes('teacher'))!
  // These are the book's own entries, not copies, so `first` shows the new status and audit at the
  // end.
  const [first, second] = book.toAudit(teacher.id)
  const address = `/workDetails/null/${first!.homework.id}?memberId=${first!.member.id}`
  const page = await open(address, { as: 'teacher' })
  await page.getByText(first!.member.fullName).waitFor()
  // Sending back without a comment has to stop at the page with a request for the reason.
  await tap(page, '退回')
  await page.getByText('请写明退回原因').waitFor()
  await page.getByLabel('评语').last().fill('请补一张照片。')
  await page.getByRole('switch').tap()
  await tap(page, '退回')
  await page.getByText(second!.member.fullName).waitFor()
  // What was written about the first answer must not carry over to the next one.
  expect(await page.getByLabel('评语').last().inputValue()).toBe('')
  expect(first).toMatchObject({ finishStatus: 6, audit: { comments: '请补一张照片。' } })

  const stranger = await open(address, { as: 'linxia' })
  await stranger.getByText('只有本人和审核人可以查看这份作业').waitFor()
})
