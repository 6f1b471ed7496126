/*
 * Takes pictures of the home in normal and enlarged sizes, of the filter bar on a narrow English
 * screen, and of three list pages. It compares nothing with an expected picture; it waits for a
 * few elements and saves what is there.
 */
import { screenshot, test } from '~/local/walk/walk'

test('looks', async ({ open }) => {
  const page = await open('/home', { as: 'teacher' })
  await page.locator('.home-header .tool b').first().waitFor()
  await screenshot(page, 't26-home')
  await page.addStyleTag({ content: ':root{--font-xs:18px!important;--font-s:20px!important;--font-m:24px!important;--icon-l:38px!important}' })
  // Half a second for the layout to follow the new sizes.
  await page.waitForTimeout(500)
  await screenshot(page, 't26-home-large')
  const small = await open('/business-home?id=knowledge-home', { as: 'member', lang: 'en', width: 320 })
  await small.locator('.filter-bar').first().waitFor()
  await small.locator('.filter-bar').first().scrollIntoViewIfNeeded()
  await screenshot(small, 't26-filters')
  for (const [name, path] of [['classes', '/activity/classes/list'], ['todo', '/task/todo'], ['study', '/task/study']]) {
    const other = await open(path!, { as: 'teacher', lang: name === 'study' ? 'en' : 'zh_cn' })
    await other.waitForTimeout(1500)
    await screenshot(other, `t26-${name}`)
  }
})
