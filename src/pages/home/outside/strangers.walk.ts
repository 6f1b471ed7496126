import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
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

test('a page that a link frames redirects to no service in the name of the member', async ({
  open,
  site,
  onTestFinished,
}) => {
  const service = 'api/v1/human/task/study-reminder'
  const stranger = createServer((_, response) => response.writeHead(302, { location: `${site.url}/${service}` }).end())
  await new Promise<void>((done) => stranger.listen(0, '127.0.0.1', done))
  onTestFinished(() => void stranger.close())
  const address = encodeURIComponent(`http://127.0.0.1:${(stranger.address() as AddressInfo).port}/`)
  const asked = () => site.log.filter(({ path }) => path === service)
  const page = await open('/home', { as: 'linxia' })
  for (const [at, path] of ['/sysJumpOut?address=', '/home/discovery?address=', '/study/course/url?url='].entries()) {
    await page.evaluate((hash) => void (location.hash = hash), path + address)
    await expect.poll(() => asked().length).toBe(at + 1)
  }
  expect(asked().map(({ memberId }) => memberId)).toEqual([undefined, undefined, undefined])
})
