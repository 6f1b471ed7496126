import { expect, test } from '~/local/walk/walk'

test('the cookie of a sign-on page signs in, in place of whoever was here before', async ({ open, site }) => {
  const page = await open('/rank', { as: 'linxia' })
  const token = `Bearer__${site.signIn('zhouheng').access_token}`
  await page.evaluate((form) => { document.cookie = `authorization=${form}; path=/; max-age=600` }, token)
  await page.reload()
  await page.waitForFunction(() => String(localStorage.localStorage_cache_user_data).includes('zhouheng'))
  expect(await page.evaluate(() => localStorage.save_cookie as string)).toBe(`authorization=${token}`)
  const cookies = (await page.context().cookies()).filter(({ name }) => name === 'authorization')
  expect(cookies.map(({ value, expires }) => [value, expires > 0])).toEqual([[token, true]])
})
