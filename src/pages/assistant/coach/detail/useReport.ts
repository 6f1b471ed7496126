import { onScopeDispose, ref, shallowRef } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { getIntelligentReport } from '../coach.api'
import type { CoachReport } from '../coach.types'

const PAUSE = 30_000
const BEING_WRITTEN = 1

/** The report on what the member has learned; while it is being written it is asked for again and again. */
export function useReport(projectId: string) {
  const report = shallowRef<CoachReport>()
  const hasFailed = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined
  /** Only the last chain of requests goes on. */
  let chain = 0

  async function load(): Promise<void> {
    const own = ++chain
    clearTimeout(timer)
    hasFailed.value = false
    try {
      const answer = await getIntelligentReport({ projectId })
      if (own !== chain) return
      report.value = answer
      if (answer.status === BEING_WRITTEN) timer = setTimeout(load, PAUSE)
    } catch (failure) {
      if (own !== chain) return
      console.warn('report', failure)
      hasFailed.value = true
    }
  }
  const { isSubmitting, submit: writeAnew } = useSubmit(async () => {
    try {
      await getIntelligentReport({ projectId, retry: 1 })
      await load()
    } catch (failure) {
      showFailure(failure)
    }
  })

  void load()
  onScopeDispose(() => {
    chain++
    clearTimeout(timer)
  })
  return { report, hasFailed, load, isSubmitting, writeAnew }
}
