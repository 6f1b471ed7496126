import type { IncomingHttpHeaders } from 'node:http'

/** Some servers take "..;" for a step up. */
const SERVICES = /^(\/davinci|\/.*;.*)?\/(api|gwapi|oauth)\//
/** Files, scripts of the component host and pictures of captchas: what SERVICE.md has the tenant's host let through. */
const LOADED =
  /^\/(api|gwapi|oauth)\/((v\d+\/)?([\w-]+\/)?(file|file-cloud|file-agent|components)\/[^;%\\]+|[^;%\\]+\/captcha)$/
/** Here they stand for pages of other hosts that the company teaches with. */
const SAMPLE_PAGE = /\/sample-(page|sheet)\//

/** A link, a picture or a frame asks a service: it would act in the name of whoever looks at it. The app itself never asks that way. */
export const asksByItself = (path: string, { 'sec-fetch-dest': what = 'empty' }: IncomingHttpHeaders): boolean =>
  !['empty', 'websocket'].includes(String(what)) && SERVICES.test(path) && !LOADED.test(path) && !SAMPLE_PAGE.test(path)
