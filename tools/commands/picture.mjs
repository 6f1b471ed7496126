// npm run picture: README.jpg, four screens of the app side by side, as the sample company has them today.
import { join } from 'node:path'
import { ownPackages } from '../build/packages.mjs'
import { root } from '../files.mjs'
import { findChromium, installChromium, installModules } from './machine.mjs'

const WIDTH = 375
/** What is tapped before the picture is taken. */
const screens = ({ courses, exams }) => [
  { path: '/home' },
  { path: `/study/course/detail/${courses.safety.id}` },
  { path: `/activity/basic/exam/${exams.safety.id}`, taps: ['Begin'] },
  { path: '/aigc', taps: ['torque wrench'] },
]

/**
 * Must finish before the imports below: playwright-core and vite can only be loaded once the
 * modules are installed, and static imports would be resolved before this line runs.
 */
const [missing] = await Promise.all([installChromium(), installModules()])
if (missing) throw new Error(missing)
const { chromium } = await import('playwright-core')
const { runnerImport } = await import('vite')
const { startSite } = await import('../../local/site/start.mjs')
const { module: visit } = await runnerImport('/local/walk/visit.ts', { root })
const site = await startSite({ app: 'vite', cacheDir: await ownPackages() })
const browser = await chromium.launch({ executablePath: findChromium() })

const pictures = []
// One after the other, so the pictures stand from left to right in the order of the list; each
// screen gets a phone of its own, closed once its picture is taken.
for (const { path, taps = [] } of screens(site.company)) {
  const phone = await visit.takePhone(browser, site, { as: 'member', lang: 'en' })
  const page = await phone.newPage()
  await page.goto(visit.addressOf(site, path))
  // Taps happen in the order given, each on the first button whose name contains the text.
  for (const name of taps) await page.getByRole('button', { name }).first().tap()
  await page.waitForLoadState('networkidle')
  // Pictures are drawn, answers written out.
  await page.waitForTimeout(5000)
  pictures.push((await page.screenshot()).toString('base64'))
  await phone.close()
}
/**
 * Four pictures, three gaps and a margin at either end: 4 × (375 + 16) + 16 = 1580 pixels. The 4
 * is written out, so a longer list of screens needs it changed too.
 */
const page = await browser.newPage({ viewport: { width: 4 * (WIDTH + 16) + 16, height: 844 } })
await page.setContent(
  `<body style="display:flex;gap:16px;margin:16px;background:#fff">${pictures
    .map(
      (data) =>
        `<img src="data:image/png;base64,${data}" width="${WIDTH}" style="border:1px solid #d5dde3;border-radius:16px">`,
    )
    .join('')}`,
)
await page.screenshot({ path: join(root, 'README.jpg'), type: 'jpeg', quality: 70 })
await browser.close()
await site.close()
process.exit()
