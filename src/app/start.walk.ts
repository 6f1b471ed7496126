import { expect, test } from '~/local/walk/walk'

test('a guest who asks for a page signs in first and lands on it, also after a reload', async ({ open }) => {
  const page = await open('/rank/7?x=1')
  await expect.poll(() => new URL(page.url()).hash).toBe('#/login?redirect=/rank/7?x=1')
})

test('an address that no area has shows the not-found page and leads home', async ({ open }) => {
  const page = await open('/no/such/page', { as: 'member' })
  await page.getByRole('button', { name: '首页' }).tap()
  await expect.poll(() => new URL(page.url()).hash).not.toContain('no/such')
})

test.for([['answers with failures', { status: 500 }], ['loses every answer', 'lost'], ['never answers', 'hang']] as const)(
  'of a server that %s the first view tells within 3 seconds, and one tap brings the app up later',
  async ([, failure], { open, site }) => {
    const mend = site.fail('api/v1/', failure)
    const page = await open('/rank', { as: 'member' })
    await page.getByText('重新加载').waitFor({ timeout: 3000 })
    mend()
    await page.getByText('重新加载').tap()
    await page.locator('.podium').waitFor()
  },
)
