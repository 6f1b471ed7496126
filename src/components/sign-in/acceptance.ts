import { getLearnPlatform } from '@/common/identity/localUser'
import { saveNativeCache } from '@/common/session/phone'
import { keepStored, readStored } from '@/common/stored'
import { useHomeStore } from '@/common/stores/home/home.store'

const KEY = 'agencyConfigLocal'

/** By company id, the agreements that were accepted on this phone. */
const accepted = () => readStored<Record<string, unknown>>(KEY, {})

/** Keeps what the company's agreements say now as accepted. */
export function acceptAgreement(): void {
  keepStored(KEY, { ...accepted(), [getLearnPlatform().companyId]: useHomeStore().agencyConfig ?? {} })
  saveNativeCache()
}

/** "changed": the company has other agreements now than those accepted here. */
export function agreementState(): 'accepted' | 'changed' | 'new' {
  const before = accepted()[getLearnPlatform().companyId]
  if (before === undefined) return 'new'
  return JSON.stringify(before) === JSON.stringify(useHomeStore().agencyConfig ?? {}) ? 'accepted' : 'changed'
}
