/*
 * Walks through forms that hold tables and single records inside them, as a member would on a
 * phone, and compares what is sent with what was stored. Most tests put an inspection of 50 rows
 * into the record book, open it by its formId, work in the dialog of a row and submit. The request
 * log then shows which fields travelled. Others choose people from the large staff list, let the
 * sign-in run out, or build pages of their own. Records and page definitions must be in the site's
 * state before the page is opened.
 */
import { expect, type Page, screenshot, type Site, test } from '~/local/walk/walk'
import type { PageComponent } from '@/contracts/lowCode'
import { makeId } from '~/local/site/types'
import { signIn } from '~/local/walk/members'
import { makeDevices } from './site/devices'
import { page as makePage } from './site/build'
import { bound, container, FORM, inRow, stepButton } from './site/form'
import { makePages } from './site/lowCode.site'
import { makeRecords } from './site/recordBook'
import { staffOf } from './site/staff'

const INSPECTION = makeId('lowCodeInspection', 0)
const RECORDS = 'saas-stu/app/lastest/demo/inspection'

const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
/**
 * The exact name matters, as other buttons have names that contain it, such as 确定 and 确定（1）.
 */
const tapButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()
/**
 * Looks inside dialogs, so a field of the form behind an open row is not taken for a field of the
 * row. Fields of the form itself are found without it.
 */
const group = (page: Page, name: string) => page.getByRole('dialog').getByRole('group', { name, exact: true })

function makeInspection(site: Site) {
  const { company } = site
  const devices = site.state('lowCodeDevices', makeDevices)
  // Row n has the id 9000 + n and costs n × 1.5, so the 50 rows add up to 1.5 × 1225 = 1837.50.
  // The list needs 50 devices and 12 members to draw from. The files field names an id that stands
  // for no upload, to see whether it survives.
  const findings = Array.from({ length: 50 }, (_, n) => ({
    id: String(9000 + n),
    what: `异响 ${n + 1}`,
    device: devices[n]!.id,
    // Nobody finds who has left; their id stays all the same.
    keeper: n === 3 ? 'left' : company.members[n % 12]!.id,
    halls: [1, 2].map((at) => company.organizations[at]!.id).join(','),
    cost: n * 1.5,
    due: '2027-01-05',
    files: 'lost',
    line: n,
  }))
  // The record has to belong to the member who signs in later, since the site gives it to nobody
  // but its maker.
  const me = company.members.find(({ name }) => name === 'linxia')!
  // No request mark is given, so each call stores a new record. What comes back is the stored
  // object itself, which later PUT requests change.
  return site.state('lowCodeRecords', makeRecords).create('demo/inspection', me.id, {
    title: '十二月巡检',
    leader: 'left',
    departments: company.organizations[1]!.id,
    findings,
    team: company.members.slice(0, 2).map(({ id }, n) => ({ id: String(n), member: id, note: `第${n}位` })),
  })
}
/**
 * Bodies of the changes sent to inspections, in the order of the log. New records go out by POST
 * and don't count here.
 */
const puts = (site: Site) =>
  site.log
    // What is still arriving has no body yet.
    .filter(({ method, path, body }) => method === 'PUT' && path.endsWith(RECORDS) && body)
    .map(({ body }) => body as Record<string, unknown>)

