import { chromium, type CDPSession, type Page } from 'playwright-core'
import { families, findAddresses, goTo, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { signIn, signOut } from '~/local/walk/members'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'
import { findChromium } from '~/tools/commands/machine.mjs'

/** Between two sign-ins. */
const VISITS = 25

declare global {
  interface Window {
    openTimers: Set<unknown>
  }
}

/** Runs in the page before the app. */
function countTimers(): void {
  const { setInterval: begin, clearInterval: end } = window
  window.openTimers = new Set()
  window.setInterval = ((...timer: Parameters<typeof begin>) => {
    const id = begin(...timer)
    window.openTimers.add(id)
    return id
  }) as typeof begin
  window.clearInterval = (id) => {
    window.openTimers.delete(id)
    end(id)
  }
}

/** What is there once all that can go has gone. */
async function measure(page: Page, tools: CDPSession) {
  // What the app wrote to the console is kept for the developer's tools.
  await tools.send('Runtime.discardConsoleEntries')
  await tools.send('HeapProfiler.collectGarbage')
  await tools.send('HeapProfiler.collectGarbage')
  const { metrics } = await tools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find((metric) => metric.name === name)!.value
  return {
    nodes: of('Nodes'),
    listeners: of('JSEventListeners'),
    megabytes: of('JSHeapUsedSize') / 1e6,
    timers: await page.evaluate(() => window.openTimers.size),
  }
}

test('a day in one sitting leaves nothing behind', { timeout: 300_000 }, async ({ site, onTestFinished }) => {
  // Of its own: the figures are those of a process, which the pages of other walks would share.
  const browser = await chromium.launch({ executablePath: findChromium() })
  onTestFinished(() => browser.close())
  const phone = await takePhone(browser, site, { as: 'linxia' })
  await phone.addInitScript(prepare, {})
  await phone.addInitScript(countTimers)
  const page = await phone.newPage()
  const settle = watchRequests(page)
  const sockets = new Set<unknown>()
  page.on('websocket', (socket) => {
    sockets.add(socket)
    socket.on('close', () => sockets.delete(socket))
  })
  const tools = await phone.newCDPSession(page)
  await tools.send('Performance.enable')
  await whenStarted(page, () => page.goto(`${site.url}/#/home`))
  await page.waitForFunction(() => window.appRouter.hasRoute('examples'))

  const visit = async (paths: string[]) => {
    for (const path of paths) {
      await page.evaluate(goTo, path)
      await settle()
      // An article that is gone says so, and waits for a tap.
      const gone = page.getByRole('dialog').getByRole('button', { name: '查看更多' })
      for (const button of await gone.elementHandles()) await button.dispatchEvent('click')
    }
  }
  const found = await Promise.all(
    families.filter((name) => name !== 'sign-in').map((name) => findAddresses(page, name)),
  )
  // Families mixed, always in the same way.
  const mixed = found
    .flat()
    .map((path, n) => ({ path, place: (n * 7919) % 1009 }))
    .sort((one, other) => one.place - other.place)
    .map(({ path }) => path)
  // Tabs of the home give way to one another while the home is hidden.
  const TABS = ['/home/task/study', '/rank', '/home/task/todo', '/task/todo']
  const half = async () => {
    await visit([...TABS, ...TABS, ...TABS, ...mixed.slice(0, VISITS)])
    await signOut(page)
    await signIn(page, 'madong')
    await page.locator('.sections').waitFor()
    await visit(mixed.slice(VISITS, 2 * VISITS))
    await signOut(page)
    await settle()
    // Here no page is kept: how far the last ones had come doesn't count.
    const left = { ...(await measure(page, tools)), sockets: sockets.size }
    await signIn(page, 'linxia')
    await page.locator('.sections').waitFor()
    return left
  }
  // The first time round the browser has yet to compile what is used often.
  await half()
  const before = await half()
  const after = await half()
  expect(after.nodes).toBeLessThan(before.nodes + 500)
  expect(after.listeners).toBeLessThan(before.listeners + 60)
  expect(after.megabytes).toBeLessThan(before.megabytes + 4)
  expect(after.timers).toBeLessThanOrEqual(before.timers)
  expect(after.sockets).toBeLessThanOrEqual(before.sockets)
})
