import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex } from '@noble/hashes/utils.js'
import { cachedFirstData } from '../identity/localUser'
import { randomId } from '../randomId'
import { root } from '../root'
import { keepStored, readStored } from '../stored'
import { http } from './http'
import type { HttpFailure, RequestOptions } from './http.types'

/** By a digest of what was said: its mark, and since when. */
type Marks = Record<string, { id: string; at: number }>
/** Later on the same words are meant anew. */
const LIFE = 24 * 3_600_000

/** What was sent without an answer stays marked on the phone, under the member's own name: the app may be killed meanwhile. */
function marksOfMember() {
  const owner = (root.global.currentUser ?? cachedFirstData()?.currentUser)?.id ?? ''
  const key = `unanswered_${owner}`
  const read = () =>
    Object.fromEntries(Object.entries(readStored<Marks>(key, {})).filter(([, { at }]) => Date.now() - at < LIFE))
  return {
    take(said: string): string {
      const marks = read()
      const mark = (marks[said] ??= { id: randomId(), at: Date.now() })
      keepStored(key, marks)
      return mark.id
    },
    drop(said: string): void {
      const { [said]: _, ...rest } = read()
      if (Object.keys(rest).length) keepStored(key, rest)
      else localStorage.removeItem(key)
    },
  }
}

/** An answer may get lost after the service has stored what was sent. Sent again, the same bears the same mark, and is stored once. */
export async function sendOnce<T>(address: string, body: object, options?: RequestOptions): Promise<T> {
  const said = bytesToHex(md5(new TextEncoder().encode(JSON.stringify([address, body]))))
  const marks = marksOfMember()
  const requestId = marks.take(said)
  try {
    const answer = await http.post<T>(address, { ...body, requestId }, options)
    marks.drop(said)
    return answer
  } catch (failure) {
    const { status = 0 } = failure as Partial<HttpFailure>
    if (status >= 400 && status < 500) marks.drop(said)
    throw failure
  }
}
