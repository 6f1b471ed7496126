/*
 * Drives card lists, tabs, file sheets and swipes on pages of the local site, and compares the
 * screen with the site's own records and its log of requests. Some tests open device pages that
 * stand ready; others assemble a page from the builders and store it under a new id before opening
 * it. Failures and delays are set on the site right before the step that should meet them. The log
 * may hold requests of earlier walks, so some checks count from a remembered length or take the
 * last entry.
 */
import type { Locator } from 'playwright-core'
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeId } from '~/local/site/types'
import type { PageAction, PageComponent } from '@/contracts/lowCode'
import { button, field, page as makePage, text } from './site/build'
import { makeDevices } from './site/devices'
import { bound, container, inTab } from './site/form'
import { listApi, sendRecord, shown } from './site/lists'
import { makePages } from './site/lowCode.site'

const pageOf = (n: number) => `/paasrend/${makeId('lowCodeDevices', n)}`
const LIST = 'POST gwapi/v1/saas/demo/device/list'
const tapButton = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).tap()

/** The numbers of all devices in the list, from its first card to its last. */
async function readAll(page: Page): Promise<string[]> {
  // Collects the numbers in the order they first turn up, so a card that later leaves the screen
  // is still counted.
  const seen: string[] = []
  // Besides the button for more, this finds both wordings of a retry, so a page that failed to
  // load is asked for again by the same tap.
  const more = page.getByRole('button', { name: /加载更多|重新加载|重试/ })
  // Counts rounds in a row without a new number, and a new one sets it back to 0. The loop ends
  // after 8 idle rounds, which at 60 ms each gives a slow answer about half a second to arrive.
  for (let idle = 0; idle < 8;) {
    const shown = (await page.locator('.card-list').innerText()).match(/SB-\d{4}/g) ?? []
    const fresh = shown.filter((number) => !seen.includes(number))
    // Numbers seen in an earlier round are filtered out of the fresh ones, so a card standing
    // twice could pass unnoticed if each reading were not checked by itself.
    expect(new Set(shown).size).toBe(shown.length)
    seen.push(...fresh)
    idle = fresh.length ? 0 : idle + 1
    if (await more.count()) await more.tap()
    await page.mouse.wheel(0, 900)
    await page.waitForTimeout(60)
  }
  return seen
}