test('in a table of 50 rows members add, change, step and delete; what nobody touched stays, lost references too', async ({
  open,
  site,
}) => {
  const record = makeInspection(site)
  const xuqing = site.company.members.find(({ name }) => name === 'xuqing')!
  // A deep copy, because submitting writes into the very object that record points to. Without it
  // the rows would be compared with themselves.
  const before = JSON.parse(JSON.stringify(record)) as typeof record & { findings: Record<string, unknown>[] }
  const page = await open(`/paasrend/${INSPECTION}?formId=${record.id}`, { as: 'linxia' })
  // The sum of all 50 costs; once it stands, the rows have been loaded.
  await page.getByText('共 1837.50 元').waitFor()
  await page.getByText('数控车床 1', { exact: true }).waitFor()
  await screenshot(page, 'inspection')

  await tapButton(page, '打开第2条')
  await expect.poll(() => group(page, '问题').getByRole('textbox').inputValue()).toBe('异响 2')
  // An emptied required field holds the member in row 2: 下一条 shows 必填 instead of moving on. Once
  // 漏油 is filled in, the same button leads to row 3.
  await group(page, '问题').getByRole('textbox').fill('')
  await tapButton(page, '下一条')
  await group(page, '问题').getByText('必填').waitFor()
  await group(page, '问题').getByRole('textbox').fill('漏油')
  await tapButton(page, '下一条')
  await expect.poll(() => group(page, '问题').getByRole('textbox').inputValue()).toBe('异响 3')
  await tapButton(page, '下一条')
  // Row 4 is the one with the keeper "left", whose name can't be found.
  await group(page, '责任人').getByText('已不可见').waitFor()
  await screenshot(page, 'inspection-row')
  await tapButton(page, '下一条')
  await expect.poll(() => group(page, '问题').getByRole('textbox').inputValue()).toBe('异响 5')
  // A file on its way to this row doesn't reach the next one.
  site.delay(1000)
  // The delay of a second keeps this upload under way while its row is deleted.
  await group(page, '附件')
    .locator('input[type=file]')
    .setInputFiles({ name: '半路.txt', mimeType: 'text/plain', buffer: Buffer.from('5') })
  await group(page, '附件').getByText('半路.txt').waitFor()
  await tapButton(page, '删除')
  // The question may carry its text as the dialog's name or inside it. If both match, first()
  // keeps the locator to one element.
  await page
    .getByRole('dialog', { name: /确定删除/ })
    .or(page.getByText('确定删除这条明细吗？'))
    .first()
    .waitFor()
  // The row's own 删除 is still there, so the last one is the button that confirms.
  await page.getByRole('button', { name: '删除', exact: true }).last().tap()
  // Row 5, with the id 9004, is gone, and the one after it has moved into its place.
  await expect.poll(() => group(page, '问题').getByRole('textbox').inputValue()).toBe('异响 6')
  site.delay(0)
  // Waits well past the delay of 1000 ms, so that a late answer would have arrived. The count
  // below doesn't wait by itself and would otherwise pass too early.
  await page.waitForTimeout(2500)
  expect(await group(page, '附件').getByText('半路.txt').count()).toBe(0)
  // Back asks before what was typed is gone.
  await group(page, '问题').getByRole('textbox').fill('误触')
  await page.goBack()
  await page.getByText('改动还没有保存').waitFor()
  // Throws 误触 away again; the comparison of all rows further down relies on row 6 being as it was.
  await tapButton(page, '放弃')
  await page.getByRole('dialog').first().waitFor({ state: 'detached' })

  await tapButton(page, '添加')
  await group(page, '问题').getByRole('textbox').fill('新问题')
  await group(page, '费用').getByRole('textbox').fill('12.5')
  const bytes = Buffer.from(PIXEL, 'base64')
  await group(page, '照片')
    .locator('input[type=file]')
    .setInputFiles({ name: 'a.png', mimeType: 'image/png', buffer: bytes })
  await group(page, '附件')
    .locator('input[type=file]')
    .setInputFiles({ name: '记录.txt', mimeType: 'text/plain', buffer: Buffer.from('油位 2') })
  // Both uploads must have arrived before the row is saved, or their ids would be missing from
  // what is sent.
  await group(page, '附件').getByText('记录.txt').waitFor()
  await expect.poll(() => group(page, '照片').locator('img').count()).toBe(1)
  await group(page, '责任人').getByRole('button').tap()
  await page.getByRole('radio', { name: /许青/ }).tap()
  await tapButton(page, '确定')
  await group(page, '责任人').getByText('许青').waitFor()
  await group(page, '设备').getByRole('button').tap()
  await page.getByRole('radio', { name: '空压机 4', exact: true }).tap()
  await tapButton(page, '确定')
  await group(page, '部门').getByRole('button').tap()
  await page.getByRole('checkbox', { name: /^质量管理部/ }).tap()
  // The button counts what is ticked, so this name also proves that one department was chosen.
  await tapButton(page, '确定（1）')
  await group(page, '部门').getByText('质量管理部').waitFor()
  await page.waitForTimeout(500)
  await screenshot(page, 'inspection-new')
  await tapButton(page, '保存')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // Row 5 took 6.00 away and the new row brought 12.50: 1837.50 - 6.00 + 12.50 = 1844.00.
  await page.getByText('共 1844.00 元').waitFor()
  await tapButton(page, '提交')
  await expect.poll(() => puts(site).length).toBe(1)

  const [{ findings, ...others }] = puts(site) as [Record<string, unknown> & { findings: Record<string, unknown>[] }]
  // Besides the id, the changed table is all that travels. Title, team and the leader who can't be
  // found stay out, so the stored values remain.
  expect(Object.keys(others)).toEqual(['id'])
  // 49 of the old rows are left, in their old order, which puts the new one at index 49.
  const rows = before.findings.filter(({ id }) => id !== '9004')
  expect(findings).toHaveLength(50)
  // The form may send a cost as text, so it is made a number before comparing. Index 1 is row 2,
  // where 漏油 was typed; the others must be equal in each field, with the lost keeper and file
  // among them.
  for (const [at, row] of rows.entries())
    expect({ ...findings[at], cost: Number(findings[at]!.cost) }).toEqual(at === 1 ? { ...row, what: '漏油' } : row)
  const quality = site.company.organizations.find(({ code }) => code === 'quality')!
  const chosen = { keeper: xuqing.id, device: site.state('lowCodeDevices', makeDevices)[3]!.id, halls: quality.id }
  expect(findings[49]).toMatchObject({ what: '新问题', ...chosen, cost: '12.50' })
  // An upload that never finished would read "undefined" here and fail for want of five digits.
  expect([findings[49]!.photo, findings[49]!.files].map(String)).toEqual([
    expect.stringMatching(/\d{5}/),
    expect.stringMatching(/\d{5}/),
  ])
})

