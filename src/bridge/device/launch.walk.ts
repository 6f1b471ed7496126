/*
 * Starts the app by a link and by a notification, on Android and iOS, and expects the page of the
 * course that they name. The link's walk then goes elsewhere, sends the app to the background and
 * back, and expects the used link to stay shut.
 */
import { expect, test } from '~/local/walk/walk'
import type {} from '~/local/phone/phone'

test.for(['android', 'ios'] as const)(
  'a link that starts the app opens what it names, once (%s)',
  { timeout: 120_000 },
  async (phone, { open, site }) => {
    const page = await open('/home', { as: 'member', phone })
    const { id } = site.company.courses.safety
    await page.evaluate((course) => window.phone.startBy({ id: course, type: '1' }), id)
    await page.waitForURL(({ hash }) => hash.endsWith(`/study/course/detail/${id}`))
    // Away from the course, so that a second opening of the link would show in the address.
    await page.evaluate(() => {
      location.hash = '/rank'
    })
    await page.evaluate(() => window.phone.background())
    // The app takes its time to forget the link.
    await expect
      .poll(() =>
        page.evaluate((kind) => (kind === 'ios' ? window.phone.state.launch : String(window.shareStart)), phone),
      )
      .toBe(phone === 'ios' ? '' : 'false')
    await page.evaluate(() => window.phone.foreground())
    // Nothing signals that a second opening stays away, so it gets half a second to happen.
    await page.waitForTimeout(500)
    expect(new URL(page.url()).hash).toBe('#/rank')
  },
)

test.for(['android', 'ios'] as const)(
  'so does a notification, which comes before the app has loaded (%s)',
  { timeout: 120_000 },
  async (phone, { open, site }) => {
    const page = await open('/home', { as: 'member', phone })
    const { id } = site.company.courses.safety
    await page.evaluate(
      (course) => window.phone.notifyToStart({ extras: JSON.stringify({ businessType: 0, businessId: course }) }),
      id,
    )
    await page.waitForURL(({ hash }) => hash.endsWith(`/study/course/detail/${id}`))
  },
)
