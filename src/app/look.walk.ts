import { screenshot, test } from '~/local/walk/walk'
test('director', { retry: 0 }, async ({ open }) => {
  for (const wait of [0, 100, 300, 700, 1500]) {
  const p = await open('/home', { as: 'director' })
  p.on('console', (m) => console.log(m.type(), m.text()))
  await p.waitForTimeout(wait)
  await p.evaluate(() => void (location.hash = '/home'))
  await p.waitForTimeout(1800)
  console.log(wait, p.url(), (await p.locator('body').innerText()).slice(0, 100).replace(/\s+/g, ' '))
  }
})
test('lecturer', { retry: 0 }, async ({ open }) => {
  const p = await open('/task/todo', { as: 'lecturer' })
  p.on('request', (m) => m.url().includes('api') && console.log(m.url(), p.url().split('#')[1]))
  await p.getByText('读懂一张装配图').first().tap()
  await p.waitForTimeout(1500)
})
