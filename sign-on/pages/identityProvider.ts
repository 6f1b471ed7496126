import { edition } from '@/common/settings/site'
import { encoded } from '../shared/query'
import type { Provider, TenantRow } from './context'

/** The one custom behaviour that rows of the tenants' table may name. */
export const PROVIDER = 'identityProvider'

/** Sends members of tenants with their own identity provider there; false when the tenant has none. */
export function customRedirect(row?: TenantRow): boolean {
  const { entry, authorize, clientId } = edition<Provider>('identityProvider', {
    entry: '',
    authorize: '',
    clientId: '',
  })
  if (row?.key !== PROVIDER || !entry.startsWith('https://')) return false
  const back = `${location.origin}/app/wechat/auth.html?authType=1&funcId=${encoded(row.funcId ?? '')}`
  const target = `${authorize}?response_type=code&state=${encoded(row.companyId)}&redirect_uri=${encoded(back)}&client_id=${encoded(clientId)}`
  location.replace(`${entry}${encoded(target)}`)
  return true
}
