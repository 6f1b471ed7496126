import { expect, test } from '~/local/walk/walk'

test('the cookie of a sign-on page signs in, in place of whoever was here before', async ({ open, site }) => {
  const page = await open('/rank', { as: 'linxia' })
  const token = `Bearer__${site.signIn('zhouheng').access_token}`
  await page.evaluate((form) => { document.cookie = `authorization=${form}; path=/; max-age=600` }, token)
  await page.reload()
  const kept = () => page.evaluate(() => ({ ...localStorage }) as Record<string, string>)
  await expect.poll(async () => (await kept()).localStorage_cache_user_data ?? '').toContain('zhouheng')
  expect((await kept()).save_cookie).toBe(`authorization=${token}`)
  const cookies = (await page.context().cookies()).filter(({ name }) => name === 'authorization')
  expect(cookies.map(({ value, expires }) => [value, expires > 0])).toEqual([[token, true]])
})