test('2,000 devices are searched, sorted and dealt with on a bad line: none is missing, none stands twice', async ({
  open,
  site,
}) => {
  // This is the list the site itself works on: the check and the removal made on the screen
  // further down are read from it again.
  const devices = site.state('lowCodeDevices', makeDevices)
  const page = await open(pageOf(0), { as: 'linxia' })
  await page.getByText('共2000条').waitFor()

  await tapButton(page, '筛选')
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('radio', { name: '待检修' }).tap()
  await sheet.getByRole('radio', { name: '质检中心' }).tap()
  // Only the lower end of the range is filled in, so the search is refused and the sheet stays
  // open until the upper end follows.
  await sheet.getByRole('textbox', { name: '原值-开始' }).fill('100000')
  await tapButton(page, '搜索')
  await sheet.getByText('请填写完整').waitFor()
  await sheet.getByRole('textbox', { name: '原值-结束' }).fill('400000')
  await tapButton(page, '搜索')
  await sheet.waitFor({ state: 'detached' })
  // The expected result is worked out from the records with the codes of the two options tapped
  // above. Both ends of the price range count as inside.
  const wanted = devices.filter(
    ({ state, hall, price }) => state === '2' && hall === '4' && price >= 100_000 && price <= 400_000,
  )
  await page.getByText(`共${wanted.length}条`).waitFor()
  // Sorting happens in place, so a copy is taken to leave the filtered records in their own order.
  const sorted = [...wanted].sort((one, other) => one.price - other.price).map(({ number }) => number)
  await page.getByRole('button', { name: '原值', exact: true }).tap()
  await expect.poll(() => page.locator('.cell').first().innerText()).toContain(sorted[0])
  // One page is lost on its way, and asked for again.
  site.fail(LIST, { status: 500 }, 1)
  const numbers = await readAll(page)
  // Both sides are sorted by number, which leaves the order out of the comparison. A missing
  // number or one that came twice still makes the lists differ.
  expect([...numbers].sort()).toEqual([...sorted].sort())
  await screenshot(page, 'devices-sorted')

  // A card's own buttons: tapped twice it is one check, and the list keeps its place.
  site.delay(400)
  // The last in rising order of price is the dearest device, whose card stands at the end of the
  // list that was just read through.
  const first = wanted.find(({ number }) => number === sorted[sorted.length - 1])!
  const card = page.locator('.cell', { hasText: first.number })
  await card.getByRole('button', { name: '更多操作' }).tap()
  // With the answers held back by 400, the second tap falls while the first request is still under
  // way. It must not become a second check.
  await card.getByRole('button', { name: '点检' }).dblclick()
  await page.getByText('已登记点检').waitFor()
  expect(first.checks).toBe(1)
  await card.getByRole('button', { name: '更多操作' }).tap()
  await card.getByRole('button', { name: '报废' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
  await page.getByText(`共${wanted.length - 1}条`).waitFor()
  await expect.poll(() => card.count()).toBe(0)
  // Of 2000 devices one was scrapped. The check counts all records, so a removal that took more
  // than the one card would show here.
  expect(devices).toHaveLength(1999)
})

test('stages open one after another, and a search shows what it finds in each of them', async ({ open, site }) => {
  const GRADES = 'POST gwapi/v1/saas/demo/device-grade/list'
  // No number of times is given, unlike the single failure in the test before, so the grades keep
  // failing until the returned function is called.
  const recover = site.fail(GRADES, { status: 500 })
  const locked = await open(pageOf(1), { as: 'linxia' })
  await locked.getByText('数控车床 1', { exact: true }).waitFor()
  // Without the grades nobody knows which are open.
  expect(await locked.getByText('完成上一阶段后开放').count()).toBe(2)
  recover()

  const page = await open(pageOf(1), { as: 'linxia' })
  // A name given as a string matches any part of the button's name, so the stage is found whatever
  // number stands beside its title.
  const stage = (name: string) => page.getByRole('button', { name })
  await expect.poll(() => stage('安装调试').isEnabled()).toBe(true)
  await stage('正式使用').tap()
  await page.getByText('激光切割机 2', { exact: true }).waitFor()
  await screenshot(page, 'devices-stages')

  await tapButton(page, '筛选')
  await page.getByRole('dialog').getByRole('textbox').fill('SB-00')
  await tapButton(page, '搜索')
  // The word boundaries make the number stand alone: 3 passes, 13 or 30 does not. A Chinese
  // character next to the digit counts as a boundary.
  await expect.poll(() => stage('到货验收').innerText()).toMatch(/\b3\b/)
  await expect.poll(() => stage('安装调试').innerText()).toMatch(/\b7\b/)
  // All stages are open, and sorted as the member wants them.
  const lathe = page.getByRole('link', { name: '数控车床 ' })
  await page.getByText('空压机 14', { exact: true }).waitFor()
  await expect.poll(() => lathe.first().locator('img').getAttribute('src')).toContain('lathe')
  await tapButton(page, '原值')
  await expect.poll(() => lathe.nth(1).innerText()).toContain('数控车床 81')
})

test('the tab that was tapped last shows its own records, page by page', async ({ open, site }) => {
  const devices = site.state('lowCodeDevices', makeDevices)
  // The labels carry these counts, so they are taken from the records instead of being written
  // down. Mapping over an array gives a list of unknown length, hence the cast to a pair.
  const [due, off] = ['2', '3'].map((code) => devices.filter(({ state }) => state === code).length) as [number, number]
  const page = await open(pageOf(2), { as: 'linxia' })
  await page.getByText(`待检修（${due}）`).waitFor()
  // The first tab's request is slowed down and the second's is not, so the answer to the earlier
  // tap arrives last, when the other tab is already showing.
  site.delay(600)
  await page.getByText(`待检修（${due}）`).tap()
  site.delay(0)
  await page.getByText(`停用（${off}）`).tap()
  // Waits longer than the 600 of the slow answer. Checked sooner, the list could look right and be
  // overwritten afterwards.
  await page.waitForTimeout(900)
  await expect.poll(() => page.locator('.state').allInnerTexts()).toEqual(Array.from({ length: 10 }, () => '停用'))
  // Goes to the last page. With 23 records that is page 3, holding 23 % 10 = 3 rows; with 20 it is
  // page 2, where the remainder 0 stands for a full page of 10.
  await page.getByRole('combobox', { name: '页码' }).selectOption(String(Math.ceil(off / 10)))
  await expect.poll(() => page.locator('.state').count()).toBe(off % 10 || 10)
  // The new page begins on the screen, though the way to it stood under the last one.
  await expect
    .poll(() =>
      page
        .locator('.state')
        .first()
        .evaluate((row) => row.getBoundingClientRect().top),
    )
    .toBeGreaterThan(0)
  await screenshot(page, 'devices-tabs')

  // What was searched for in a tab is gone with it, from its number as well.
  await tapButton(page, '筛选')
  const sheet = page.getByRole('dialog')
  await sheet.getByRole('textbox').fill('SB-0001')
  await tapButton(page, '搜索')
  // The label with the full count disappears because the search narrows the tab. It has to come
  // back once another tab is tapped.
  await page.getByText(`停用（${off}）`).waitFor({ state: 'detached' })
  await page.getByText(`待检修（${due}）`).tap()
  await page.getByText(`停用（${off}）`).waitFor()
})

test('records come in from a file and go out as one; a refusal is never saved as the export', async ({
  open,
  site,
}) => {
  const page = await open(pageOf(3), { as: 'linxia' })
  const sheet = page.getByRole('dialog')
  const file = { name: '设备.csv', mimeType: 'text/csv', buffer: Buffer.from('名称\n空压机') }
  // A function and not a list, because the log grows during the test and has to be read anew each
  // time.
  const imports = () => site.log.filter(({ path }) => path.endsWith('device/import')).map(({ body }) => body as object)
  // The same file goes in twice, each time through a newly opened sheet, and each round must add
  // exactly one request.
  for (const count of [1, 2]) {
    await tapButton(page, '导入导出')
    await sheet.getByText('每行一台设备').waitFor()
    await sheet.locator('input[type=file]').setInputFiles(file)
    await sheet.waitFor({ state: 'detached' })
    expect(imports()).toHaveLength(count)
  }
  // The import names the file by its ids; the content itself is not part of this request.
  expect(Object.keys(imports()[0]!)).toEqual(['fileId', 'attachmentId'])

  await tapButton(page, '导入导出')
  await sheet.getByText('每行一台设备').waitFor()
  // Why the service refuses a file stays to be read.
  site.fail(
    'POST gwapi/v1/saas/demo/device/import',
    { status: 200, body: { code: 1001, message: '第 3 行编号重复' } },
    1,
  )
  // The refusal arrives with HTTP status 200, so only the code 1001 in the body tells it from a
  // success.
  await sheet.locator('input[type=file]').setInputFiles(file)
  await expect.poll(() => sheet.getByRole('status').count()).toBe(0)
  await page.getByText('第 3 行编号重复').waitFor()
  await screenshot(page, 'devices-files')
  // Waiting begins before the tap. Started afterwards, it could miss a download that begins at
  // once.
  const [download] = await Promise.all([page.waitForEvent('download'), tapButton(page, '导出设备')])
  expect(download.suggestedFilename()).toBe('设备台账.xlsx')
  // Again status 200, this time with JSON in place of a workbook. Going by the status alone, the
  // page would save that JSON under the name of the export.
  site.fail('POST gwapi/v1/saas/im-export-plan/export', { status: 200, body: { code: 1 } }, 1)
  await tapButton(page, '导出设备')
  await page.getByText('下载失败').waitFor()
  expect(await page.evaluate(() => 'hit' in window)).toBe(false)
  await tapButton(page, '关闭')

  await tapButton(page, '任务队列')
  await sheet.getByText('设备台账.xlsx').waitFor()
  await screenshot(page, 'devices-tasks')
})

test('in the phone itself a file of the task list is fetched to the phone', async ({ open }) => {
  // Opened as in the phone's own app, the same sheet sends the member to a computer for the
  // export, while the import still works.
  const page = await open(pageOf(3), { as: 'linxia', phone: 'android' })
  const sheet = page.getByRole('dialog')
  await tapButton(page, '导入导出')
  await sheet.getByText('请在电脑上导出').waitFor()
  const buffer = Buffer.from('名称\n空压机')
  await sheet.locator('input[type=file]').setInputFiles({ name: '设备.csv', mimeType: 'text/csv', buffer })
  await sheet.waitFor({ state: 'hidden' })
  await tapButton(page, '任务队列')
  await sheet.getByRole('button', { name: '下载' }).first().tap()
  await page.getByText('下载完成').waitFor()
})

test('records that the page hands in are ticked, and each shows a list of its own', async ({ open }) => {
  const page = await open(pageOf(4), { as: 'linxia' })
  await tapButton(page, '取设备')
  await expect.poll(() => page.getByText('油位').count()).toBe(3)
  const ticks = page.getByRole('checkbox', { name: '请选择' })
  await ticks.nth(1).tap()
  await page.getByText('已选 1 台').waitFor()
  // One card is ticked already, so the count goes from 1 to 3 and not to 4. Unticking the first
  // one then leaves 2.
  await tapButton(page, '全部勾选')
  await page.getByText('已选 3 台').waitFor()
  await screenshot(page, 'devices-round')
  await ticks.nth(0).tap()
  await page.getByText('已选 2 台').waitFor()
  // What an action hides in one card stands in the others.
  await page.getByRole('button', { name: '跳过' }).nth(1).tap()
  // The number says that one card lost its field; the next check says that it was the second card,
  // whose button was tapped.
  await expect.poll(() => page.getByText('油位').count()).toBe(2)
  expect(await page.locator('.cell', { hasText: '激光切割机 2' }).getByText('油位').count()).toBe(0)
  // Records that come anew show all that they have.
  await tapButton(page, '取设备')
  await expect.poll(() => page.getByText('油位').count()).toBe(3)
})

test('what is filled in on the cards of rows that the page holds stays when one is added, and goes out with them', async ({
  open,
  site,
}) => {
  // The path to the list's rows as actions write it. The page's script below names the same rows
  // without the leading 2.
  const rows = [2, 'list0001', 'data']
  const id = makeId('lowCodeDevices', 90)
  // Stored before the page is opened, since the page is loaded by this id.
  site.state('lowCodePages', makePages)[id] = makePage(
    id,
    '领料',
    [
      button('add00001', '加一行', [{ type: 'setCustomCode', actionFunc: 'add' }]),
      container('card-list', 'list0001', [[field('number', 'many0001', '数量')]], { paginationType: 3 }),
      button('send0001', '提交', [
        {
          type: 'setInterface',
          interfaceInfo: { reqUri: '/demo/feedback', reqMethod: 'POST', type: 3 },
          inputParams: { body: [{ code: 'rows', dataType: 'ARRAY', assignType: 2, rightValue: rows }] },
        },
      ]),
    ],
    {
      pageActions: `function add({ getDataValue, setDataValue }) {
        const rows = ['list0001', 'data']
        setDataValue.saasData(rows, [{ id: null, what: '螺栓' }, ...(getDataValue.saasData(rows) || [])])
      }`,
    },
  )
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const fields = page.getByRole('textbox', { name: '数量' })
  await tapButton(page, '加一行')
  await fields.fill('3')
  await tapButton(page, '加一行')
  await expect.poll(() => fields.count()).toBe(2)
  // New rows are put in front, so the row holding 3 has moved to second place and the first is the
  // empty one. The rows therefore go out as 5, then 3. Had the entries stuck to positions instead
  // of rows, the 3 would have moved to the new row.
  await fields.first().fill('5')
  await tapButton(page, '提交')
  // Gives undefined while nothing has been sent, which keeps the poll going.
  const sent = () => site.log.find(({ path }) => path.endsWith('demo/feedback'))?.body
  await expect.poll(sent).toEqual({ rows: [5, 3].map((many0001) => ({ what: '螺栓', many0001 })) })
})

test('what members enter in cards is sent with them; opening the list sends nothing', async ({ open, site }) => {
  const devices = site.state('lowCodeDevices', makeDevices)
  const id = makeId('lowCodeCards', 0)
  // Three cards to a page is what the counts of ticks below build on. The given attributes come
  // last and can override it.
  const cards = (uid: string, template: PageComponent[], attr: object): PageComponent =>
    container('card-list', uid, [template], { pageSize: 3, ...attr })
  const check = sendRecord('/demo/device/check', 'list0001', '已登记')
  // Keys are counted from 1 and are texts: 运行 gets "1" and 停用 gets "2". Changing the choice on a
  // card sends the check for that card's record.
  const state = bound('radio', 'stat0001', 'state', '状态', {
    attrVals: { options: ['运行', '停用'].map((value, at) => ({ key: String(at + 1), value })) },
    events: [{ eventType: 'change', actions: [check] }],
  })
  // Gives the formula its variable: the number of ticked cards in the first list. With three
  // ticked the text becomes 已选 3.
  const count = { dataName: 'count', code: [2, 'list0001', 'selectedDataLength'] }
  const tell: PageAction = {
    type: 'setCalculate',
    params: {
      target: [2, 'text0001'],
      calculate: { calculateMode: 'front', formula: '"已选 " + count', refrenceVars: [count] },
    },
  }
  // Ticking and unticking are separate events, and both have to recount. With the first alone the
  // text would stay too high after a tick is taken away.
  const ticked = ['cardMultiSelected', 'cardMultiCancelSelected'].map((eventType) => ({ eventType, actions: [tell] }))
  // The field list ties the codes of a record to the parts of the card, such as the record's name
  // to the part name0001.
  const own = cards('list0001', [shown('name0001'), state, field('number', 'read0001', '读数')], {
    dataSource: 'dataObject',
    dataObjectConfig: { mainCode: 'device' },
    interfaceInfo: listApi('device'),
    fieldList: [
      { code: 'name', rightValue: 'name0001' },
      { code: 'state', rightValue: 'stat0001' },
    ],
    getTotalCount: false,
    isOpenCheckMode: true,
    checkType: 'multiple',
    itemSwipeLeftOperatorConfig: [
      {
        label: '报废',
        bindingInfo: [{ eventType: 'click', actions: [sendRecord('/demo/device/remove', 'list0001', '已报废')] }],
      },
    ],
  })
  // Names no source of its own. The button 取设备 writes the service's answer into its rows.
  const given = cards('list0002', [shown('name'), field('number', 'read0002', '油位')], { paginationType: 3 })
  // Reads one value from the row being sent: for id the path is item, then id. Only the two codes
  // listed in the body are mapped this way.
  const row = (code: string) => ({ code, dataType: 'SHORT_TEXT', assignType: 2, rightValue: ['item', code] })
  site.state('lowCodePages', makePages)[id] = makePage(id, '点检', [
    text('text0001', '未选'),
    { ...own, actionModel: { actionData: ticked } },
    button('load0001', '取设备', [
      {
        type: 'setInterface',
        interfaceInfo: { reqUri: '/demo/device/round', reqMethod: 'GET', type: 3 },
        outputParams: [{ code: [2, 'list0002', 'data'], dataType: 'ARRAY', assignType: 2, rightValue: ['datas'] }],
      },
    ]),
    given,
    button('send0001', '提交', [
      {
        type: 'setInterface',
        interfaceInfo: { reqUri: '/demo/feedback', reqMethod: 'POST', type: 3 },
        inputParams: {
          body: [
            {
              code: 'rows',
              dataType: 'ARRAY',
              assignType: 4,
              rightValue: [2, 'list0002', 'data'],
              children: [{ code: 'item', dataType: 'OBJECT', children: ['id', 'read0002'].map(row) }],
            },
          ],
        },
      },
    ]),
  ])
  const sent = (end: string) => site.log.filter(({ path }) => path.endsWith(end)).map(({ body }) => body)
  // Requests logged up to here belong to earlier walks, and the later checks look only at what
  // comes after them.
  const before = sent('device/check').length
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const reading = page.getByRole('textbox', { name: '读数' })
  await reading.first().fill('12')
  expect(sent('device/check')).toHaveLength(before)

  // Another card's action loads the list again: nothing that was entered is gone with it.
  await page.getByRole('radio', { name: '停用' }).nth(1).tap()
  await page.getByText('已登记').waitFor()
  // Exactly one request, with the id of the second device: the action belongs to the card whose
  // choice changed.
  expect(sent('device/check').slice(before)).toEqual([{ id: devices[1]!.id }])
  await expect.poll(() => reading.first().inputValue()).toBe('12')

  await page.getByRole('checkbox', { name: '全选' }).tap()
  await page.getByText('已选 3').waitFor()
  // Nobody sees a tick on what is gone.
  await page.getByRole('button', { name: '更多操作' }).first().tap()
  await page.getByRole('button', { name: '报废' }).first().tap()
  await page.getByText('已选 2').waitFor()

  await tapButton(page, '取设备')
  await page.getByRole('textbox', { name: '油位' }).nth(1).fill('70')
  // Only the second of three rows was filled in, and it must go out in its place. The empty
  // objects in the expectation accept the other two rows whatever they hold.
  await tapButton(page, '提交')
  // The walks before it have sent there, too.
  await expect
    .poll(() => sent('demo/feedback').pop())
    .toMatchObject({ rows: [{}, { id: devices[1]!.id, read0002: '70' }, {}] })
})

test('in a tab a swipe moves the card under the finger; beside the cards it turns the tab', async ({ open, site }) => {
  const pages = site.state('lowCodePages', makePages)
  const id = makeId('lowCodeTabs', 0)
  // The list is borrowed from the first device page, so that the same cards are tried inside a
  // tab.
  const devices = pages[makeId('lowCodeDevices', 0)]!.PageInfor![0]!
  const tabs = container('tabs', 'tabs0001', [[inTab('1', devices), inTab('2', text('text0001', '没有别的设备'))]], {
    tabPosition: 'top-left',
    tabOptions: [
      { key: '1', label: '设备' },
      { key: '2', label: '其他' },
    ],
  })
  pages[id] = makePage(id, '车间', [tabs])
  const page = await open(`/paasrend/${id}`, { as: 'linxia' })
  const card = page.locator('.cell').first()
  await card.waitFor()
  // A tap has no movement to it, so the finger is driven through the browser's DevTools protocol.
  const touch = await page.context().newCDPSession(page)
  // Moves the finger 160 pixels to the left at half the element's height: a card at y 200 that is
  // 80 high is touched at 240.
  const swipe = async (at: Locator) => {
    const { y, height } = (await at.boundingBox())!
    const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x: number) =>
      touch.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: type === 'touchEnd' ? [] : [{ x, y: y + height / 2 }],
      })
    await send('touchStart', 260)
    for (const x of [240, 200, 150, 100]) await send('touchMove', x)
    // A lifted finger has no touch points, so the position given here is not sent.
    await send('touchEnd', 100)
  }
  await swipe(card)
  await expect.poll(async () => (await card.getByRole('button', { name: '点检' }).boundingBox())!.x).toBeLessThan(375)
  // The same movement must not have turned the tab as well, or the text of the second one would be
  // showing.
  expect(await page.getByText('没有别的设备').isVisible()).toBe(false)
  await screenshot(page, 'devices-in-tab')
  // The line with the total lies outside the cards, so here the same swipe goes to the tabs.
  await swipe(page.getByText(/^共\d+条/))
  await page.getByText('没有别的设备').waitFor()
})
