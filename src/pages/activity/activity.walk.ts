/*
 * Walks through questionnaires and an evaluation as a member would, and compares the screen with
 * what the simulated site has stored. Two of the tests lose the answer to a submission on purpose,
 * change a reply and send again: one record must remain, holding the later reply. The last one
 * checks where Back leads from the closing notice.
 */
import { expect, test } from '~/local/walk/walk'
import { makeResearchBook } from './site/researchBook'
import { makeTestBook } from './site/talentTest.site'

test('a questionnaire with rules is answered through a lost connection and counts once, as answered', async ({
  open,
  site,
}) => {
  const page = await open('/activity/research-list', { as: 'member' })
  await page.getByText(site.company.surveys.needs.name).tap()
  await page.getByRole('radio', { name: '参加过', exact: true }).tap()
  await page.getByRole('radio', { name: 'B. 满意' }).tap()
  // Another answer to the first question leaves out the second.
  await page.getByRole('radio', { name: '没有' }).tap()
  // The second question has to leave the page, and it is missing from the stored records below as
  // well.
  await expect.poll(() => page.getByRole('radio', { name: 'B. 满意' }).count()).toBe(0)
  await page.getByRole('checkbox', { name: '机器人' }).tap()
  await page.getByRole('checkbox', { name: '其他' }).tap()
  // The same answer once more clears nothing.
  await page.getByRole('radio', { name: '没有' }).tap()
  await page.getByLabel('请说明').fill('焊接')
  // Applies to one request only, so the second submission gets its answer.
  site.fail('POST api/v1/exam/research-record/front/submit', 'lost', 1)
  const submit = page.getByRole('button', { name: '提交' }).first()
  // Takes the last matching button of the dialog, since the page behind it has a button of the
  // same name.
  const confirm = (name = '提交') => page.getByRole('dialog').getByRole('button', { name }).last().tap()
  await submit.tap()
  await confirm()
  await page.getByText('请重试').waitFor()
  // It has arrived, and counts as it is sent last.
  await page.getByLabel('请说明').fill('焊接机器人')
  await submit.tap()
  await confirm()
  await page.getByText('感谢您的参与').waitFor()
  await confirm('确定')
  await page.getByText('48%').first().waitFor()
  const { answered } = site.state('research', makeResearchBook)
  // Two submissions, one record: the remark is the one typed after the lost answer. A question
  // left open is still sent, with empty text, as `n4` shows.
  expect(answered).toHaveLength(1)
  expect(answered[0]!.records.map(({ questionId, answer, remark }) => [questionId, answer, remark])).toEqual([
    ['n1', '1', ''],
    ['n3', '0,4', '焊接机器人'],
    ['n4', '', ''],
  ])
})

test('an evaluation goes on where it was left, and is sent whole', async ({ open, site }) => {
  const page = await open(
    `/activity/talent-test-answer?status=0&businessId=1&fromBusinessId=talent&submitMemberId=${site.company.members[3]!.id}`,
    { as: 'member' },
  )
  const choose = (n: number) => page.getByRole('radiogroup').nth(n).getByRole('radio').first().tap()
  await choose(0)
  await choose(1)
  const { kept } = site.state('talentTests', makeTestBook)
  // Both choices must have reached the site before the reload, or there would be nothing to
  // restore. Without a match the length is undefined, and the poll goes on.
  await expect.poll(() => [...kept.values()].join().match(/choose/g)?.length).toBe(2)
  // It was over, and got more time.
  for (const [key, paper] of kept) kept.set(key, paper.replace(/"endTime":\d+/, '"endTime":1'))
  await page.reload()
  await expect.poll(() => page.locator('[aria-checked=true]').count()).toBe(2)
  await page.getByRole('button', { name: '提交' }).tap()
  // Five questions, two of them restored: 5 - 2 = 3 are open.
  await page.getByText('还有 3 题未作答').waitFor()
  await page.getByRole('button', { name: '关闭' }).last().tap()
  await page.waitForTimeout(500) // At once, and at the same place, it would count as the same tap.
  for (const n of [2, 3, 4]) await choose(n)
  site.fail('POST api/v1/exam/research-evaluation/front/submit', 'lost', 1)
  const send = async () => {
    await page.getByRole('button', { name: '提交' }).first().tap()
    await page.getByRole('dialog').getByRole('button', { name: '提交' }).tap()
  }
  await send()
  await page.getByRole('status').filter({ hasText: '网络' }).waitFor()
  // Changes the last answer from the first option to the second, so the two submissions differ:
  // "00000" is lost on its way back, "00001" follows. The single entry expected below shows that
  // the later one took the place of the earlier.
  await page.getByRole('radiogroup').last().getByRole('radio').nth(1).tap()
  await send()
  await page.getByText('提交成功').waitFor()
  expect(
    site.state('talentTests', makeTestBook).sent.map(({ records }) => records.map(({ answer }) => answer).join('')),
  ).toEqual(['00001'])

  // Opens the stored record by its id, with `status=1`, and expects all five answers to be marked.
  const { id } = site.state('talentTests', makeTestBook).sent[0]!
  const seen = await open(
    `/activity/talent-test-answer?status=1&recordId=${id}&submitMemberId=${site.company.members[3]!.id}`,
    { as: 'member' },
  )
  await expect.poll(() => seen.locator('[aria-checked=true]').count()).toBe(5)
})

test('Back on the last notice of a page that was opened by a link ends that page, too', async ({ open, site }) => {
  const page = await open(`/activity/research/${site.company.surveys.canteen.id}/0`, { as: 'xuqing' })
  // The questionnaire has two pages; each is filled in with first options and left by its own
  // button.
  for (const next of ['下一页', '提交']) {
    // `all()` doesn't wait for elements, so a group of questions has to be there first.
    await page.getByRole('radiogroup').first().waitFor()
    for (const question of await page.getByRole('radiogroup').all()) await question.getByRole('radio').first().tap()
    await page.getByRole('button', { name: next, exact: true }).tap()
  }
  await page.getByText('感谢您的参与').waitFor()
  // One step back must close the notice and the questionnaire together. As a link opened the page
  // directly, the member lands on the home page.
  await page.goBack()
  await expect.poll(() => page.url()).toContain('#/home')
})
