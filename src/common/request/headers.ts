import { currentLanguage } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/identity/localUser'
import { headerForm, tokenForms } from '@/common/identity/tokenForms'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** "<type>__<token>"; empty for guests. */
export function authorization(): string {
  const kept = useLoginStore().authorization
  if (kept) return kept
  const token = tokenForms.read()
  return token ? headerForm(token) : ''
}

/** The app's, not the browser's: the texts of an answer stand beside the app's own. */
export const chosenLanguage = (): string => currentLanguage().replace('_', '-')

/** The company that the member signed in to, for sign-in requests the one they typed. */
const knownCompany = () =>
  localStorage.getItem('company_name') || useSysStore().settingData.organization?.name || getLearnPlatform().companyName

let cipher: Promise<typeof import('@/common/platform/cipher')> | undefined
/** Asking for the module anew would hold each request back until the page has a moment to spare. */
const loadCipher = () =>
  (cipher ??= import('@/common/platform/cipher').catch((error: unknown) => {
    cipher = undefined
    throw error
  }))

interface Tenant {
  /** Names another tenant than the app's own. */
  tenantId?: string
  companyName?: string
}

/** What tells the tenant's site who asks. */
export async function siteHeaders({ tenantId, companyName = knownCompany() }: Tenant = {}): Promise<
  Record<string, string>
> {
  const headers: Record<string, string> = { 'Accept-Language': chosenLanguage() }
  const token = authorization()
  if (token) headers.Authorization = token
  const { cipherKeys, encrypt } = await loadCipher()
  const key = cipherKeys.multiBaseKey
  if (!key) return headers // An edition without the key serves one tenant only.
  // One or the other: two headers might name two tenants.
  if (tenantId) headers.muCompanyIdHeader = encrypt(tenantId, key)
  else if (companyName) headers.muCompanyNameHeader = encrypt(companyName, key)
  return headers
}

/** Adds what isn't there yet; header names don't tell letter cases apart. */
export function withDefaults(
  headers: Record<string, string>,
  defaults: Record<string, string>,
): Record<string, string> {
  const given = Object.keys(headers).map((name) => name.toLowerCase())
  return {
    ...Object.fromEntries(Object.entries(defaults).filter(([name]) => !given.includes(name.toLowerCase()))),
    ...headers,
  }
}
