// npm run bench: how the production build feels on a cheap phone on the train, next to a bare page (the framework and
// one button) measured in the same run, so that the figures hold on any machine. Other work on the machine blurs them.
import { mkdirSync, mkdtempSync, rmSync } from 'node:fs'
import { join } from 'node:path'
import { root } from '../files.mjs'
import { median, memoryOf, openingOf, scrollingOf } from './bench/measure.mjs'
import { findChromium, installChromium, installModules, run } from './machine.mjs'

/**
 * Unset, 0 or not a number: 5 runs.
 */
const RUNS = Number(process.env.RUNS) || 5
const VISITS = 50

/** What members open first: address, main control (one that the not-found page lacks), and who opens it. */
const PAGES = [
  { name: 'sign-in', path: '/login', control: 'form [type=submit]' },
  { name: 'ranking', path: '/rank', control: '[role=tab]', as: 'member' },
  { name: 'home', path: '/home', control: 'footer a, footer button, [role=tab]', as: 'member' },
  { name: 'course', path: '/study/course/detail/:course', control: 'video, [role=tab]', as: 'member' },
]
const LONG_LIST = { name: 'list of 1,000 rows, scrolled', path: '/dev/components/VirtualRows', row: '.demo li' }
const VISITED = {
  name: `ranking, left and opened ${VISITS} times`,
  path: '/rank',
  control: '[role=tab]',
  as: 'member',
  from: '/nowhere',
}

/**
 * Both may run at once: installChromium may ask for the modules too, but gets the same promise, so
 * npm runs once.
 */
const [browserMissing] = await Promise.all([installChromium(), installModules()])
if (browserMissing) throw new Error(browserMissing)
mkdirSync(join(root, '.cache'), { recursive: true })
/**
 * If a run is killed before it can clean up, the check command removes folders whose names begin
 * with "test-" after an hour.
 */
const own = mkdtempSync(join(root, '.cache/test-bench-'))
process.on('exit', () => rmSync(own, { recursive: true, force: true }))
// A signal alone would end the process without the exit event, and the folder would stay.
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(130))

async function build(name, folder, ...args) {
  const { code, output } = await run(
    process.execPath,
    [
      join(root, 'node_modules/vite/bin/vite.js'),
      'build',
      ...args,
      '--outDir',
      join(own, name),
      '--emptyOutDir',
      '--logLevel',
      'warn',
    ],
    { cwd: join(root, folder), env: { ...process.env, NODE_ENV: 'production' } },
  )
  // run never rejects, it resolves with the exit code; without this line a failed build would go
  // on to be measured.
  if (code) throw new Error(output)
}
console.log('building …')
await build('app', '.')
await build('bare', 'tools/commands/bench/bare')
// Holds the components' own pages as well, which members don't get.
await build('workshop', '.', '--mode', 'workshop')

/**
 * Imported only here, as a fresh machine has these packages only after installModules; at the top
 * of the file they would fail before it ran.
 */
const { chromium } = await import('playwright-core')
const { runnerImport } = await import('vite')
const { startSite } = await import('../../local/site/start.mjs')
const {
  module: { addressOf, takePhone },
} = await runnerImport('/local/walk/visit.ts', { root })
const serve = (name) => startSite({ app: 'dist', outDir: join(own, name) })
const [app, bare, workshop] = [await serve('app'), await serve('bare'), await serve('workshop')]
const browser = await chromium.launch({ executablePath: findChromium() })

async function onPhone(site, as, use) {
  const phone = await takePhone(browser, site, { as })
  try {
    return await use(phone)
  } finally {
    await phone.close()
  }
}
const ratio = (value, to) => `${(value / to).toFixed(2)} ×`
const print = (name, ...columns) =>
  console.log(name.padEnd(42), ...columns.map((column) => String(column).padStart(12)))

