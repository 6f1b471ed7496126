import { getLearnPlatform } from '@/common/session/localUser'
import { saveNativeCache } from '@/common/session/phone'
import { useHomeStore } from '@/common/stores/home/home.store'

const KEY = 'agencyConfigLocal'

/** By company id, the agreements that were accepted on this phone. */
function accepted(): Record<string, unknown> {
  try {
    const kept = JSON.parse(localStorage.getItem(KEY) ?? '{}') as unknown
    return kept && typeof kept === 'object' && !Array.isArray(kept) ? kept as Record<string, unknown> : {}
  } catch {
    return {} // A damaged record must not keep anybody from accepting; it is overwritten.
  }
}

/** Keeps what the company's agreements say now as accepted. */
export function acceptAgreement(): void {
  localStorage.setItem(KEY, JSON.stringify({ ...accepted(), [getLearnPlatform().companyId]: useHomeStore().agencyConfig ?? {} }))
  saveNativeCache()
}

/** The company has other agreements than those accepted here; where none were, the box on the sign-in page asks for them. */
export function isAgreementChanged(): boolean {
  const before = accepted()[getLearnPlatform().companyId]
  return before !== undefined && JSON.stringify(before) !== JSON.stringify(useHomeStore().agencyConfig ?? {})
}
