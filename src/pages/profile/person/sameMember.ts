import { markTold } from '@/common/feedback/feedback'
import { memberId } from '@/common/identity/memberId'
import { RequestFailure } from '@/common/request/failure'

/** What one member has begun and waits for is no matter of the next one on this phone: it ends there, without a word. */
export async function sameMember<T>(work: () => Promise<T>): Promise<T> {
  const asker = memberId()
  const result = await work()
  // Right after the start nobody may be known yet.
  if (asker && asker !== memberId()) throw markTold(new RequestFailure(0, {}, 'somebody else has signed in'))
  return result
}
