/*
 * Photographs two boards in two languages on a 320 px wide screen and logs which elements stick
 * out on the right. Each board is cut into strips, and the strips are laid side by side on sheets
 * that can be looked at as pictures.
 */
import { test } from '~/local/walk/walk'

const shots = async (page: any, name: string, width: number) => {
  // So tall a window holds the board without scrolling, which the clips below count on.
  await page.setViewportSize({ width, height: 16000 })
  await page.waitForTimeout(6000)
  const h = await page.evaluate(() => (document.querySelector('.board') as HTMLElement)?.offsetHeight ?? 900)
  // One pixel of rounding is forgiven, and only the first ten are told.
  const over = await page.evaluate(() =>
    [...document.querySelectorAll('.board *')]
      .filter((e) => !e.closest('svg') && e.getBoundingClientRect().right > innerWidth + 1)
      .slice(0, 10)
      .map((e) => e.className + ' ' + (e.textContent ?? '').slice(0, 40)),
  )
  console.log(name, h, JSON.stringify(over))
  const parts: string[] = []
  // A height of 2200 gives strips at 0, 1100 and 2200.
  for (let y = 0; y < h + 60; y += 1100)
    parts.push((await page.screenshot({ clip: { x: 0, y, width, height: 1100 } })).toString('base64'))
  const view = await page.context().newPage()
  // Five strips go on a sheet, so n / 5 numbers the files from 0.
  for (let n = 0; n < parts.length; n += 5) {
    const some = parts.slice(n, n + 5)
    await view.setViewportSize({ width: some.length * (width + 8), height: 1100 })
    await view.setContent(
      `<body style="margin:0;display:flex;gap:8px;background:red">${some.map((p) => `<img style="width:${width}px" src="data:image/png;base64,${p}">`).join('')}`,
    )
    await view.waitForTimeout(200)
    await view.screenshot({ path: `/tmp/look37/${name}-${n / 5}.png`, scale: 'css' })
  }
}
for (const key of ['team', 'quality'])
  for (const lang of ['zh_cn', 'en'])
    test(`${key} ${lang}`, { timeout: 90000 }, async ({ open }) => {
      const page = await open(`/dashIndex/${key}`, { as: 'director', lang, width: 320 } as any)
      await page.locator('.board').waitFor()
      await shots(page, `${key}-${lang}`, 320)
    })
