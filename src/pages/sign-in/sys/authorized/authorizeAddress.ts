/** The messenger's page that asks the member; it insists on this order and on the fragment. */
export function authorizeAddress(endpoint: string, params: Readonly<Record<string, string>>): string {
  return `${endpoint}${Object.entries(params)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join('&')}#wechat_redirect`
}

/** WeChat refuses more bytes. */
const LONGEST_STATE = 128

/** What comes back with the code: the company, and the page that was wanted, as our sign-on page reads them. Too long a page is left out, and the home opens. */
export function authorizeState(companyId: string, page = ''): string {
  const path = page.replace(/^\/*/, '/').replace(/[@,]/g, encodeURIComponent).replace(/&/g, '@')
  const state = `${companyId},${path}`
  return path === '/' || new Blob([state]).size > LONGEST_STATE ? companyId : state
}
