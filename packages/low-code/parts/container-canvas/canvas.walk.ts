/*
 * Walks through canvas pages in a browser, as a reader on "me" and as an administrator in the
 * designer. Each test opens the site under a role and acts through labels and roles; two of them
 * also look into the site's own state to see what was stored. The designer test ties both ends
 * together: it notes how the grid is drawn, saves, checks the stored cells with the same `cellsOf`
 * and `layoutOf` that the app uses, and reloads to compare.
 */
import { expect, type Page, screenshot, test } from '~/local/walk/walk'
import { makeId } from '~/local/site/types'
import { makePages } from '../../site/lowCode.site'
import { makeRecords } from '../../site/recordBook'
import type { CanvasSettings } from './canvas.types'
import { cellsOf, layoutOf } from './cells'

const pageOf = (n: number) => makeId('lowCodeCanvas', n)
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true })

test('supervisors find blocks, a form and a list side by side on "me", however quickly they change pages', async ({
  open,
  site,
}) => {
  const page = await open('/home/profile', { as: 'director' })
  await tab(page, '学员').waitFor()
  site.delay(300)
  // Ten taps in a row end on 主管 (9 % 3 = 0), and then 车间 is chosen while earlier pages may still
  // be loading. The counts below fail if one of those is left standing beside it.
  for (let round = 0; round < 10; round++) await tab(page, ['主管', '学员', '车间'][round % 3]!).tap()
  await tab(page, '车间').tap()
  const form = page.getByRole('group', { name: '设备', exact: true })
  await form.waitFor()
  await page.getByText('共2000条').waitFor()
  expect(await page.locator('.paas-render-container').count()).toBe(1)
  expect(await page.getByRole('group', { name: '设备', exact: true }).count()).toBe(1)
  await screenshot(page, 'canvas-me')

  // Sent twice in a hurry it is one report, and the form begins anew: "me" doesn't close.
  await form.getByRole('textbox').fill('激光切割机 2')
  // A look at another page costs nothing.
  await tab(page, '学员').tap()
  // The form has to be gone before the way back, or the check of its text could read the old form,
  // which proves nothing about what was kept.
  await form.waitFor({ state: 'detached' })
  await tab(page, '车间').tap()
  await expect.poll(() => form.getByRole('textbox').inputValue()).toBe('激光切割机 2')
  await page.getByRole('button', { name: '报修' }).tap()
  await page.getByText('必填数据未填写').waitFor()
  await page.getByRole('group', { name: '故障现象' }).getByRole('textbox').fill('切口发黑')
  await page.getByRole('button', { name: '报修' }).dblclick()
  // The empty box shows that the report has gone through, so the records are read only after that.
  await expect.poll(() => form.getByRole('textbox').inputValue()).toBe('')
  const reports = site.state('lowCodeRecords', makeRecords).of('demo/repair')
  // The list has to match in length too, so a second record from the double tap, or one from the
  // refused attempt, would fail here.
  expect(reports).toMatchObject([{ device: '激光切割机 2', what: '切口发黑' }])
  await page.getByRole('button', { name: '加载更多' }).tap()
  await page.getByText('SB-0007').waitFor()

  // A page that can't be had says so, and the others stand.
  site.fail(`show-detail/1/${pageOf(1)}`, { status: 500 }, 1)
  const other = await open('/home/profile', { as: 'director' })
  await tab(other, '主管').tap()
  await other.getByRole('button', { name: '重新加载' }).tap()
  await other.locator('.info-panel').waitFor()
})

test('"me" without canvas pages loads nothing of them', async ({ open }) => {
  // Starts on another page, so that the listener is in place before "me" is visited and the
  // requests of the first load aren't counted.
  const page = await open('/rank', { as: 'linxia' })
  const asked: string[] = []
  page.on('request', (request) => asked.push(request.url()))
  await page.evaluate(() => void (location.hash = '/home/profile'))
  await page.locator('.info-panel').getByText('林夏').waitFor()
  // Without a single request the next check would pass and prove nothing.
  expect(asked.length).toBeGreaterThan(0)
  expect(asked.filter((url) => /packages\/low-code|RenderRoot|CanvasCentre|page-info/.test(url))).toEqual([])
})

