/*
 * Sends the same "full" refusal twice in a browser, first while a course page opens and then while
 * it is in use.
 */
import { expect, test } from '~/local/walk/walk'

test('while a service is full, a page that opens waits and then stands; one in use stays, and says why', async ({
  open,
  site,
}) => {
  const page = await open('/message', { as: 'linxia' })
  await page.getByRole('heading', { level: 1 }).waitFor()
  const full = { status: 422, body: { errorCode: 999001 } }
  const { id } = site.company.courses.safety
  const makeRoom = site.fail('course-study', full)
  await page.evaluate((to) => void (location.hash = to), `/study/course/detail/${id}`)
  await page.getByText('当前访问人数较多').waitFor()
  makeRoom()
  await page.getByRole('button', { name: '重试', exact: true }).tap()
  await page.getByText('学习规则').first().waitFor()
  expect(page.url()).toContain(id)
  // The course's answer has called `endOpening` for this address, so the same refusal now stays
  // inside the comments and the address keeps the course id.
  const comments = site.fail('comment', full)
  await page.getByRole('tab', { name: /评论/ }).tap()
  await page
    .getByText(/加载失败|当前访问人数较多/)
    .first()
    .waitFor()
  expect(page.url()).toContain(id)
  comments()
})
