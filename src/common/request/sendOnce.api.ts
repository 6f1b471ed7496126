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

/** Of phones that have no room for them, as long as the app runs. */
const unkept = new Map<string, Marks>()

/** What was sent without an answer stays marked on the phone, under the member's own name: the app may be killed meanwhile. */
const ownKey = (): string => `unanswered_${memberId()}`
function read(key: string): Marks {
  const kept = Object.entries(unkept.get(key) ?? readStored<Marks>(key, {}))
  return Object.fromEntries(kept.filter(([, { at }]) => Date.now() - at < LIFE))
}
function keep(key: string, marks: Marks): void {
  unkept.delete(key)
  if (!Object.keys(marks).length) localStorage.removeItem(key)
  else if (!keepStored(key, marks)) unkept.set(key, marks)
}

const digestOf = (address: string, body: object): string =>
  bytesToHex(md5(new TextEncoder().encode(JSON.stringify([address, body]))))

/** Whether just this was sent without an answer: the service may hold it. */
export const isUnanswered = (address: string, body: object): boolean => digestOf(address, body) in read(ownKey())

/** Marks of forms that were sent without an answer. */
const ofForms = new WeakMap<object, string>()

/** What had no answer yet when a form was opened. */
const openedWith = new WeakMap<object, Marks>()
/** For a form that opens with a draft: what is still on its way may have come out of that, and be sent again from here. */
export const noteUnanswered = (form: object): void => void openedWith.set(form, read(ownKey()))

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
  const known = { ...openedWith.get(from), ...read(key) }
  const mark = known[said] ?? { id: ofForms.get(from) ?? randomId(), at: Date.now() }
  ofForms.set(from, mark.id)
  keep(key, { ...read(key), [said]: mark })
  const forget = (isOver: (digest: string, id: string) => boolean) =>
    keep(key, Object.fromEntries(Object.entries(read(key)).filter(([digest, { id }]) => !isOver(digest, id))))
  try {
    const answer = await send(mark.id)
    forget((_, id) => id === mark.id)
    ofForms.delete(from)
    openedWith.delete(from)
    return answer
  } catch (failure) {
    if (isRefused(failure)) forget((digest) => digest === said)
    throw failure
  }
}

/** What is posted with it stands once, however often its answer gets lost; with `from` as it was written last. */
export const sendOnce = <T>(address: string, body: object, options?: RequestOptions, from?: object): Promise<T> =>
  withMark(address, body, (requestId) => http.post<T>(address, { ...body, requestId }, options), from)
