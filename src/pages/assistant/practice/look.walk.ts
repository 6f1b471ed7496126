/*
 * Opens pages as one colleague and keeps pictures of them: a ranking on a narrow Android screen,
 * the card shared from a practice record, and the radar chart's demo. Nothing is asserted, so it
 * fails only when a step does.
 */
import { screenshot, test } from '~/local/walk/walk'
import { makePracticeBook } from './site/practiceBook'

test('look', async ({ open, site }) => {
  const { tasks } = site.state('practice', makePracticeBook)
  const colleague = site.company.members[1]!
  const en = await open(`/aigc/task/rank/${tasks[2]!.id}`, {
    as: colleague.name,
    phone: 'android',
    lang: 'en',
    width: 320,
  })
  await en.waitForTimeout(1500)
  await screenshot(en, 'l-rank-en')
  const page = await open(`/aigc/practice/record?type=2`, { as: colleague.name, lang: 'en' })
  await page.locator('.record').first().tap()
  await page.getByRole('button', { name: 'Share' }).tap()
  await page.waitForTimeout(600)
  // The wait begins before the tap, or a quick download would be missed.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: 'Save as a picture' }).tap(),
  ])
  await download.saveAs('/tmp/walks/l-card.png')
  const demo = await open('/dev/components/RadarChart', { as: colleague.name })
  await demo.waitForTimeout(1500)
  await screenshot(demo, 'l-radar')
})
