/*
 * Visits the pages of a family round after round in one browser page and measures what stays in
 * memory. Each round ends at /app-data-error, so the figures are taken on the same page and can be
 * compared. They are only printed; nothing is asserted. The environment variables FAM, PATHS,
 * ROUNDS and HEAP narrow or extend a run.
 */
import type { CDPSession, Page } from 'playwright-core'
import { createWriteStream } from 'node:fs'
import { families, findAddresses, goTo, prepare, watchRequests } from '@/bridge/everyPage/everyPage'
import { takePhone, whenStarted } from '~/local/walk/visit'
import { test } from '~/local/walk/walk'

/**
 * Needs Performance.enable on the session beforehand. The console is cleared first, since logged
 * objects stay reachable through it. The heap is given in millions of bytes: 12,345,678 become 123
 * and then 12.3.
 */
async function measure(page: Page, tools: CDPSession) {
  await tools.send('Runtime.enable')
  await tools.send('Runtime.discardConsoleEntries')
  await page.evaluate(() => { console.clear(); performance.clearResourceTimings() })
  await tools.send('HeapProfiler.collectGarbage')
  await tools.send('HeapProfiler.collectGarbage')
  const { metrics } = await tools.send('Performance.getMetrics')
  const of = (name: string) => metrics.find((one) => one.name === name)!.value
  return [of('Nodes'), of('JSEventListeners'), Math.round(of('JSHeapUsedSize') / 1e5) / 10, await page.evaluate(() => (window as never as { timers: Map<number, string> }).timers.size)]
}
/**
 * Runs in the page before its own scripts, so it can use nothing from this module. An interval
 * stays in the map, with the start of its stack, until clearInterval takes it out.
 */
function countTimers() {
  const timers = new Map<number, string>()
  Object.assign(window, { timers })
  const { setInterval: set, clearInterval: clear } = window
  window.setInterval = ((...args: Parameters<typeof set>) => { const id = set(...args) as never as number; timers.set(id, new Error().stack!.slice(0, 400)); return id }) as never
  window.clearInterval = ((id: number) => { timers.delete(id); clear(id) }) as never
}
const only = process.env.FAM?.split(',')
test.concurrent.for(families.filter((f) => !only || only.includes(f)))('rounds %s', { timeout: 300_000, retry: 0 }, async (family, { browser, site }) => {
  const phone = await takePhone(browser, site, { as: 'member' })
  await phone.addInitScript(prepare, {} as never)
  await phone.addInitScript(countTimers)
  const page = await phone.newPage()
  const settle = watchRequests(page)
  const tools = await phone.newCDPSession(page)
  await tools.send('Performance.enable')
  let starts = 0
  const start = async () => {
    starts++
    await whenStarted(page, () => page.goto(`${site.url}/#/login`))
    await page.waitForFunction(() => window.appRouter.hasRoute('examples'))
  }
  await start()
  const paths = process.env.PATHS?.split(' ') ?? await findAddresses(page, family)
  const all: string[] = []
  const out: string[] = []
  for (let n = 0; n < Number(process.env.ROUNDS ?? 4); n++) {
    for (const to of paths.filter((p) => !out.includes(p))) {
      await page.evaluate(goTo, to).catch(() => undefined)
      await settle()
      // An address that leads out of the app is skipped in later rounds. The new start begins its
      // counts afresh, so the number of starts is printed with the figures.
      if (!page.url().startsWith(`${site.url}/#`)) { out.push(to); await start() }
    }
    await page.evaluate(goTo, '/app-data-error').catch(() => undefined)
    await settle()
    all.push((await measure(page, tools)).join(' '))
  }
  console.log(`==${family} ${paths.length} (${starts}): ${all.join(' | ')}`)
  if (process.env.HEAP) {
    const out = createWriteStream(process.env.HEAP)
    tools.on('HeapProfiler.addHeapSnapshotChunk', ({ chunk }) => out.write(chunk))
    await tools.send('HeapProfiler.takeHeapSnapshot', { reportProgress: false })
    await new Promise<void>((done) => out.end(done))
  }
  await phone.close()
})
