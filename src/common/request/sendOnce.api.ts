import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { memberId } from '../identity/memberId'
import { randomId } from '../randomId'
import { keepStored, readStored } from '../stored'
import { isRefused } from './failure'
import { http } from './http'
import type { RequestOptions } from './http.types'

/** By a digest of what was said: its mark, and since when. */
type Marks = Record<string, { id: string; at: number }>
/** Later on the same words are meant anew. */
const LIFE = 24 * 3_600_000

/** What was sent without an answer stays marked on the phone, under the member's own name: the app may be killed meanwhile. */
const ownKey = (): string => `unanswered_${memberId()}`
function read(key: string): Marks {
  const kept = Object.entries(readStored<Marks>(key, {}))
  return Object.fromEntries(kept.filter(([, { at }]) => Date.now() - at < LIFE))
}
function keep(key: string, marks: Marks): void {
  if (Object.keys(marks).length) keepStored(key, marks)
  else localStorage.removeItem(key)
}

const digestOf = (address: string, body: object): string =>
  bytesToHex(md5(new TextEncoder().encode(JSON.stringify([address, body]))))

/** Of each form the mark of what is written in it, until what was sent is answered. */
const ofForms = new WeakMap<object, string>()

/** For a form that a draft keeps: opened with the mark of then, it is still the same thing that is sent. */
export function formMark(form: object, kept = ofForms.get(form) ?? randomId()): string {
  ofForms.set(form, kept)
  return kept
}

/** Whether something was sent from this form without an answer. */
export const mayStand = (form: object): boolean =>
  Object.values(read(ownKey())).some(({ id }) => id === ofForms.get(form))

/**
 * An answer may get lost after the service has done what it was told. Told again, the same bears the same mark, and is
 * done once. So does whatever comes out of the same form (`from`), though it was changed there meanwhile.
 */
export async function withMark<T>(
  address: string,
  told: object,
  send: (requestId: string) => Promise<T>,
  from: object = {},
): Promise<T> {
  const said = digestOf(address, told)
  // Whoever is signed in by the time of the answer has marks of their own.
  const key = ownKey()
  const mark = read(key)[said] ?? { id: formMark(from), at: Date.now() }
  formMark(from, mark.id)
  keep(key, { ...read(key), [said]: mark })
  const forget = (isOver: (digest: string, id: string) => boolean) =>
    keep(key, Object.fromEntries(Object.entries(read(key)).filter(([digest, { id }]) => !isOver(digest, id))))
  try {
    const answer = await send(mark.id)
    forget((_, id) => id === mark.id)
    ofForms.delete(from)
    return answer
  } catch (failure) {
    if (isRefused(failure)) forget((digest) => digest === said)
    throw failure
  }
}

/** What is posted with it stands once, however often its answer gets lost; with `from` as it was written last. */
export const sendOnce = <T>(address: string, body: object, options?: RequestOptions, from?: object): Promise<T> =>
  withMark(address, body, (requestId) => http.post<T>(address, { ...body, requestId }, options), from)
