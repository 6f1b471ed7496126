/** Old portals escape letters as %uXXXX; a "+" stays one. */
function decoded(value: string): string {
  try {
    return decodeURIComponent(value)
  } catch {
    return unescape(value)
  }
}

/** A value of the page's query; the empty text when it isn't there. */
export function query(name: string, search = location.search): string {
  const piece = search
    .slice(1)
    .split('&')
    .find((part) => part.startsWith(`${name}=`))
  if (piece === undefined) return ''
  return decoded(piece.slice(name.length + 1))
}

/** Ids that become part of addresses of scripts and pages. */
export const safeId = (id: string): string => (/^[a-z\d-]*$/i.test(id) ? id : '')

export const encoded = encodeURIComponent

export const isPhone = (): boolean => /android|iphone|mobile/i.test(navigator.userAgent)

/** A company id, a comma and a page of the app, in which "@" stands for "&". The app's own links bring it encoded once more. */
export function readState(state: string): { companyId: string; module?: string } {
  const [companyId = '', path] = state.split(',')
  const module = path?.replace(/@/g, '&')
  return { companyId, module: module?.includes('/') ? module : module && decoded(module) }
}
