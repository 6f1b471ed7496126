import { createWriteStream } from 'node:fs'
import type { CDPSession, Page } from 'playwright-core'
import { goTo, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { test } from '~/local/walk/walk'

async function measure(page: Page, tools: CDPSession) {
  await tools.send('HeapProfiler.collectGarbage')
  await tools.send('HeapProfiler.collectGarbage')
  const { metrics } = await tools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find((one) => one.name === name)!.value
  return [of('Nodes'), of('JSEventListeners'), Math.round(of('JSHeapUsedSize') / 1e5) / 10, await page.evaluate(() => (window as never as { timers: Map<number, string> }).timers.size)]
}
function countTimers() {
  const timers = new Map<number, string>()
  Object.assign(window, { timers })
  const { setInterval: set, clearInterval: clear } = window
  window.setInterval = ((...args: Parameters<typeof set>) => { const id = set(...args) as never as number; timers.set(id, new Error().stack!.slice(0, 400)); return id }) as never
  window.clearInterval = ((id: number) => { timers.delete(id); clear(id) }) as never
}
test('rounds', { timeout: 300_000, retry: 0 }, async ({ browser, site }) => {
  const phone = await takePhone(browser, site, { as: 'member' })
  await phone.addInitScript(prepare, {} as never)
  await phone.addInitScript(countTimers)
  const page = await phone.newPage()
  const settle = watchRequests(page)
  const tools = await phone.newCDPSession(page)
  await tools.send('Performance.enable')
  await whenStarted(page, () => page.goto(`${site.url}/#/home`))
  await page.waitForFunction(() => window.appRouter.hasRoute('examples'))
  for (const round of (process.env.ROUND ?? '/home/task/study /task/todo /home/task/todo').split(',')) {
  const rounds = round.split(' ')
  const all: unknown[] = []
  for (let n = 0; n < 6; n++) {
    for (const to of rounds) {
      await page.evaluate(goTo, to)
      await settle()
    }
    all.push((await measure(page, tools)).join(' '))
  }
  console.log('==guards', await page.evaluate(() => window.appRouter.getRoutes().filter((r) => (r as never as { leaveGuards: Set<unknown> }).leaveGuards.size > 0).map((r) => `${r.path} ${(r as never as { leaveGuards: Set<unknown> }).leaveGuards.size}`).join(', ')))
  console.log(`==${round}: ${all.join(' | ')}`)
  }
  if (process.env.HEAP) {
    const out = createWriteStream(process.env.HEAP)
    tools.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => out.write(chunk))
    await tools.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false })
    await new Promise<void>((done) => out.end(done))
  }
})
