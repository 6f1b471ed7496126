/*
 * Follows scanned codes through the running app, from the link over the sign-in to what the code
 * is for. Links are opened afresh or put into the hash of a page that already runs, since both
 * happen to members. The log of the local site shows how often a check-in was really sent, which
 * the page alone wouldn't tell.
 */
import { samplePassword } from '~/local/site/people'
import { makeId } from '~/local/site/types'
import { expect, test, type Page } from '~/local/walk/walk'

/**
 * The button is tapped only once it is enabled, which needs the name, the password and the
 * agreement.
 */
async function signIn(page: Page): Promise<void> {
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]:enabled').tap()
}

test('a class’s code checks in whoever scans it, once: a guest after signing in, somebody from another company after changing', async ({
  open,
  site,
}) => {
  const { foreman } = site.company.classes
  const link = (organization: string) => `/qrScan?businessId=${foreman.id}&businessType=9&organization=${organization}`
  // Counted anew on each call, over everybody who has used the site in this test: one after the
  // guest, two after the member.
  const checkIns = () => site.log.filter(({ path }) => path.includes('sign/report')).length
  // A link that names nothing leaves its error message on the page.
  const guest = await open('/qrScan')
  await guest.getByText('参数错误').waitFor()
  // The next link comes while that still stands there.
  await guest.evaluate((hash) => {
    // A new hash doesn't reload the page, so the running app has to notice the link by itself.
    location.hash = hash
  }, link(site.company.organizations[0].id))
  await signIn(guest)
  await guest.getByRole('dialog').getByText(/报到/).waitFor()
  expect(checkIns()).toBe(1)

  // The member is signed in, but the link names another organization: a dialog asks before
  // anything is checked in.
  const member = await open(link('77'), { as: 'member' })
  await member.getByRole('dialog').waitFor()
  // Whoever goes back instead stays signed in.
  await member.goBack()
  await member.locator('.home-header').waitFor()
  await member.evaluate((hash) => {
    location.hash = hash
  }, link('77'))
  // Agreeing to the change leads to the sign-in form, and the link must survive that way.
  await member.getByRole('dialog').getByRole('button').tap()
  await signIn(member)
  await member.getByRole('dialog').getByText(/报到/).waitFor()
  // One more than before, so neither the first dialog nor going back has sent a check-in.
  expect(checkIns()).toBe(2)
})

test('a guest with a link to a knowledge file signs in and sees it; one to a lottery brings its draw', async ({
  open,
  site,
}) => {
  const { manual } = site.company.knowledge
  const link = (query: string) => `/qrScan?${query}&organization=${site.company.organizations[0].id}`
  const page = await open(link(`businessId=${manual.id}&businessType=11`))
  await signIn(page)
  await page.waitForURL(new RegExp(`/knowledge/detail/${manual.id}`))
  await page.getByText(manual.name).first().waitFor()

  // The guest is signed in by now, so this link needs no form: the home opens and shows the result
  // of the draw.
  await page.evaluate(
    (hash) => {
      location.hash = hash
    },
    link(`businessId=${makeId('lottery', 0)}&businessType=10`),
  )
  await page.getByText('领取成功').waitFor()
})
