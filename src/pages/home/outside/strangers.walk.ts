/*
 * Follows links, window messages, frames and posts that come from strangers, and checks that none
 * opens a foreign site unasked or calls a service for the member. The evidence is site.log,
 * filtered by the path of a service. An empty log means little by itself, so the tests first wait
 * for a sign that the page has dealt with the input. Two tests start a server of their own as the
 * foreign origin and close it when they finish.
 */
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { makePostBook } from '@/pages/ask/site/postBook'
import { makeStudyBook } from '@/pages/study/shared/site/studyBook'
import { expect, test } from '~/local/walk/walk'

const FOREIGN = 'https://foreign.example/sign-in'

test("a stranger's link opens no other site by itself, neither at once nor after signing in", async ({ open }) => {
  // Once as a signed-in member and once as a guest.
  for (const as of ['linxia', undefined]) {
    const page = await open(`/jumpOut/${encodeURIComponent(FOREIGN)}`, { as })
    const question = page.getByRole('dialog').filter({ hasText: 'foreign.example' })
    await question.waitFor()
    // The question is on the screen and still no second window exists.
    expect(page.context().pages()).toHaveLength(1)
    // The wait has to begin before the tap, or the new window could open unnoticed.
    const opened = page.context().waitForEvent('page')
    await question.getByRole('button', { name: '打开网站' }).tap()
    await opened
  }

  // The foreign address is encoded twice: once as a part of the jumpOut path, once more with that
  // path as the value of redirect.
  const landing = await open(`/login?redirect=${encodeURIComponent(`/jumpOut/${encodeURIComponent(FOREIGN)}`)}`, {
    as: 'linxia',
  })
  // After signing in the member lands on the home, not on the question about the foreign site.
  await landing.waitForURL(/#\/home/)
  expect(await landing.getByText('foreign.example').count()).toBe(0)
})

test('a link names no service as a sound, an activity or a picture, and leads to no other site unasked', async ({
  open,
  site,
}) => {
  const service = 'api/v1/human/task/study-reminder'
  // A complete call with its query, so that merely loading it as a sound or picture would reach
  // the service.
  const url = `${site.url}/${service}?businessId=1&content=x&requestId=1`
  const link = (path: string, name: string, value: unknown) =>
    `${path}?${name}=${encodeURIComponent(JSON.stringify(value))}`
  const { id: courseId, courseChapters } = site.state('study', makeStudyBook).courses[0]!
  const { id } = courseChapters[0]!.courseChapterSections[0]!
  const page = await open(link('/study/audio-pdf', 'options', { courseId, id, url }), { as: 'linxia' })
  await page.getByText('加载失败').waitFor()

  const activity = { id: '1', name: '安全月', resourceTypeText: 'mrl.113378', resourceType: 2, subjectType: 3, url }
  await page.goto(`${site.url}/#${link('/recommend-list', 'recommendList', [activity])}`)
  const opened = page.context().waitForEvent('page')
  await page.getByRole('button', { name: '考试 安全月' }).tap()
  await opened
  // The tap did open a window, yet neither that nor the audio page before it asked the service.
  expect(site.log.filter(({ path }) => path === service)).toEqual([])

  // To some servers "%2f" is a slash.
  const errUrl = encodeURIComponent(`engine/..%2f..%2f..%2f${service}`)
  // Encoding turns "%2f" into "%252f", so decoding the query once gives "%2f" back and not a
  // slash.
  await page.goto(`${site.url}/#/app-data-error?errUrl=${errUrl}`)
  await page.getByRole('button', { name: '重新加载' }).waitFor()
  expect(await page.locator(`img[src*="${service}"]`).count()).toBe(0)

  // Retrying a path from the link may lead to the foreign address only by way of the same
  // question.
  await page.goto(`${site.url}/#${link('/flowLimitRetry', 'to', { path: `/jumpOut/${encodeURIComponent(FOREIGN)}` })}`)
  await page.getByRole('button', { name: '重试' }).tap()
  await page.getByRole('dialog').filter({ hasText: 'foreign.example' }).waitFor()
})

test('another window of the browser speaks through none of the dialogs', async ({ open }) => {
  const page = await open('/home', { as: 'linxia' })
  // Posts a message from a frame inside the page, which is expected to raise a dialog, and
  // confirms that dialog so the next can come. The text is placed in a quoted script string and so
  // must not contain a single quote.
  const hear = async (text: string) => {
    await page.evaluate((payUrl) => {
      const frame = document.body.appendChild(document.createElement('iframe'))
      frame.srcdoc = `<script>parent.postMessage({ payUrl: '${payUrl}' }, '*')</` + 'script>'
    }, text)
    await page.getByRole('dialog').filter({ hasText: text }).getByRole('button', { name: '确定' }).tap()
  }
  // The home listens once it has the company's own footer.
  await page.locator('footer').getByRole('button', { name: '排行' }).waitFor()
  await hear('from a frame')
  const [stranger] = await Promise.all([
    page.context().waitForEvent('page'),
    page.evaluate(() => void window.open('about:blank')),
  ])
  // This message comes from a separate window instead of a frame. That it was ignored shows only
  // in the next step, where the frame's dialog can still be reached.
  await stranger.evaluate(() => void (window.opener as Window).postMessage({ payUrl: 'from outside' }, '*'))
  // Dialogs come one after the other: the stranger's would stand before this one.
  await hear('from another frame')
})

test('a page that a link frames redirects to no service in the name of the member', async ({
  open,
  site,
  onTestFinished,
}) => {
  const service = 'api/v1/human/task/study-reminder'
  // Answers every request with a redirect to the service, as a framed foreign page could.
  const stranger = createServer((_, response) => response.writeHead(302, { location: `${site.url}/${service}` }).end())
  // Port 0 lets the system choose a free port, which is read back from address() below.
  await new Promise<void>((done) => stranger.listen(0, '127.0.0.1', done))
  onTestFinished(() => void stranger.close())
  const address = encodeURIComponent(`http://127.0.0.1:${(stranger.address() as AddressInfo).port}/`)
  const asked = () => site.log.filter(({ path }) => path === service)
  const page = await open('/home', { as: 'linxia' })
  for (const [at, path] of ['/sysJumpOut?address=', '/home/discovery?address=', '/study/course/url?url='].entries()) {
    await page.evaluate((hash) => void (location.hash = hash), path + address)
    // The count rises by one for each path: 1, 2, 3. Waiting for it also keeps the next hash from
    // replacing a frame before it was redirected.
    await expect.poll(() => asked().length).toBe(at + 1)
  }
  // The redirects do reach the service, but each without a cookie and so without the member's
  // session.
  expect(asked().map(({ headers }) => headers.cookie)).toEqual([undefined, undefined, undefined])
})

test("neither a colleague's video nor their e-book asks a service", async ({ open, site, onTestFinished }) => {
  const service = 'api/v1/human/task/other-reminder'
  const asked: string[] = []
  const stranger = createServer(({ url }, response) => {
    asked.push(url!)
    // A playlist whose only segment is the address of the service; a player that followed it would
    // ask the service.
    const piece = `#EXTM3U\n#EXT-X-TARGETDURATION:9\n#EXTINF:9,\n${site.url}/${service}\n#EXT-X-ENDLIST\n`
    // Without this header the browser wouldn't let a script of the app read the playlist from
    // another origin.
    response.writeHead(200, { 'access-control-allow-origin': '*' }).end(piece)
  })
  await new Promise<void>((done) => stranger.listen(0, '127.0.0.1', done))
  onTestFinished(() => void stranger.close())
  const post = site.state('community', makePostBook).posts.find(({ type }) => type === 1)!
  const videoPath = `http://127.0.0.1:${(stranger.address() as AddressInfo).port}/a.m3u8`
  Object.assign(post, { videoPath, videoId: undefined })
  const page = await open(`/qDetails/${post.id}/1`, { as: 'linxia' })
  await page.locator('button.video').tap()
  await page.getByRole('button', { name: '重新加载' }).waitFor()
  // Proves that the playlist was fetched, without which the empty log below would say nothing.
  expect(asked).toContain('/a.m3u8')
  expect(site.log.filter(({ path }) => path === service)).toEqual([])

  await page.goto(`${site.url}/#/preview/study/CoursePDF/${site.company.files.book.id}/a?cName=c-epub`)
  const part = page.frameLocator('#epub-wp iframe').locator('head')
  // It stands before all that the book itself brings.
  expect(await part.evaluate((head) => head.firstElementChild?.getAttribute('http-equiv'))).toBe(
    'Content-Security-Policy',
  )
  // Puts in the links that a book could bring, with the policy already in place.
  await part.evaluate((head, href) => {
    for (const rel of ['preload', 'prefetch'])
      head.append(Object.assign(document.createElement('link'), { rel, as: 'fetch', href }))
  }, `${site.url}/${service}`)
  // A request that must not happen gives no event to wait for, so it gets half a second to show
  // up.
  await page.waitForTimeout(500)
  expect(site.log.filter(({ path }) => path === service)).toEqual([])
})
