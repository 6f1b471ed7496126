/** A cheap phone on the train. */
const SLOWER = 4
const NETWORK = { offline: false, latency: 150, downloadThroughput: 1_600_000 / 8, uploadThroughput: 750_000 / 8 }
const PATIENCE = 90_000

export const median = (values) => [...values].sort((a, b) => a - b)[values.length >> 1]

/** Runs in the page: notes when the control can be tapped, that is, when nothing lies over it. */
function watchControl(selector) {
  const look = () => {
    const control = document.querySelector(selector)
    const { left = 0, top = 0, width = 0, height = 0 } = control?.getBoundingClientRect() ?? {}
    const hit =
      width && document.elementFromPoint(Math.max(left, 0) + Math.min(width, innerWidth) / 2, top + height / 2)
    if (hit && control.contains(hit)) window.tappableAt = performance.now()
    else requestAnimationFrame(look)
  }
  requestAnimationFrame(look)
}

export async function slowDown(page, network = NETWORK) {
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Network.enable')
  if (network) await devtools.send('Network.emulateNetworkConditions', network)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: SLOWER })
  return devtools
}

/** Milliseconds from opening until the control can be tapped, and the kilobytes loaded by then. */
export async function openingOf(phone, address, control) {
  const page = await phone.newPage()
  const devtools = await slowDown(page)
  let bytes = 0
  devtools.on('Network.loadingFinished', ({ encodedDataLength }) => (bytes += encodedDataLength))
  await page.addInitScript(watchControl, control)
  await page.goto(address, { waitUntil: 'commit' })
  const time = await page.waitForFunction(() => window.tappableAt, undefined, { polling: 20, timeout: PATIENCE })
  return { time: await time.jsonValue(), size: bytes / 1000 }
}

/** Milliseconds that the slowest frame of each twenty takes while a finger scrolls for some seconds. */
export async function scrollingOf(page) {
  const devtools = await slowDown(page, null)
  await page.evaluate(() => {
    const frames = (window.frames20 = [])
    let last = performance.now()
    const count = (now) => {
      frames.push(now - last)
      last = now
      requestAnimationFrame(count)
    }
    requestAnimationFrame(count)
  })
  for (let n = 0; n < 4; n++)
    await devtools.send('Input.synthesizeScrollGesture', {
      x: 180,
      y: 600,
      yDistance: -6000,
      speed: 4000,
      gestureSourceType: 'mouse',
    })
  const frames = await page.evaluate(() => window.frames20)
  return frames.sort((a, b) => a - b)[Math.floor(frames.length * 0.95)]
}

/** Kilobytes of memory in use once everything that can go has gone. */
export async function memoryOf(page) {
  const devtools = await page.context().newCDPSession(page)
  for (let n = 0; n < 3; n++) await devtools.send('HeapProfiler.collectGarbage')
  const { usedSize } = await devtools.send('Runtime.getHeapUsage')
  const { nodes } = await devtools.send('Memory.getDOMCounters')
  await devtools.detach()
  return { size: usedSize / 1000, nodes }
}
