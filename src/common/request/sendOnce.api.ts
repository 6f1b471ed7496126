import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { markTold } from '../feedback/feedback'
import { memberId } from '../identity/memberId'
import { randomId } from '../randomId'
import { keepStored, readStored } from '../stored'
import { isRefused, RequestFailure } from './failure'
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

/** Of each form the mark of what is written in it, until what was sent is answered. The newer its words, the higher their `turn`. */
const ofForms = new WeakMap<object, { id: string; turn: number }>()
/** By mark the `turn` of the words that were sent last. */
const newest = new Map<string, number>()
let turns = 0

/** For a form that a draft keeps: opened with the mark of then, it is still the same thing that is sent. */
export function formMark(form: object, kept = ofForms.get(form)?.id ?? randomId()): string {
  ofForms.set(form, { id: kept, turn: ++turns })
  return kept
}

/** Whether something was sent from this form without an answer. */
export const mayStand = (form: object): boolean =>
  Object.values(read(ownKey())).some(({ id }) => id === ofForms.get(form)?.id)

/**
 * An answer may get lost after the service has done what it was told. Told again, the same bears the same mark, and is
 * done once. So does whatever comes out of the same form (`from`), though it was changed there meanwhile. What waited for
 * something else first, as for its cover, stays here once newer words have gone.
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
  if (!ofForms.has(from)) formMark(from)
  const own = ofForms.get(from)!
  const mark = read(key)[said] ?? { id: own.id, at: Date.now() }
  own.id = mark.id
  if (own.turn < (newest.get(mark.id) ?? 0)) throw markTold(new RequestFailure(0, {}, `newer words went to ${address}`))
  newest.set(mark.id, own.turn)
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
