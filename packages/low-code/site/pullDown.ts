import type { Page } from '~/local/walk/walk'

/** A finger pulls the page down until it loads again. */
export async function pullDown(page: Page): Promise<void> {
  const touch = await page.context().newCDPSession(page)
  const at = (type: 'touchStart' | 'touchMove' | 'touchEnd', y: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: type === 'touchEnd' ? [] : [{ x: 180, y }] })
  await at('touchStart', 300)
  for (let y = 310; y < 600; y += 20) await at('touchMove', y)
  await at('touchEnd', 600)
}
