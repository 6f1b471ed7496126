import { masked } from '@/common/feedback/masked'
import { currentPage } from '@/common/navigation/navigation'

/** Thrown to whoever was about to open something: the member has gone on by themselves. */
export class HasLeft extends Error {}

/** Waits for what must be known before a page may open. A late answer, or its failure, takes nobody away from where they are now. */
export async function stillHere<T>(work: Promise<T>): Promise<T> {
  const from = currentPage()
  try {
    return await work
  } finally {
    // Takes the place of answer and failure alike.
    if (currentPage() !== from) throw new HasLeft()
  }
}
/** The same behind the loading mask, after a tap. */
export const askHere = <T>(work: () => Promise<T>): Promise<T> => stillHere(masked(work))
