import { expect, test } from '~/local/walk/walk'

const FOREIGN = 'https://foreign.example/sign-in'

test("a stranger's link opens no other site by itself, neither at once nor after signing in", async ({ open }) => {
  for (const as of ['linxia', undefined]) {
    const page = await open(`/jumpOut/${encodeURIComponent(FOREIGN)}`, { as })
    const question = page.getByRole('dialog').filter({ hasText: 'foreign.example' })
    await question.waitFor()
    expect(page.context().pages()).toHaveLength(1)
    const opened = page.context().waitForEvent('page')
    await question.getByRole('button', { name: '打开网站' }).tap()
    await opened
  }

  const landing = await open(`/login?redirect=${encodeURIComponent(`/jumpOut/${encodeURIComponent(FOREIGN)}`)}`, {
    as: 'linxia',
  })
  await landing.waitForURL(/#\/home/)
  expect(await landing.getByText('foreign.example').count()).toBe(0)
})

test('another window of the browser speaks through none of the dialogs', async ({ open }) => {
  const page = await open('/home', { as: 'linxia' })
  await page.getByRole('navigation').last().waitFor()
  const [stranger] = await Promise.all([
    page.context().waitForEvent('page'),
    page.evaluate(() => void window.open('about:blank')),
  ])
  await stranger.evaluate(() => void (window.opener as Window).postMessage({ payUrl: 'from outside' }, '*'))
  await page.evaluate(() => {
    const frame = document.body.appendChild(document.createElement('iframe'))
    frame.srcdoc = "<script>parent.postMessage({ payUrl: 'from a frame' }, '*')</" + 'script>'
  })
  await page.getByText('from a frame').waitFor()
  expect(await page.getByText('from outside').count()).toBe(0)
})