test('ticked rows go together; whoever stood among the people already keeps the rest of their row', async ({
  open,
  site,
}) => {
  const record = makeInspection(site)
  const xuqing = site.company.members.find(({ name }) => name === 'xuqing')!
  const { findings, team } = JSON.parse(JSON.stringify(record)) as Record<string, object[]>
  // Changes already in the log are counted first, so that index count is the one this test sends.
  const count = puts(site).length
  const page = await open(`/paasrend/${INSPECTION}?formId=${record.id}`, { as: 'linxia' })
  // The button bears the names of the people in the team, which are the first two members.
  await tapButton(page, '林夏，周衡')
  await page.getByRole('checkbox', { name: '许青' }).tap()
  await tapButton(page, '确定（3）')
  await page.getByText('林夏，周衡，许青').waitFor()
  // Rows 2 and 4 by their numbers on the screen are indexes 1 and 3 in the comparison below.
  for (const number of [2, 4]) await page.getByRole('checkbox', { name: `选择第${number}条`, exact: true }).tap()
  await tapButton(page, '删除')
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).tap()
  await page.getByText('合计 48 条').waitFor()
  await tapButton(page, '提交')
  await expect.poll(() => puts(site).length).toBe(count + 1)
  // The two old members keep the id and note of their rows, while the new one has nothing but the
  // member. Building the team anew from the chosen ids would lose the notes.
  expect(puts(site)[count]).toEqual({
    id: record.id,
    findings: findings!.filter((_, at) => ![1, 3].includes(at)),
    team: [...team!, { member: xuqing.id }],
  })
})

test('opening and saving a record changes nothing', async ({ open, site }) => {
  const record = makeInspection(site)
  const count = puts(site).length
  const page = await open(`/paasrend/${INSPECTION}?formId=${record.id}`, { as: 'linxia' })
  await page.getByText('林夏，周衡').waitFor()
  // Row 4 is opened on purpose: its keeper can't be shown, and saving must neither clear nor
  // replace the id.
  await tapButton(page, '打开第4条')
  await group(page, '责任人').getByText('已不可见').waitFor()
  await tapButton(page, '保存')
  await tapButton(page, '提交')
  await expect.poll(() => puts(site).length).toBe(count + 1)
  // With nothing changed, the id goes out alone. Any further key would mean that opening or saving
  // had altered a value.
  expect(puts(site)[count]).toEqual({ id: record.id })
})

