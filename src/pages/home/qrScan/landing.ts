import { paramsOf, selectUrl } from '@/common/navigation/businessRoutes'
import { leadsOutside } from '@/common/session/afterSignIn'

/** Class sessions and lotteries are no pages: the home opens, and acts on them. */
const isAct = (type: unknown): boolean => [7, 8, 9, 10].includes(Number(type))
export const actsOn = (path: string): boolean => path.startsWith('/home?') && isAct(paramsOf(path).businessType)

/** A path as others hand it over: plain, encoded once more, or without its first "/". Anybody can write it: it never leads to other sites. */
export function readPath(path: string): string {
  let plain = path
  // One that shows its "/" is plain: values in its query must stay encoded.
  if (!path.includes('/')) {
    try {
      plain = decodeURIComponent(path)
    } catch {
      // A bare "%" belongs to it.
    }
  }
  return leadsOutside(plain) ? '/' : `/${plain.replace(/^[/\\]+/, '')}`
}

const KNOWLEDGE = 11

/** What the address of a shared link or a printed code names; the start where it names nothing. */
export function pathOf(address: string): string {
  const params = paramsOf(address)
  const type = parseInt(params.businessType ?? '', 10)
  const path = selectUrl(type, params) ?? '/'
  if (isAct(type)) return `${path}&businessType=${type}`
  // Knowledge opens under the home that it was shared from.
  return type === KNOWLEDGE && params.homeConfigId ? `${path}?homeConfigId=${params.homeConfigId}` : path
}
