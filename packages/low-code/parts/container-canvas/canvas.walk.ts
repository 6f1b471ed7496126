import { expect, screenshot, test } from '~/local/walk/walk'
import { makeRecords } from '../../site/recordBook'

test('supervisors find blocks, a form and a list side by side on "me"; others load nothing of it', async ({
  open,
  site,
}) => {
  const page = await open('/home/profile', { as: 'director' })
  const tab = (name: string) => page.getByRole('tab', { name, exact: true })
  await tab('车间').tap()
  await page.getByText('共2000条').waitFor()
  await screenshot(page, 'canvas-me')

  const plain = await open('/', { as: 'linxia' })
  const code: string[] = []
  plain.on('request', (request) => code.push(request.url()))
  await plain.evaluate(() => void (location.hash = '/home/profile'))
  await plain.getByText('退出登录').waitFor()
  expect(code.filter((url) => /low-code|CanvasCentre/.test(url))).toEqual([])
})