test('a member is found among 20,000 by name and department on a slow line: the last search wins', async ({
  open,
  site,
}) => {
  // Taken from the same staff list the site keeps, by both marks the search goes by: the surname
  // and the department.
  const wanted = staffOf({ company: site.company, state: site.state }).find(
    ({ fullName, organization }) => fullName.startsWith('沈') && organization.code === 'quality',
  )!
  const page = await open(`/paasrend/${INSPECTION}`, { as: 'linxia' })
  await page.getByRole('group', { name: '负责人' }).getByRole('button').tap()
  const search = page.getByRole('searchbox')
  await page.getByRole('radio').first().waitFor()
  // The first search is held up for 2500 ms and the second for 300, so the older answer comes in
  // last. The pause between them gives the first time to leave before the delay is lowered.
  site.delay(2500)
  await search.fill('王')
  await page.waitForTimeout(1300)
  site.delay(300)
  await search.fill('沈')
  // Long enough for the slow answer to 王 to arrive and, if it were taken, to replace the list.
  await page.waitForTimeout(3000)
  const names = page.getByRole('radio')
  // An empty list would pass this too, which is why more than five names are asked for next.
  await expect.poll(() => names.filter({ hasNotText: '沈' }).count()).toBe(0)
  await expect.poll(() => names.count()).toBeGreaterThan(5)

  await tapButton(page, '全部部门')
  await page.getByRole('button', { name: '质量管理部' }).tap()
  await search.fill(wanted.fullName)
  await page.getByRole('radio', { name: wanted.fullName }).tap()
  await screenshot(page, 'people-found')
  await tapButton(page, '确定')
  await page.getByRole('group', { name: '负责人' }).getByText(wanted.fullName).waitFor()
})

test('on a wide screen the departments stand beside their people', async ({ open }) => {
  const page = await open(`/paasrend/${INSPECTION}`, { as: 'linxia', width: 800 })
  await page.getByRole('group', { name: '负责人' }).getByRole('button').tap()
  await page.getByRole('radio').first().waitFor()
  // Leaves the first page, as the return to page 1 would prove nothing otherwise.
  await page.getByRole('combobox', { name: '页码' }).selectOption('3')
  await page.getByRole('button', { name: '质量管理部' }).tap()
  // Another department begins at its first page, with pages of its own.
  await expect.poll(() => page.getByRole('combobox', { name: '页码' }).inputValue()).toBe('1')
  // The many colleagues have accounts such as c12, so this one leaves a single person.
  await page.getByPlaceholder('账号').fill('tangyi')
  await tapButton(page, '搜索')
  await expect.poll(() => page.getByRole('radio').count()).toBe(1)
  await page.getByRole('radio', { name: '唐怡' }).tap()
  await screenshot(page, 'people-wide')
  await tapButton(page, '确定')
  await page.getByRole('group', { name: '负责人' }).getByText('唐怡').waitFor()
})

test('a row that was being typed when the sign-in ran out opens again', async ({ open, site }) => {
  // Page 1 of the inspection is the form of a single row. It is changed in the site's state, so
  // this has to happen before the page is opened.
  const [form] = site.state('lowCodePages', makePages)[makeId('lowCodeInspection', 1)]!.PageInfor as PageComponent[]
  const price = { type: 'setInterface', interfaceInfo: { reqUri: '/demo/leave-left', reqMethod: 'GET', type: 3 } }
  // The first field of the row now calls a service at each change. That gives the test a request
  // to fail or hold up just while someone is typing.
  form!.compAttr.childList![0]![0]!.actionModel = { actionData: [{ eventType: 'change', actions: [price] }] }
  const record = makeInspection(site)
  const page = await open(`/paasrend/${INSPECTION}?formId=${record.id}`, { as: 'linxia' })
  const value = (name: string) => group(page, name).getByRole('textbox').inputValue()
  await tapButton(page, '打开第3条')
  await expect.poll(() => value('问题')).toBe('异响 3')
  // Fails once with 401, so the call set off by typing ends the sign-in, and the calls after
  // signing in again succeed.
  site.fail('demo/leave-left', { status: 401 }, 1)
  await group(page, '问题').getByRole('textbox').fill('漏油')
  await page.locator('[name=username]').waitFor()
  await signIn(page, 'linxia')
  // Signing in leads back to the open row with the text typed before, not the stored 异响 3.
  await expect.poll(() => value('问题')).toBe('漏油')
  await page.goBack()
  await page.getByText('改动还没有保存').waitFor()
  // 取消 stays in the row. The question also shows that the restored text still counts as unsaved.
  await tapButton(page, '取消')
  await tapButton(page, '保存')
  const cell = (text: string) => page.getByRole('cell', { name: text, exact: true })
  await cell('漏油').waitFor()
  // The text went into the row it was typed in: 异响 3 is replaced, and its neighbour is untouched.
  expect([await cell('异响 3').count(), await cell('异响 4').count()]).toEqual([0, 1])

  // Dropped while a service still works something out.
  await tapButton(page, '打开第4条')
  await expect.poll(() => value('问题')).toBe('异响 4')
  site.delay(3000)
  await group(page, '问题').getByRole('textbox').fill('误触')
  await tapButton(page, '保存')
  await page.goBack()
  // The limit of 2 seconds is shorter than the service's delay of 3, so giving up must not wait
  // for the answer.
  await page.getByRole('button', { name: '放弃' }).tap({ timeout: 2000 })
  await page.getByRole('dialog').first().waitFor({ state: 'detached' })
  await cell('异响 4').waitFor()
})

