/*
 * Measures how smoothly the knowledge map follows a finger with its crowd set to 500. A recorder
 * inside the page notes the time between animation frames, touch drags are sent through the
 * DevTools protocol, and after each drag the median, 95th percentile and longest time are appended
 * to a text file.
 */
import { appendFileSync } from 'node:fs'
import { test, screenshot, expect } from '~/local/walk/walk'
import { makeMapBook } from './site/map.site'
const LONG = { timeout: 240_000 }
const tell = (...x: unknown[]) => void appendFileSync('/tmp/tell.txt', x.join(' ') + '\n')
test('500 nodes', LONG, async ({ open, site }) => {
  site.state('knowledge map', makeMapBook).crowd = 500
  const page = await open('/knowledge-map', { as: 'member', phone: 'android' })
  await page.locator('canvas').waitFor({ timeout: 60000 })
  await page.waitForTimeout(5000)
  await screenshot(page, 'm-500')
  const cdp = await page.context().newCDPSession(page)
  await page.evaluate(() => {
    const w = window as unknown as { frames2: number[] }
    w.frames2 = []
    let last = performance.now()
    const step = () => {
      const now = performance.now()
      w.frames2.push(now - last)
      last = now
      requestAnimationFrame(step)
    }
    requestAnimationFrame(step)
  })
  for (let r = 0; r < 4; r++) {
    // Set once and left on: rounds 0 and 1 run at full speed, rounds 2 and 3 with the CPU slowed
    // four times.
    if (r === 2) await cdp.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    const p = (x: number, y: number) => [{ x, y }]
    await cdp.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: p(60, 150) })
    for (let i = 1; i <= 40; i++) {
      await cdp.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: p(60 + i * 4, 150 + i * 3) })
      await page.waitForTimeout(16)
    }
    await cdp.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
    // Hands over the times and empties the array in one go, so no round counts the frames of an
    // earlier one again.
    const f = await page.evaluate(() => (window as unknown as { frames2: number[] }).frames2.splice(0))
    f.sort((a, b) => a - b)
    tell(
      'frames',
      f.length,
      'median',
      f[Math.floor(f.length / 2)],
      'p95',
      f[Math.floor(f.length * 0.95)],
      'max',
      f[f.length - 1],
    )
  }
  await screenshot(page, 'm-500b')
  expect(1).toBe(1)
})
