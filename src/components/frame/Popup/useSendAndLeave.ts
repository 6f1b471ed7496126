import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { isEnding, leavePage, type PageTarget } from '@/common/navigation/navigation'
import { nextPage } from '@/common/navigation/steps'
import { useLeft } from '@/common/navigation/useLeft'
import { quietly } from '@/common/quietly'
import { useSubmit, type Submit } from './useSubmit'

/**
 * For the last tap on a form. `send` works under the mask and returns true once it is done, or the page that takes this
 * one's place: then the page goes. Otherwise, and after a failure, which is shown, the member stays.
 */
export function useSendAndLeave<Args extends unknown[]>(
  send: (...args: Args) => Promise<boolean | PageTarget | void>,
): Submit<Args> {
  const isLeft = useLeft()
  return useSubmit(async (...args: Args) => {
    try {
      const done = await masked(() => send(...args))
      // Whoever went back meanwhile stays where they are.
      if (done && !isLeft()) quietly('next page', leavePage(done === true ? undefined : done))
    } catch (failure) {
      showFailure(failure)
    }
    // As long as the code of the next page is on its way, or where it got lost, the form still stands: nothing is sent once more.
    while (isEnding()) await nextPage()
  })
}
