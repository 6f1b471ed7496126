import { samplePassword } from '~/local/site/people'
import { expect, test, type Page, type Site } from '~/local/walk/walk'
import { ticketOf } from './site/signOn.site'

const hash = (page: Page) => new URL(page.url()).hash
const memberId = (site: Site, name: string) => site.company.members.find((member) => member.name === name)!.id
const who = (page: Page) =>
  page.evaluate(
    () =>
      (window as unknown as { mrlVue: { global: { currentUser?: { id: string } } } }).mrlVue?.global.currentUser?.id,
  )

const ticketFor = (account: string) => encodeURIComponent(ticketOf(`portal&${account}`))

test("a messenger's code opens the page that the member wanted, signed in", async ({ open, site }) => {
  const page = await open(`${site.url}/app/wechat/auth.html?code=code-linxia&state=${site.company.id},/rank`)
  await expect.poll(() => hash(page), { timeout: 30_000 }).toBe('#/rank')
  await expect.poll(() => who(page)).toBe(memberId(site, 'linxia'))
})

test("a portal's ticket signs its member in, also where somebody else was signed in before and the sign-in is kept", async ({
  open,
  site,
}) => {
  const page = await open(
    `${site.url}/app/wechat/common-auth.html?ticket=${ticketFor('linxia')}&companyId=${site.company.id}&loginCache=1`,
  )
  await expect.poll(() => who(page), { timeout: 30_000 }).toBe(memberId(site, 'linxia'))
  await page.goto(
    `${site.url}/app/wechat/common-auth.html?ticket=${ticketFor('tangyi')}&companyId=${site.company.id}&loginCache=1`,
  )
  await expect.poll(() => who(page), { timeout: 30_000 }).toBe(memberId(site, 'tangyi'))
})

test('no frame in the app signs its reader in as somebody else', async ({ open, site }) => {
  const page = await open('/rank', { as: 'linxia' })
  const address = `${site.url}/app/wechat/free-auth.html?ticket=${ticketFor('tangyi')}&companyId=${site.company.id}`
  const frame = page.waitForEvent('console', (line) => line.text().includes('no sign-on inside the app'))
  await page.evaluate(
    (src) => void document.body.append(Object.assign(document.createElement('iframe'), { src })),
    address,
  )
  await frame
  await page.reload()
  await expect.poll(() => who(page)).toBe(memberId(site, 'linxia'))
})

test("a refused code is explained and leads to the sign-in page, also where somebody else is signed in, and Back doesn't ask again", async ({
  open,
  site,
}) => {
  const page = await open('/rank', { as: 'linxia' })
  const told = new Promise<string>((resolve) =>
    page.once('dialog', (dialog) => {
      resolve(dialog.message())
      void dialog.accept()
    }),
  )
  await page.goto(`${site.url}/app/wechat/auth.html?code=nobody&state=${site.company.id},/rank`)
  expect(await told).toContain('账号不存在')
  await expect.poll(() => hash(page), { timeout: 30_000 }).toContain('#/login?loginPath=')
  expect(await who(page)).toBeUndefined()
  await page.goBack()
  expect(page.url()).not.toContain('auth.html')
})

test('who is refused by the messenger and signs in by password is checked in by the class’s code all the same', async ({
  open,
  site,
}) => {
  const page = await open('/login')
  page.on('dialog', (dialog) => void dialog.accept())
  const act = `/home?classId=${site.company.classes.foreman.id}&baodao=true&businessType=9`
  const state = `${site.company.id},${encodeURIComponent(encodeURIComponent(act))}`
  await page.goto(`${site.url}/app/wechat/auth.html?code=nobody&state=${state}`)
  await page.fill('[name=username]', 'linxia')
  await page.fill('[name=password]', samplePassword)
  await page.locator('.agreement label').tap()
  await page.locator('[type=submit]:enabled').tap()
  await page.getByRole('dialog').getByText(/报到/).waitFor()
})
