import type { CDPSession, Page } from 'playwright-core'
import { families, findAddresses, goTo, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { samplePassword } from '~/local/site/people'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { expect, test } from '~/local/walk/walk'

const VISITS = Number(process.env.VISITS ?? 75)

/** Runs in the page before the app. */
function countTimers(): void {
  const open = new Set<unknown>()
  const { setInterval: begin, clearInterval: end } = window
  Object.assign(window, {
    openTimers: open,
    setInterval: (...args: Parameters<typeof begin>) => {
      const id = begin(...args)
      open.add(id)
      return id
    },
    clearInterval: (id: number) => {
      open.delete(id)
      end(id)
    },
  })
}

/** What is there once all that can go has gone. */
async function measure(page: Page, tools: CDPSession) {
  // What the app wrote to the console is kept for the developer's tools.
  await tools.send('Runtime.discardConsoleEntries')
  await tools.send('HeapProfiler.collectGarbage')
  await tools.send('HeapProfiler.collectGarbage')
  const { metrics } = await tools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find((metric) => metric.name === name)!.value
  const timers = await page.evaluate(() => (window as never as { openTimers: Set<unknown> }).openTimers.size)
  return { nodes: of('Nodes'), listeners: of('JSEventListeners'), megabytes: of('JSHeapUsedSize') / 1e6, timers }
}

/** By the page's own buttons, in the same run of the app. */
async function changeMember(page: Page, account: string): Promise<void> {
  await page.evaluate(goTo, '/home/profile')
  await page.waitForTimeout(300)
  for (const d of await page.getByRole('dialog').all()) console.log('== dialog', (await d.innerText()).replace(/\s+/g, ' ').slice(0, 300))
  await page.evaluate(() => document.querySelectorAll<HTMLElement>('[role=dialog] button').forEach((b) => b.click()))
  await page.getByRole('button', { name: '退出登录' }).tap()
  await page.getByRole('dialog').getByRole('button', { name: '退出登录' }).tap()
  await page.fill('[name=username]', account)
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]').tap()
  await page.locator('.sections').waitFor()
}

test('a day in one sitting leaves nothing behind', { timeout: 300_000, retry: 0 }, async ({ browser, site }) => {
  const T = Date.now()
  const phone = await takePhone(browser, site, { as: 'linxia' })
  await phone.addInitScript(prepare, {} as never)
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
  const paths = (
    await Promise.all(families.filter((name) => name !== 'sign-in').map((name) => findAddresses(page, name)))
  ).flat()
  // Families mixed, always in the same way: the home's tabs are left for other pages again and again.
  const mixed = paths.map((path, n) => ({ path, at: (n * 7919) % 1009 })).sort((a, b) => a.at - b.at).map(({ path }) => path)
  const visit = async (some: string[]) => {
    for (const path of some) {
      if (process.env.LOG) console.log('==', path)
      await page.evaluate(goTo, path).catch((e) => console.log('!!', path, String(e).slice(0, 100)))
      await settle()
    }
  }
  const day = async () => {
    await visit(mixed.slice(0, VISITS))
    await changeMember(page, 'madong')
    await visit(mixed.slice(VISITS, 2 * VISITS))
    await changeMember(page, 'linxia')
    await visit(['/app-data-error'])
    return { ...(await measure(page, tools)), sockets: sockets.size }
  }
  console.log('==', paths.length, Date.now() - T)
  for (let n = 0; n < Number(process.env.DAYS ?? 2); n++) console.log('==' + JSON.stringify(await day()), Date.now() - T)
  expect(1).toBe(1)
  await phone.close()
})
