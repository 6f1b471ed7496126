import { actionOf, type dispatch } from '@/common/dispatch'
import { markTold } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { currentPage } from './navigation'
import { watchPlace } from './steps'

/**
 * Waits for what must be known before a page may open. A late answer, or its failure, takes nobody away from where they
 * are now, or have chosen to go: it rejects, and `showFailure` says nothing of that.
 */
export async function stillHere<T>(work: Promise<T>): Promise<T> {
  const hasLeft = watchPlace(currentPage)
  try {
    return await work
  } finally {
    // Takes the place of answer and failure alike.
    if (hasLeft()) throw markTold(new Error('the member has left'))
  }
}
/** The same behind the loading mask, after a tap. */
export const askHere = <T>(work: () => Promise<T>): Promise<T> => stillHere(masked(work))

/** `dispatch` for what a tap opens: the code for it may come late, too. */
export const dispatchHere: typeof dispatch = async (name, ...args) => (await stillHere(actionOf(name)))(...args)
