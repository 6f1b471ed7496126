// The build as a company puts it into service (see SERVICE.md): on a plain web server, beside a back-end that has nothing
// in common with the local site.
import { existsSync, readFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { extname, join } from 'node:path'
import { ticketOf } from '~/sign-on/site/signOn.site'
import { decipher } from '../site/sessions'
// `npm test` builds with it.
import edition from './edition.json'
import { expect, test } from './walk'

/**
 * Without a build the walk below is skipped, so `built!` further down is only reached with a
 * folder set.
 */
const built = process.env.APP_BUILT
const { key, ticketKey } = edition.mrlEdition

/** What a usual web server knows of the build's files; browsers run no script that comes as anything else. */
const TYPES: Record<string, string | undefined> = {
  '.html': 'text/html',
  '.css': 'text/css',
  '.js': 'application/javascript',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.wasm': 'application/wasm',
}
/**
 * Files of other kinds go out as plain bytes: `a.js` gives `application/javascript`, a `.map` or
 * `.json` the fallback.
 */
const typeOf = (file: string) => TYPES[extname(file)] ?? 'application/octet-stream'

/**
 * The token is the user id itself, so the back-end can tell who asks from the header alone and
 * keeps no sessions.
 */
const tokenOf = (userid: string) => ({ access_token: userid, token_type: 'Bearer', expires_in: 6000, userid })
interface Asked {
  query: URLSearchParams
  body: string
  token?: string
}
/**
 * Keyed by exact path. A falsy result, such as the `false` of a failed `&&`, is sent as 404; an
 * empty object is truthy and goes out as 200.
 */
const answers: Record<string, (asked: Asked) => unknown> = {
  '/oauth/api/v1/login': ({ body }) => {
    // Two layers of JSON: the body holds `data`, and what that deciphers to is the text of a
    // second object with the fields of the form.
    const { username, pword, company_name } = JSON.parse(decipher(JSON.parse(body).data, key))
    return pword === 'secret' && company_name === edition.companyName && tokenOf(username)
  },
  '/api/v1/security-center/free-login/auth': ({ query }) =>
    query.get('code') === ticketOf('tangyi', ticketKey) && tokenOf('tangyi'),
  '/api/v1/aggregation/rank/study-time/week': ({ token }) => ({
    items: [{ id: '1', name: `${token} was here`, dataTotal: 9 }],
    recordCount: 1,
  }),
  '/api/v1/system/setting/config': () => ({}),
  '/api/v1/system/paas/file-cloud/get-company-config': () => ({}),
  '/api/v1/human/file/preview-with-no-auth/5': () => readFileSync(join(import.meta.dirname, '../media/manual.pdf')),
}

async function serve() {
  /** What was asked for so far, and after a release what is left for pages that were opened before it. */
  const loaded = new Set<string>()
  // Undefined means that no release is in force and every file of the build can be had.
  let left: Set<string> | undefined
  /** What servers answer for a file that is gone: that it isn't there, or, as many are set up, the start page. */
  let gone: 404 | 200 = 200
  const server = createServer((request, response) => {
    const { pathname, searchParams: query } = new URL(request.url!, 'http://localhost')
    // `/app/share/` gives an empty `file`, the start page; `/app/wechat/common-auth.html` gives
    // `common-auth.html`. Other paths give undefined and go on to the answers of the back-end.
    const [, file] = /^\/app\/(?:share|wechat)\/(.*)/.exec(pathname) ?? []
    if (file !== undefined) {
      // Whoever asks for the start page anew gets the new release whole, so the limits on old
      // files end here.
      if (!file) left = undefined
      // After a release a file counts as there only if its full path was asked for before, so the
      // same file under `share` and under `wechat` counts separately.
      const isThere = file && existsSync(join(built!, file)) && (!left || left.has(pathname))
      loaded.add(pathname)
      if (file && !isThere && gone === 404) return void response.writeHead(404).end()
      // The type follows what is really sent: a script that is gone comes as the start page with
      // `text/html`, which a browser won't run as a module.
      const path = join(built!, isThere ? file : 'index.html')
      return void response.writeHead(200, { 'content-type': typeOf(path) }).end(readFileSync(path))
    }
    let body = ''
    request.on('data', (part) => (body += part))
    request.on('end', () => {
      // The header has the form `Bearer__linxia`, of which the part after the underscores is the
      // token; without a header it is undefined.
      const answer = answers[pathname]?.({ query, body, token: request.headers.authorization?.split('__')[1] })
      response
        .writeHead(answer ? 200 : 404, { 'content-type': 'application/json' })
        .end(Buffer.isBuffer(answer) ? answer : JSON.stringify(answer || { errorCode: 404 }))
    })
  })
  // Port 0 lets the system choose a free one, so the address can be read only once the server
  // listens.
  await new Promise<void>((done) => server.listen(0, 'localhost', done))
  return {
    root: `http://localhost:${(server.address() as AddressInfo).port}/app`,
    release(answer: typeof gone) {
      // A copy, since `loaded` goes on growing with each request and would otherwise let in files
      // asked for after the release.
      left = new Set(loaded)
      gone = answer
    },
    close: () => server.close(),
  }
}

test.skipIf(!built)(
  'on a plain server members sign in by password and by ticket, read a document, and go on after a release',
  async ({ open, onTestFinished }) => {
    const { root, release, close } = await serve()
    onTestFinished(() => void close())
    const page = await open(`${root}/share/#/rank`)
    await page.fill('[name=username]', 'linxia')
    await page.fill('[name=password]', 'secret')
    await page.locator('.agreement label').tap()
    await page.locator('[type=submit]').tap()
    await page.getByText('linxia was here').waitFor()
    release(200)
    // A change of the hash alone keeps the document, so the page opened before the release has to
    // go on by itself.
    await page.evaluate(() => void (location.hash = '#/preview/study/CoursePDF/5/Manual'))
    await page.locator('canvas').first().waitFor()

    // This ticket is made of `portal&tangyi`, while the back-end accepts only a code made of
    // `tangyi`.
    const other = await open(
      `${root}/wechat/common-auth.html?companyId=${edition.companyId}&ticket=${encodeURIComponent(ticketOf('portal&tangyi', ticketKey))}`,
    )
    await other.waitForURL(/\/app\/wechat\/\?.*#\/home/)
    const me = other.getByRole('button', { name: '我的' })
    await me.waitFor()
    release(404)
    // Listening starts before the tap; a load that came quickly would otherwise be missed.
    const begun = other.waitForEvent('load')
    await me.tap()
    await begun
    // The first tap ended in a fresh load, which asked for the start page and so lifted the
    // limits; the second one now gets through.
    await me.tap()
    await other.waitForURL(/\/app\/wechat\/\?.*#\/home\/profile/)
    await other.getByRole('button', { name: '设置', exact: true }).waitFor()
    await other.evaluate(() => void (location.hash = '#/rank'))
    await other.getByText('tangyi was here').waitFor()
    expect(other.url()).toContain('/app/wechat/')
  },
)
