/*
 * Opens one made-up page for each tab position in a browser and measures where the tabs land. The
 * pages are put straight into the site's state and reached by changing the hash.
 */
import { expect, test } from '~/local/walk/walk'
import { makeId } from '~/local/site/types'
import { field, page as makePage } from '../../site/build'
import { container, inTab } from '../../site/form'
import { makePages } from '../../site/lowCode.site'

test('wherever the tabs stand, all can be reached: side by side if there are many, one below another beside a long form', async ({
  open,
  site,
}) => {
  const pages = site.state('lowCodePages', makePages)
  const names = ['基本信息', '附件', '人员', '维修记录', '点检记录', '保养计划']
  const fields = Array.from({ length: 20 }, (_, at) =>
    inTab('0', field('input', `fld0${1000 + at}`, `第 ${at + 1} 项`)),
  )
  const page = await open('/home', { as: 'linxia' })
  for (const [at, tabPosition] of ['top-center', 'top-right', 'left-top'].entries()) {
    const id = makeId('lowCodeTabPlaces', at)
    const tabOptions = names.map((label, key) => ({ key: String(key), label }))
    pages[id] = makePage(id, tabPosition, [container('tabs', 'tabs0001', [fields], { tabPosition, tabOptions })])
    await page.evaluate((to) => void (location.hash = to), `/paasrend/${id}`)
    // The title of each page is its tab position, so this waits for the new page; otherwise the
    // tabs of the one before might be measured.
    await page.getByRole('heading', { name: tabPosition }).waitFor()
    const [first, second] = names.map((name) => page.getByRole('tab', { name }))
    await first!.waitFor()
    expect((await first!.boundingBox())!.x).toBeGreaterThanOrEqual(0)
    // Would fail if the long form pushed the second tab down.
    expect((await second!.boundingBox())!.y).toBeLessThan(200)
  }
})
