/** The bare access token in "[authorization=]<type>__<token>": the token itself may hold "=" and "__". */
export function bareToken(form: string): string | undefined {
  const at = form.indexOf('__')
  return at < 0 ? undefined : form.slice(at + 2) || undefined
}

/** The member's bare access token; `authorization` is the store's form of it, where a store is at hand. */
export function getToken(authorization?: string): string | undefined {
  if (authorization) return bareToken(authorization)
  return bareToken(localStorage.getItem('save_cookie') ?? '')
}
