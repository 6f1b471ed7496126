import { readStored, keepStored } from '@/common/stored'
import { tenant } from '../sys/keptTenant'
import type { DetailBrowse } from './home.store'

/** What the company opens to people who aren't signed in, as its home tells. */
export interface GuestRules {
  /** Undefined as long as nobody has asked. */
  isHomeOpen?: boolean
  enableListPage: string[]
  enableDetailBrowse: DetailBrowse
}

const KEY = 'guestRules'
/** A closed home may open one day: after so long it is asked again. */
const DAY = 24 * 60 * 60 * 1000

interface Kept {
  tenant: string
  at: number
  rules: GuestRules
}

/** Kept for the next start: a reload, or a link, may lead straight to a page that is open to guests. */
export function keepGuestRules({ isHomeOpen, enableListPage, enableDetailBrowse }: GuestRules): void {
  keepStored(KEY, {
    tenant: tenant(),
    at: Date.now(),
    rules: { isHomeOpen, enableListPage, enableDetailBrowse },
  } satisfies Kept)
}

export function keptGuestRules(): GuestRules {
  const none: GuestRules = { isHomeOpen: undefined, enableListPage: [], enableDetailBrowse: {} }
  const kept = readStored<Kept | undefined>(KEY, undefined)
  if (kept?.tenant !== tenant()) return none
  return {
    ...none,
    ...kept.rules,
    ...(!kept.rules.isHomeOpen && Date.now() - kept.at > DAY && { isHomeOpen: undefined }),
  }
}
