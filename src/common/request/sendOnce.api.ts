import { onSessionChange } from '../identity/forget'
import { randomId } from '../randomId'
import { http } from './http'
import type { HttpFailure, RequestOptions } from './http.types'

/** Marks of what was sent without an answer, by what it says. */
const marks = new Map<string, string>()
// The next member may say the same.
onSessionChange(() => marks.clear())

/** An answer may get lost after the service has stored what was sent. Sent again, the same bears the same mark, and is stored once. */
export async function sendOnce<T>(address: string, body: object, options?: RequestOptions): Promise<T> {
  const said = JSON.stringify([address, body])
  const requestId = marks.get(said) ?? randomId()
  marks.set(said, requestId)
  try {
    const answer = await http.post<T>(address, { ...body, requestId }, options)
    marks.delete(said)
    return answer
  } catch (failure) {
    const { status = 0 } = failure as Partial<HttpFailure>
    if (status >= 400 && status < 500) marks.delete(said)
    throw failure
  }
}
