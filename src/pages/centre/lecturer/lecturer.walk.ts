/*
 * Walks through the app as a lecturer and compares what the screen shows with what the service
 * answered. `watchList` listens to the traffic and gathers the rows of the list in front;
 * `FIGURES` works out each figure again from those rows. The first walk does this for every figure
 * in both periods. The second covers a course's collection count, the refusal of someone without
 * the lecturer role, and an introduction whose saving fails once. `clear` has to run before the
 * tap that opens a list, or rows of the former one could be taken for the new.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'

interface Row {
  id: string
  teachingTime?: number
  cost?: number
  satisfaction?: number
}
/** What the app is answered for the list in front, all pages of it. */
function watchList(page: Page) {
  // Keyed by id, so a row that is answered twice counts once.
  let rows = new Map<string, Row>()
  let total = -1
  let asked = ''
  /** What a request asks for, whatever its page; others that are still under way belong to the list before. */
  const listOf = (url: string) => url.replace(/\bpage=\d+/, '')
  // With no argument `asked` is empty and no answer matches until the next list request sets it.
  // The total of -1 can't equal a number of rows, so `all` keeps waiting.
  const clear = (next = '') => {
    asked = next
    rows = new Map()
    total = -1
  }
  page.on('request', (request) => {
    const list = listOf(request.url())
    // The next page of the same list leaves the rows alone, because `listOf` has removed the page
    // number; another filter or figure starts afresh.
    if (/me-lecturer\/history|teacher\/course-detail/.test(list) && list !== asked) clear(list)
  })
  page.on('response', async (response) => {
    if (listOf(response.url()) !== asked) return
    const answer = (await response.json()) as { items: Row[]; recordCount: number }
    // Asked again, since another list may have been requested while the body was being read.
    if (listOf(response.url()) !== asked) return
    total = answer.recordCount
    for (const row of answer.items) rows.set(row.id, row)
  })
  return {
    clear,
    async all(): Promise<Row[]> {
      const scroller = page.locator('.list-wrapper').last()
      await expect
        .poll(async () => {
          // Scrolling to the end makes the app ask for the next page. The list may not be there
          // yet or may just be replaced, so a failure is left to the next poll.
          await scroller.evaluate((list) => (list.scrollTop = list.scrollHeight)).catch(() => undefined)
          return `${rows.size} of ${total}`
        })
        .toMatch(/^(\d+) of \1$/)
      return [...rows.values()]
    },
  }
}
const sum = (rows: Row[], field: 'teachingTime' | 'cost' | 'satisfaction') =>
  rows.reduce((total, row) => total + (row[field] ?? 0), 0)
/**
 * Units follow the panel: 125 minutes become 2.08 hours, money is divided by 100, and satisfaction
 * is the average over the rows.
 */
const FIGURES: [name: string, count: (rows: Row[]) => number][] = [
  ['授课时长', (rows) => Math.round((sum(rows, 'teachingTime') * 100) / 60) / 100],
  ['授课次数', (rows) => rows.length],
  ['课酬', (rows) => sum(rows, 'cost') / 100],
  ['满意度', (rows) => Math.round(sum(rows, 'satisfaction') / rows.length) / 100],
  ['面授', (rows) => rows.length],
  ['直播', (rows) => rows.length],
  ['在线课程', (rows) => rows.length],
]

test('a lecturer finds every figure of the panel again in the list behind it, for both periods', async ({ open }) => {
  const page = await open('/home/profile', { as: 'lecturer' })
  const list = watchList(page)
  await page.getByRole('tab', { name: '讲师' }).tap()
  const figures = page.locator('.info-panel li')
  // The panel is there before its numbers are, so wait for a digit.
  await expect.poll(() => figures.first().locator('strong').innerText()).toMatch(/\d/)
  await screenshot(page, 'lecturer-panel')
  for (const [name, count] of FIGURES) {
    const figure = figures.filter({ hasText: name })
    const shown = await figure.locator('strong').innerText()
    list.clear()
    await figure.getByRole('button').tap()
    const band = page.locator('dl.navBg dd').last()
    expect(String(count(await list.all()))).toBe(shown)
    // `parseFloat` drops the unit behind the number.
    await expect.poll(async () => parseFloat(await band.innerText())).toBe(Number(shown))
    await screenshot(page, `lecturer-${name}`)

    // The other period counts other rows.
    await page.getByRole('button', { name: '筛选' }).last().tap()
    const other = page.getByRole('dialog').getByRole('radio', { checked: false })
    list.clear()
    await other.tap()
    await page.getByRole('dialog').getByRole('button', { name: '确定' }).tap()
    const rows = await list.all()
    // An empty period counts as 0; the average would otherwise divide by zero and give NaN.
    await expect.poll(async () => parseFloat(await band.innerText())).toBe(rows.length ? count(rows) : 0)
    await page.goBack()
    await figures.first().waitFor()
  }
}, 180_000)

test('the list follows what members do, and refuses whoever teaches no more', async ({ open, site }) => {
  const { company } = site
  const page = await open('/center/lecturer/online/x?config=%7B%22courseCollects%22%3Atrue%7D', { as: 'annareed' })
  const row = page.locator('.ui-row').filter({ hasText: company.courses.welcome.name })
  // The count before the member collects the course; the walk expects exactly one more afterwards.
  const before = Number(/(\d+)人收藏/.exec(await row.innerText())![1])
  await screenshot(page, 'lecturer-online')
  const member = await open(`/study/course/detail/${company.courses.welcome.id}`, { as: 'member' })
  await member.getByRole('button', { name: '收藏' }).first().tap()
  await member.getByText('收藏成功').waitFor()
  await page.reload()
  await row.getByText(`${before + 1}人收藏`).waitFor()

  const lecturer = company.members.find(({ name }) => name === 'annareed')!
  // Takes the role away on the site while the page is open. It is given back below, as the rest of
  // the walk needs it.
  lecturer.roles = ['student']
  await page.evaluate(() => (location.hash = '/center/lecturer/dashboard-detail/a/1'))
  await page.getByText('只有讲师可以查看授课记录').waitFor()
  lecturer.roles = ['student', 'lecturer']

  // The introduction outlives a failure, and is shown to the others.
  await page.evaluate(() => (location.hash = '/home/profile'))
  await page.getByRole('tab', { name: '讲师' }).tap()
  await page.locator('.info-panel .picture').tap()
  await page.getByRole('heading', { name: '讲师资料', exact: true }).waitFor()
  await screenshot(page, 'lecturer-own')
  await page.locator('.introduction').tap()
  const editor = page.locator('.ql-editor')
  await editor.fill('二十年结构设计。')
  // The first tap on the button meets this failure and the text must remain in the editor; the
  // second tap sends it again and succeeds.
  site.fail('PUT api/v1/training/lecturer/mine', { status: 500 }, 1)
  await page.getByRole('button', { name: '完成' }).tap()
  await page.locator('.ui-toast').waitFor()
  expect(await editor.innerText()).toContain('二十年结构设计')
  await page.getByRole('button', { name: '完成' }).tap()
  await page.locator('.introduction').getByText('二十年结构设计').waitFor()
  await page.goBack()
  await page.locator('.info-panel').getByText('二十年结构设计').waitFor()
}, 120_000)
