import { onSessionChange } from '@/common/identity/forget'
import { randomId } from '@/common/randomId'
import { http } from '@/common/request/http'
import type { HttpFailure } from '@/common/request/http.types'

/** Marks of what was sent without an answer, by what it says. */
const marks = new Map<string, string>()
// The next member may say the same.
onSessionChange(() => marks.clear())

/** An answer may get lost after the service has stored the text. Sent again, the same text bears the same mark, and is stored once. */
export async function sendOnce<T>(address: string, body: object): Promise<T> {
  const said = JSON.stringify([address, body])
  const requestId = marks.get(said) ?? randomId()
  marks.set(said, requestId)
  try {
    const answer = await http.post<T>(address, { ...body, requestId })
    marks.delete(said)
    return answer
  } catch (failure) {
    const { status = 0 } = failure as Partial<HttpFailure>
    if (status >= 400 && status < 500) marks.delete(said)
    throw failure
  }
}
