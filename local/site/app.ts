/*
 * Serves the app's own pages and files, either from its sources through Vite or from a finished
 * build. A request passes through handle in a fixed order: redirects for moved addresses, then
 * scripts from scriptOf, then HTML pages that furnish completes, and last plain files. The
 * back-end module comes from the file server if it offers one, otherwise from the import here.
 */
import type { IncomingMessage, Server, ServerResponse } from 'node:http'
import { join } from 'node:path'
import * as backend from './backend'
import { serveBuilt } from './built'
import { furnish, scriptOf } from './page'
import { send } from './send'
import type { AppFiles, SiteOptions } from './serving'
import { serveSources } from './sources'

const root = join(import.meta.dirname, '../..')

/** Addresses that tenants' servers know, and what stands for them here; the browser keeps the part behind "#". The build lays the sign-on pages beside the app. */
const moved = (app: SiteOptions['app']): [from: RegExp, to: string][] => [
  [/^\/app\/wechat\/(?=.)/, app === 'dist' ? '/' : '/sign-on/'],
  [/^\/app\/((share|wechat)\/?)?$/, '/'],
]

export async function serveApp({ app, cacheDir, outDir, dev = false, edition }: SiteOptions, server: Server) {
  const files: AppFiles =
    app === 'vite' ? await serveSources(root, server, dev, cacheDir) : serveBuilt(outDir ?? join(root, 'dist'))
  return {
    backend: files.backend ?? (() => Promise.resolve(backend)),
    close: files.close,
    async handle(request: IncomingMessage, response: ServerResponse, url: URL, globals: Record<string, unknown>) {
      // The first matching pattern counts. With the build, /app/wechat/x leads to /x, otherwise to
      // /sign-on/x; /app/wechat/ with nothing behind it fails the lookahead and goes to the start
      // page. The query is carried along.
      const [from, to] = moved(app).find(([pattern]) => pattern.test(url.pathname)) ?? []
      if (from && to !== undefined) {
        response.writeHead(302, { location: url.pathname.replace(from, to) + url.search }).end()
        return
      }
      const script = await scriptOf(root, url.pathname, dev)
      if (script) {
        return send(request, response, {
          status: 200,
          headers: { 'content-type': 'text/javascript; charset=utf-8', 'cache-control': 'no-cache' },
          content: script,
        })
      }
      const path = url.pathname.endsWith('/') ? `${url.pathname}index.html` : url.pathname
      // The panel signs in at the sample company.
      const furnishing = { url, globals, dev: dev && !edition }
      // When no page comes back, the request falls through to the plain files, with the address as
      // it was asked.
      const html = path.endsWith('.html') && (await files.page(path, (text) => furnish(text, furnishing)))
      if (html)
        await send(request, response, {
          status: 200,
          headers: { 'content-type': 'text/html; charset=utf-8', 'cache-control': 'no-cache' },
          content: html,
        })
      else await files.file(request, response, url)
    },
  }
}
