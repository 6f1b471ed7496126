import { usePage } from '../page'
import type { FormValue, StoredRecord } from './records'

/** What of a form's record is stored for sure: only what differs from it is sent. */
export function useStoredRecord(uid: string) {
  /** Values by the uids of their fields, as texts, for they change in place; kept by the page, whose forms may begin anew. */
  const { known } = usePage()
  const texts = () => known.get(uid) ?? {}
  const has = (key: string, value: unknown) => texts()[key] === JSON.stringify(value)
  const isKnown = (key: string) => texts()[key] !== undefined
  const missing = (values: FormValue): FormValue =>
    Object.fromEntries(Object.entries(values).filter(([key, value]) => !has(key, value)))

  return {
    /** As it was read. */
    record: {} as StoredRecord,
    texts,
    has,
    isKnown,
    missing,
    set: (next: Record<string, string>) => void known.set(uid, next),
    add(values: FormValue): void {
      const next = { ...texts() }
      for (const [key, value] of Object.entries(values)) next[key] = JSON.stringify(value)
      known.set(uid, next)
    },
    /** An action may have stored what stands otherwise for a while: it is sent also where it reads as before. */
    doubt: (values: FormValue) => Object.keys(missing(values)).forEach((key) => delete texts()[key]),
  }
}
