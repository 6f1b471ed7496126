import type { FormRecord } from '../page'
import type { FormValue } from './records'

/** What of a form's record is stored for sure: only what differs from it is sent. */
export function useStoredRecord(own: () => FormRecord) {
  const has = (key: string, value: unknown) => own().known[key] === JSON.stringify(value)
  const missing = (values: FormValue): FormValue =>
    Object.fromEntries(Object.entries(values).filter(([key, value]) => !has(key, value)))
  const textsOf = (values: FormValue) =>
    Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)]))

  return {
    has,
    isKnown: (key: string) => own().known[key] !== undefined,
    missing,
    /** Nothing else is known any more. */
    set: (values: FormValue) => void (own().known = textsOf(values)),
    add: (values: FormValue) => void (own().known = { ...own().known, ...textsOf(values) }),
    /** Any of several tries may be the one that is stored: for sure it is only what all of them say. */
    narrow: (values: FormValue) =>
      void (own().known = Object.fromEntries(Object.entries(own().known).filter(([key]) => has(key, values[key])))),
    /** An action may have stored what stands otherwise for a while: it is sent also where it reads as before. */
    doubt: (values: FormValue) => Object.keys(missing(values)).forEach((key) => delete own().known[key]),
  }
}
