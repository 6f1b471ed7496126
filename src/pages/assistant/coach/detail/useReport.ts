import { onScopeDispose, watch } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { showFailure } from '@/common/feedback/feedback'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { getIntelligentReport } from '../coach.api'

const PAUSE = 30_000
export const BEING_WRITTEN = 1

/** The report on what the member has learned; while it is being written it is asked for again and again. */
export function useReport(projectId: string) {
  const {
    data: report,
    face,
    load,
  } = useAnswer(() => getIntelligentReport({ projectId }), { isEmpty: ({ status }) => status === BEING_WRITTEN })
  let timer: ReturnType<typeof setTimeout> | undefined
  watch(report, (now) => {
    clearTimeout(timer)
    if (now?.status === BEING_WRITTEN) timer = setTimeout(load, PAUSE)
  })
  onScopeDispose(() => clearTimeout(timer))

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
