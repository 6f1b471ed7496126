/*
 * Plays videos in a browser page by touch and checks the result mostly on the page's `<video>`
 * element instead of on the controls. Taps and drags first bring the controls back, then act on
 * what has become visible; the outcome is polled because media react late. The second walk puts
 * encryption between site and page: its routes rewrite playlist and segments and hand out the
 * matching key, so they must stand before the player asks for its first playlist.
 */
import { createCipheriv } from 'node:crypto'
import { expect, type Page, test } from '~/local/walk/walk'

/** Media take their time on a busy machine. */
const SOON = { timeout: 15_000 }

const videoOf = (page: Page) =>
  page.evaluate(() => {
    // Only plain values cross from the page to the test, so the error object becomes a yes or no.
    const { currentTime, paused, playbackRate, error } = document.querySelector('video')!
    return { currentTime, paused, playbackRate, hasFailed: Boolean(error) }
  })
const time = async (page: Page) => (await videoOf(page)).currentTime

/** They go while it plays; a sign of the member brings them back. */
const showControls = (page: Page) => page.locator('.prism-time-display').first().dispatchEvent('click')
async function press(page: Page, button: string): Promise<void> {
  await showControls(page)
  await page.locator(button).first().tap()
}
/** A finger on the progress bar, from one share of the way to another. */
async function drag(page: Page, from: number, to: number): Promise<void> {
  await showControls(page)
  const { x, y, width, height } = (await page.locator('.prism-progress').first().boundingBox())!
  // In a picture turned by the player the bar's box is taller than wide, and the way runs down the
  // screen. With x 20, y 100, width 4 and height 600, a share of 0.5 is the point (22, 400).
  const isTurned = height > width
  const point = (way: number) =>
    isTurned ? { x: x + width / 2, y: y + height * way } : { x: x + width * way, y: y + height / 2 }
  // Playwright's own touchscreen only taps; a held and moving finger needs the raw events of
  // Chromium's protocol.
  const client = await page.context().newCDPSession(page)
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', touchPoints: { x: number; y: number }[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints })
  await touch('touchStart', [point(from)])
  for (const way of [(from + to) / 2, to]) await touch('touchMove', [point(way)])
  // A thumb that stops: after a flick the browser takes the next tap for its end.
  await page.waitForTimeout(300)
  // The end of a touch carries no points, so the last move decides where the thumb lets go.
  await touch('touchEnd', [])
}

test('a video begins where it is told, is dragged by a thumb, fills the screen and ends', async ({ open }) => {
  const page = await open('/dev/components/VideoPlayer', { as: 'member' })
  await page.locator('.prism-big-play-btn').waitFor()
  await expect.poll(() => time(page), SOON).toBe(15)
  await page.locator('.prism-big-play-btn').tap()
  await expect.poll(() => time(page), SOON).toBeGreaterThan(15.3)

  // iPhones let no page fill the screen: the player does it alone.
  await page.evaluate(() => delete (Element.prototype as { requestFullscreen?: unknown }).requestFullscreen)
  await press(page, '.fullscreen-btn')
  await drag(page, 0.1, 0.5)
  // Only the drag can get there in time: playing on from 15 would take some 84 s, and the poll
  // gives up after 15.
  await expect.poll(() => time(page), SOON).toBeGreaterThan(99)
  expect(await videoOf(page)).toMatchObject({ paused: false })
  await press(page, '.speed-btn')
  await page.getByRole('option', { name: '2.0X' }).tap()
  await press(page, '.definition-btn')
  await page.getByRole('option', { name: '高清' }).tap()
  await expect.poll(() => page.locator('.definition-btn').textContent(), SOON).toBe('高清')
  // A change of definition may load another stream: speed, play and, in the next check, the place
  // must survive it.
  await expect.poll(() => videoOf(page), SOON).toMatchObject({ paused: false, playbackRate: 2 })
  expect(await time(page)).toBeGreaterThan(99)
  await page.locator('.c-a-video > .back').tap()
  await expect.poll(() => page.locator('.c-a-video.full').count(), SOON).toBe(0)

  await press(page, '.prism-play-btn')
  await expect.poll(() => videoOf(page), SOON).toMatchObject({ paused: true })
  // Stops just short of the end, so that the last stretch is really played and the player raises
  // its own end.
  await drag(page, 0.5, 0.99)
  await page.locator('.prism-big-play-btn').tap()
  await expect.poll(() => page.locator('h2').textContent(), SOON).toContain('ended')
})

/** As companies do that protect their videos: the key lies with a service that knows the member. */
async function encryptStreams(page: Page): Promise<void> {
  // AES-128-CBC takes 16 bytes for the key and 16 for the start; playlist, segments and key route
  // must agree on both.
  const [key, start] = [Buffer.alloc(16, 'key'), Buffer.alloc(16)]
  const entry = `#EXT-X-KEY:METHOD=AES-128,URI="/api/v1/system/stream-key",IV=0x${start.toString('hex')}\n`
  await page.route(/index\.m3u8/, async (route) => {
    const response = await route.fetch()
    // A text pattern replaces the first match only. That is enough: a key entry holds for the
    // segments after it until another one comes.
    await route.fulfill({ response, body: (await response.text()).replace('#EXTINF', `${entry}#EXTINF`) })
  })
  await page.route(/\/segment\//, async (route) => {
    const response = await route.fetch()
    // Each segment needs a new cipher, as `final` closes it and the playlist's IV applies to every
    // segment afresh.
    const cipher = createCipheriv('aes-128-cbc', key, start)
    await route.fulfill({ response, body: Buffer.concat([cipher.update(await response.body()), cipher.final()]) })
  })
  await page.route(/\/stream-key/, (route) => route.fulfill({ body: key }))
}

test('an encrypted stream plays and can be moved through', async ({ open, site }) => {
  const page = await open('/rank', { as: 'member' })
  await encryptStreams(page)
  // Changing the hash keeps the document, and the routes are already in place when the video page
  // opens.
  await page.evaluate(() => void (location.hash = '#/dev/components/CAliVideo'))
  await page.locator('.prism-big-play-btn').first().tap()
  await expect.poll(() => time(page), SOON).toBeGreaterThan(0.3)
  await drag(page, 0.1, 0.8)
  await expect.poll(() => time(page), SOON).toBeGreaterThan(159)
  expect(await videoOf(page)).toMatchObject({ paused: false, hasFailed: false })
  expect(site.log.filter(({ path }) => path.endsWith('m3u8-token')).length).toBeGreaterThan(0)
  // The next pieces are still on their way.
  await page.unrouteAll({ behavior: 'ignoreErrors' })
})