/** Also packs the files, as a server has them ready. */
const isThere = ({ path, control, as }) =>
  onPhone(app, as, async (phone) => {
    const page = await phone.newPage()
    await page.goto(addressOf(app, path))
    // A member's page that ended up at the sign-in counts as not there, even if something on it
    // matched; so does a control that doesn't show within ten seconds.
    return page
      .locator(control)
      .first()
      .waitFor({ timeout: 10_000 })
      .then(
        () => !page.url().endsWith('/login') || path === '/login',
        () => false,
      )
  })
/**
 * Stays first in the list: the ratios below divide by its values.
 */
const opened = [{ name: 'bare page', site: bare, path: '', control: 'button', runs: [] }]
for (const { path, ...page } of PAGES) {
  const found = { ...page, path: path.replace(':course', app.company.courses.safety.id), site: app }
  opened.push({ ...found, runs: (await isThere(found)) ? [] : undefined })
}
// Each round opens every page once, so that a slow spell of the machine spreads over all of them
// instead of spoiling one. Where runs is undefined, ?. skips the arguments too, and no phone is
// taken.
for (let n = 0; n < RUNS; n++) {
  for (const { site, path, control, as, runs } of opened)
    runs?.push(await onPhone(site, as, (phone) => openingOf(phone, addressOf(site, path), control)))
}
const [start] = opened
/**
 * Time and size each get their own median, so the two may come from different runs. Of an even
 * number it is the upper middle one: 300, 320, 350 and 900 give 350.
 */
const value = ({ runs }, field) => median(runs.map((run) => run[field]))
print('until the main control can be tapped', 'time', '', 'loaded', '')
for (const page of opened) {
  if (!page.runs) print(page.name, 'not there yet')
  else
    print(
      page.name,
      ...[
        ['time', 'ms'],
        ['size', 'kB'],
      ].flatMap(([field, unit]) => [
        `${value(page, field).toFixed(0)} ${unit}`,
        ratio(value(page, field), value(start, field)),
      ]),
    )
}

async function scroll(site, path, row) {
  return onPhone(site, undefined, async (phone) => {
    const page = await phone.newPage()
    await page.goto(addressOf(site, path))
    // The bare page has no rows and would not scroll, so its body is stretched: four gestures of
    // 6,000 pixels need 24,000, well within 100,000.
    if (row) await page.locator(row).first().waitFor()
    else await page.evaluate(() => (document.body.style.minHeight = '100000px'))
    return scrollingOf(page)
  })
}
const frames = await scroll(workshop, LONG_LIST.path, LONG_LIST.row)
print(LONG_LIST.name, `${frames.toFixed(0)} ms`, ratio(frames, await scroll(bare, '')), 'a slow frame')

const bareMemory = await onPhone(bare, undefined, async (phone) => {
  const page = await phone.newPage()
  await page.goto(bare.url)
  return memoryOf(page)
})
await onPhone(app, VISITED.as, async (phone) => {
  const page = await phone.newPage()
  await page.goto(addressOf(app, VISITED.from))
  await page.waitForFunction(() => window.mrlVue?.initLoading)
  // Changing the hash keeps the same document, so whatever a visit fails to release adds up until
  // memoryOf counts it.
  const visit = async (times) => {
    for (let n = 0; n < times; n++) {
      await page.evaluate((path) => (location.hash = path), VISITED.path)
      await page.locator(VISITED.control).first().waitFor()
      await page.goBack()
      // Without this wait the next round could find the control of the page just left and count it
      // as opened.
      await page.locator(VISITED.control).first().waitFor({ state: 'detached' })
    }
    return memoryOf(page)
  }
  // The first ten visits load code and fill caches, which happens once; only what the 50 after
  // them add is printed. Growth of 500 kB beside a bare page of 2,000 kB shows as 0.25 ×.
  const before = await visit(10)
  const after = await visit(VISITS)
  print(
    VISITED.name,
    `${(after.size - before.size).toFixed(0)} kB`,
    ratio(after.size - before.size, bareMemory.size),
    `${after.nodes - before.nodes} nodes`,
    'stay',
  )
})
// The browser and the three sites are still open and could keep the process alive; exiting also
// sets off the removal of the builds.
process.exit()
