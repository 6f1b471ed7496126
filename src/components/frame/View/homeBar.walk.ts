/*
 * Gives pages a free strip of 34px at the bottom, as phones with a home bar have it, and measures
 * in the browser where their bars and buttons end up.
 */
import { expect, type Page, test } from '~/local/walk/walk'

/** Phones that are opened without a button keep a bar free at the bottom. */
const addHomeBar = (page: Page) => page.addStyleTag({ content: ':root:root { --safe-bottom: 34px }' })
const SCREEN = 812

test('above a phone’s home bar nothing floats: a page’s own bars end at the screen’s edge', async ({ open, site }) => {
  const { lives, exams } = site.company
  const live = await open(`/activity/vhall-live/${lives.strategy.id}`, { as: 'linxia' })
  await addHomeBar(live)
  await live.getByRole('tab', { name: /聊天/ }).tap()
  const paper = await open(`/activity/basic/exam/${exams.safety.id}`, { as: 'linxia' })
  await addHomeBar(paper)
  await paper.getByRole('button', { name: '开始考试' }).tap()
  // A bar that isn't drawn has no box: the null fails the comparison, and the poll asks again. One
  // that floated above the strip would end at 812 - 34 = 778.
  for (const bar of [
    live.locator('form', { has: live.getByRole('textbox', { name: '说点什么' }) }),
    paper.locator('footer', { has: paper.getByRole('button', { name: '交卷' }) }),
  ])
    await expect.poll(async () => bar.boundingBox().then((box) => box && box.y + box.height)).toBe(SCREEN)
})

test('above a phone’s home bar the button that writes goes out of sight while the member reads on', async ({
  open,
}) => {
  const page = await open('/ask', { as: 'linxia' })
  await addHomeBar(page)
  const write = page.getByRole('button', { name: '发布内容' })
  const top = () => write.boundingBox().then((box) => box!.y)
  // The top edge stands at 702, with the strip of 34 counted in.
  await expect.poll(top).toBe(SCREEN - 34 - 24 - 52)
  await page
    .locator('.list-wrapper')
    .first()
    .evaluate((list) => list.scrollBy(0, 600))
  // At 812 or more even the top edge of the button lies below the screen.
  await expect.poll(top).toBeGreaterThanOrEqual(SCREEN)
})
