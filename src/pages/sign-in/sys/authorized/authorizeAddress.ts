/** The messenger's page that asks the member; it insists on this order and on the fragment. */
export function authorizeAddress(endpoint: string, params: Readonly<Record<string, string>>): string {
  return `${endpoint}${Object.entries(params).map(([name, value]) => `${name}=${encodeURIComponent(value)}`).join('&')}#wechat_redirect`
}
