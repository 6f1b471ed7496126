/*
 * Drives the simulated phone in a browser, through window.phone and through the container object
 * that the bridge uses. One test breaks off a download and continues it after a reload, one cuts
 * the network and looks at what still arrives, and one follows the event codes of the native
 * player. The steps within a test build on each other, so their order matters.
 */
import { expect, test, type Page, type Site } from '~/local/walk/walk'
import type { Kind } from './device'

/** The phone alone: whatever the app does is of no matter here. */
const phoneOf = (site: Site, kind: Kind) => `${site.url}/?phone=${kind}#/examples`

/** Asks the container as the bridge does; gives the answers that came. */
const begin = (page: Page, source: string, start: number, target: string) =>
  page.evaluate(
    async ([address, from, to]) => {
      const transfer = window.mrlContainer!.plugins!.transfers.create()
      const end = transfer.download(JSON.stringify({ source: address, startPos: from }), String(to), {
        headers: { Range: `bytes=${from}-` },
        trustAllHosts: false,
      })
      // Both outcomes come back as text, so a failed download doesn't reject the evaluate call and
      // the test can match its message.
      return end.then(
        (entry) => entry.path,
        (error: unknown) => String(error),
      )
    },
    [source, start, target] as const,
  )

test('a download that broke off goes on after a restart and gives the very file', async ({ open, site }) => {
  const page = await open(phoneOf(site, 'android'))
  const { path, size } = site.company.files.video
  const source = `${site.url}/files/${path}`
  const target = 'file:///storage/emulated/0/Android/data/app/files/download_files/1/a%20b.mp4'
  // Slowed to 200,000 bytes a second, so that the file is still on its way when the network goes.
  await page.evaluate(() => window.phone.speed(200_000))
  // Not awaited yet: the download has to run while the lines below watch it grow and then cut the
  // network.
  const broken = begin(page, source, 0, target)
  await expect
    .poll(() => page.evaluate(async () => (await window.phone.files.list())[0]?.size ?? 0), { timeout: 20_000 })
    .toBeGreaterThan(100_000)
  await page.evaluate(() => window.phone.network('none'))
  expect(await broken).toMatch(/error/i)

  await page.reload()
  // The chosen network outlives the reload, so it has to be switched back before the download can
  // go on.
  expect(await page.evaluate(() => [window.phone.network(), navigator.onLine])).toEqual(['none', false])
  await page.evaluate(() => window.phone.network('wifi'))
  const [file] = await page.evaluate(() => window.phone.files.list())
  expect(file!.size).toBeLessThan(size)
  expect(await begin(page, source, file!.size, target)).toContain('a b.mp4')
  // The second request must start at the number of bytes kept: with 120,000 on the phone, the log
  // holds "bytes=0-" and then "bytes=120000-".
  expect(site.log.filter((entry) => entry.path.endsWith(path)).map(({ range }) => range)).toEqual([
    'bytes=0-',
    `bytes=${file!.size}-`,
  ])
  const digests = await page.evaluate(
    async ([address, name]) => {
      const digest = async (blob: Blob) =>
        Array.from(new Uint8Array(await crypto.subtle.digest('SHA-256', await blob.arrayBuffer()))).join()
      return Promise.all([digest(await window.phone.files.read(name!)), digest(await (await fetch(address!)).blob())])
    },
    [source, file!.path],
  )
  expect(digests[0]).toBe(digests[1])
})

test('without a network neither data nor pictures arrive', async ({ open, site }) => {
  const page = await open(phoneOf(site, 'ios'))
  const picture = `${site.url}/files/${site.company.files.picture.path}`
  // Failures resolve to an empty text, since a promise left open would keep Promise.all waiting.
  // The random query gives the picture a new address each time, so a cached copy can't pass for a
  // network answer.
  const reach = () =>
    page.evaluate(
      (address) =>
        Promise.all([
          fetch('/api/v1/system/maintenance/current').then(
            () => 'data',
            () => '',
          ),
          new Promise((resolve) =>
            Object.assign(new Image(), {
              onload: () => resolve('picture'),
              onerror: () => resolve(''),
              src: `${address}?${Math.random()}`,
            }),
          ),
          fetch('/index.html').then(
            () => 'own files',
            () => '',
          ),
        ]),
      picture,
    )
  expect(await reach()).toEqual(['data', 'picture', 'own files'])
  await page.evaluate(() => window.phone.network('none'))
  expect(await reach()).toEqual(['', '', 'own files'])
  await page.evaluate(() => window.phone.network('mobile'))
  expect(await reach()).toEqual(['data', 'picture', 'own files'])
})

test('the native player tells what it plays', async ({ open, site }) => {
  const page = await open(phoneOf(site, 'android'))
  const codes = await page.evaluate(async (src) => {
    const events: { code: number; data?: string }[] = []
    const ask = (action: string, list: unknown[]) =>
      window.mrlContainer!.exec('VideoPlugin', action, list, (text) => events.push(JSON.parse(String(text))))
    const until = async (code: number) => {
      // Looks every 50 ms and has no limit of its own; if the code never comes, only the test's
      // timeout ends the loop.
      while (!events.some((event) => event.code === code)) await new Promise((done) => setTimeout(done, 50))
    }
    ask('startup', [JSON.stringify({ options: { sources: [{ src }] } })])
    await until(21)
    // The video is expected to last 200 seconds, so this leaves about two to play before the end.
    ask('seekTo', ['198'])
    await until(19)
    window.phone.press('settings')
    return events
  }, `${site.url}/files/${site.company.files.video.path}`)
  const order = codes.map(({ code }) => code)
  expect([...new Set(order)].filter((code) => [16, 20, 18, 22, 21, 19, 48].includes(code))).toEqual(
    expect.arrayContaining([16, 20, 18, 22, 21, 19, 48]),
  )
  expect(order.indexOf(16)).toBeLessThan(order.indexOf(18))
  expect(codes.find(({ code }) => code === 22)?.data).toMatch(/^200\.\d&\d/)
  // Every 21 must directly follow a 22: the order 22, 21, 22, 21 leaves nothing in the filter,
  // while 22, 21, 21 leaves one.
  expect(order.filter((code, n) => code === 21 && order[n - 1] !== 22)).toEqual([])
})