test('a record in a step shows all its fields, a closed one none to fill in; a table in a row keeps its rows', async ({
  open,
  site,
}) => {
  // Three pages nested in each other: a visit has a table of talks, and each talk has a table of
  // points.
  const [visit, row, point] = [0, 1, 2].map((n) => makeId('lowCodeVisits', n)) as [string, string, string]
  const pages = site.state('lowCodePages', makePages)
  // The attributes given come last and win, which is how one record is closed with editType
  // "disabled".
  const part = (uid: string, fieldCode: string, attr: object): PageComponent => ({
    compName: 'sub-form-component',
    type: 'form',
    compAttr: { uid, operator: 'show', editType: 'edit', label: fieldCode, fieldCode, ...attr },
  })
  const table = (uid: string, fieldCode: string, codes: string[], id: string, fields: object[]) =>
    part(uid, fieldCode, {
      renderMode: 'table',
      showFields: codes.map((code) => ({ code, label: code, dataType: 'SHORT_TEXT' })),
      subPageConfig: { targetPage: { id }, fields },
    })
  const text = (uid: string, code: string, label: string) => bound('input', uid, code, label)
  const record = (uid: string, code: string, label: string, attr: object = {}) =>
    part(uid, code, { renderMode: 'form', typeVal: '1', childList: [[text(`${uid}note`, 'note', label)]], ...attr })
  // Stores the page under its id, where the table that names this id as its target finds the form
  // for its rows.
  const rowPage = (id: string, ...fields: PageComponent[]) =>
    (pages[id] = makePage(id, '明细', [container('form-component', FORM, [fields])]))
  rowPage(point, text('what0001', 'what', '要点'))
  rowPage(row, table('poin0001', 'points', ['what'], point, [inRow('what', 'what0001')]))
  const fields = [
    record('host0001', 'host', '接待情况'),
    record('last0001', 'last', '上次情况', { editType: 'disabled' }),
    table('talk0001', 'talks', ['points'], row, [inRow('points', 'poin0001', 'subForm')]),
    text('note0001', 'note', '备注'),
  ]
  // Step 0 shows host, last and talks and leads on with down-step; step 1 shows the note and
  // saves.
  const steps = [['host', 'last', 'talks'], ['note']].map((fieldCodes, at) => ({
    ...{ key: String(at), label: `第${at + 1}步`, fieldCodes },
    functionList: [stepButton(at ? 'save' : 'down-step')],
  }))
  const form = container('form-component', FORM, [fields], {
    dataObjectCode: 'visit',
    enableBuildinTableDataAction: true,
    enableStepMode: true,
    tabOptions: steps,
  })
  pages[visit] = makePage(visit, '拜访', [form], { permissionsInfo: { visit: [2] } })

  const page = await open(`/paasrend/${visit}`, { as: 'linxia' })
  await page.getByRole('textbox', { name: '接待情况' }).fill('很好')
  expect(await page.getByRole('textbox', { name: '上次情况' }).isDisabled()).toBe(true)
  await tapButton(page, '添加')
  // Inside the dialog of the talk, this 添加 belongs to its table of points and opens a second
  // level.
  await page.getByRole('dialog').getByRole('button', { name: '添加', exact: true }).tap()
  await page.getByRole('textbox', { name: '要点' }).fill('交期')
  // Both levels have a 保存 now; the last one is that of the point. It must be gone before the plain
  // name fits one button again.
  await page.getByRole('button', { name: '保存', exact: true }).last().tap()
  await page.getByRole('textbox', { name: '要点' }).waitFor({ state: 'detached' })
  await page.waitForTimeout(500)
  await tapButton(page, '保存')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await tapButton(page, '下一步')
  await page.getByRole('textbox', { name: '备注' }).fill('月底再访')
  await tapButton(page, '提交')
  // Fields of both steps arrive in a single record, with the point still inside its talk. The
  // match ignores ids but not the number of entries, so a second visit or point would fail.
  await expect
    .poll(() => site.state('lowCodeRecords', makeRecords).of('demo/visit'))
    .toMatchObject([{ host: { note: '很好' }, talks: [{ points: [{ what: '交期' }] }], note: '月底再访' }])
})
