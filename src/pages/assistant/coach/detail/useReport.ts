import { useIntervalFn } from '@vueuse/core'
import { useAnswer } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'
import { useLeft } from '@/common/navigation/useLeft'
import { root } from '@/common/root'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { getIntelligentReport } from '../coach.api'

const PAUSE = 30_000
export const BEING_WRITTEN = 1

/** The report on what the member has learned. It is asked for again and again until it is written, also after a failure. */
export function useReport(projectId: string) {
  const {
    data: report,
    face,
    load,
  } = useAnswer(() => getIntelligentReport({ projectId }), { isEmpty: ({ status }) => status === BEING_WRITTEN })
  const isLeft = useLeft()
  useIntervalFn(() => {
    if (face.value !== 'content' && root.isConnectNetwork && !isLeft()) void load()
  }, PAUSE)

  const { isSubmitting, submit: writeAnew } = useSubmit(async () => {
    try {
      await getIntelligentReport({ projectId, retry: 1 })
      await load()
    } catch (failure) {
      showFailure(failure)
    }
  })
  return { report, face, load, isSubmitting, writeAnew }
}