test('administrators move, add, resize, name and remove blocks, and what was stored is drawn again as it was', async ({
  open,
  site,
}) => {
  const path = `/designer/${pageOf(3)}/default?screen=desktop`
  const page = await open(path, { as: 'director', width: 1400 })
  const grid = page.locator('.grid-main')
  const phone = page.getByLabel('手机预览')
  const block = (name: string) => grid.getByRole('group', { name, exact: true })
  const places = () =>
    grid
      .locator('.grid-block')
      .evaluateAll((blocks) => blocks.map((one) => `${one.getAttribute('aria-label')} ${one.getAttribute('style')}`))
  // `from` is a share of the block's width and height, `by` a distance in pixels. A start at the
  // very bottom is drawn in by 3 pixels, to land on the edge that resizes: a block 100 high at y
  // 200 is taken at 297.
  const drag = async (name: string, from: [number, number], by: [number, number]) => {
    const { x, y, width, height } = (await block(name).boundingBox())!
    const [left, top] = [x + width * from[0], y + height * from[1] - (from[1] === 1 ? 3 : 0)]
    await page.mouse.move(left, top)
    await page.mouse.down()
    await page.mouse.move(left + by[0], top + by[1], { steps: 4 })
    await page.mouse.up()
  }

  await block('菜单').waitFor()
  await page.getByText('新闻', { exact: true }).dragTo(grid, { targetPosition: { x: 20, y: 30 } })
  await phone.getByText('公司新闻').waitFor()
  await page.getByLabel('标题', { exact: true }).fill('车间快讯')
  await page.keyboard.press('Tab')
  await phone.getByText('车间快讯').waitFor()
  const before = (await block('车间快讯').boundingBox())!
  await drag('车间快讯', [0.5, 1], [0, 90])
  expect((await block('车间快讯').boundingBox())!.height).toBeGreaterThan(before.height + 50)
  // Far more than the grid is wide: the block has to stop at the last column, which the check of
  // the stored columns confirms.
  await drag('车间快讯', [0.5, 0.5], [4000, 40])
  // By the keyboard as well.
  const { y } = (await block('车间快讯').boundingBox())!
  await block('车间快讯').press('ArrowDown')
  await expect.poll(async () => (await block('车间快讯').boundingBox())!.y).toBeGreaterThan(y)
  await block('学习任务').hover()
  await page.getByRole('button', { name: '删除 学习任务' }).click()
  await expect.poll(() => phone.getByText('车间安全生产必修课').count()).toBe(0)
  // Past another block, which changes their order: it stays where the mouse lets go.
  const menu = (await block('菜单').boundingBox())!
  await drag('菜单', [0.5, 0.5], [0, 500])
  await expect.poll(async () => (await block('菜单').boundingBox())!.y).toBeGreaterThan(menu.y + 300)
  await screenshot(page, 'canvas-designer')

  const drawn = await places()
  const leave = () => page.evaluate(() => void (location.hash = '/rank'))
  await leave()
  // Unsaved changes bring up a question; declining it has to leave the designer open with its
  // changes, or there would be nothing to save next.
  await page.getByRole('button', { name: '取消' }).click()
  await page.getByRole('button', { name: '保存', exact: true }).click()
  await page.getByText('已保存').waitFor()
  const [canvas] = site.state('lowCodePages', makePages)[pageOf(3)]!.PageInfor!
  const cells = layoutOf((canvas!.compAttr as CanvasSettings).pageObj)
    .renderList.flatMap(Object.keys)
    .map(cellsOf)
    .flatMap(({ x, y, w, h }) => Array.from({ length: w * h }, (_, at) => [x + (at % w), y + Math.floor(at / w)]))
  // Each block was spread into its single cells: one at x 6, y 0 of 2 by 2 gives 6,0 7,0 6,1 and
  // 7,1. They are compared as text, since a Set would take two equal arrays for different ones. A
  // smaller set means that blocks overlap.
  expect(new Set(cells.map(String)).size).toBe(cells.length)
  expect(cells.every(([column]) => column! >= 0 && column! < 24)).toBe(true)
  await page.reload()
  await block('菜单').waitFor()
  expect(await places()).toEqual(drawn)
  // What is stored needs no question.
  await leave()
  await block('菜单').waitFor({ state: 'detached' })
})
