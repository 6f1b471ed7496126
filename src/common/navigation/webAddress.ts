/** A web or FTP address with a host of at least two labels; the scheme must come first. */
export const isWebAddress = (address: string): boolean => /^(https?|ftp):\/\/[\w-]+(\.[\w-]+)+/i.test(address)

/** The page of this app that an address leads to, if it does. */
export function ownPage(address: string): string | undefined {
  const [site = '', page = ''] = address.split(/#(.*)/s)
  const isOwn = !site || site.split('?')[0] === location.href.split(/[?#]/)[0]
  return isOwn && page.startsWith('/') ? page : undefined
}
