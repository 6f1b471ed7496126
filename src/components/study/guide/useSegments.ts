/*
 * Follows which named stretch of the video is playing and lets the viewer read about one or go to
 * it. Time updates and chosen chapters both set segmentIndex, and its watcher has the player show
 * the name. The two panels share one state, whose watcher tells the player when either is open.
 */
import { computed, reactive, ref, watch } from 'vue'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { KnowledgeSegment } from '@/contracts/course'
import type { GuideHost } from './guide.types'

const NOTICE = 3000

interface Rules {
  maySkip: () => boolean
  needPay: () => boolean
}

/** The named stretches of a video: which one plays, what it is about, and the way there. */
export function useSegments({ section, player }: GuideHost, { maySkip, needPay }: Rules) {
  const segments = computed(() => section().segment ?? [])
  const segmentIndex = ref(0)
  const state = reactive({
    showKnowledge: false,
    showKnowledgeDetail: false,
    currentKnowledgeChapter: undefined as KnowledgeSegment | undefined,
  })

  const tellName = () => {
    const { name } = segments.value[segmentIndex.value] ?? {}
    if (name && !needPay()) player()?.showKnowledgeSegment(name)
  }
  // Runs only on a change, so the name at the starting index 0 shows only when tellName is called
  // directly.
  watch(segmentIndex, tellName)
  watch(
    () => state.showKnowledge || state.showKnowledgeDetail,
    (isOpen) => player()?.controlButtonClick(isOpen),
  )

  function hideModal(): void {
    Object.assign(state, { showKnowledge: false, showKnowledgeDetail: false })
    player()?.closeModal()
  }
  return {
    state,
    segments,
    segmentIndex,
    tellName,
    hideModal,
    handleSegment(second: number): void {
      // Both ends are excluded: with stretches 0 to 60 and 60 to 120, second 60 matches neither
      // and the index stays, while 61 gives the second one.
      const at = segments.value.findIndex(({ timeStart, timeEnd }) => timeStart < second && second < timeEnd)
      if (at >= 0) segmentIndex.value = at
    },
    showKnowledgeModal: () => void (state.showKnowledge = true),
    // Swaps both flags in one go, so the watched value stays true and the player isn't told of a
    // closing.
    showKnowledgeChapter: (segment: KnowledgeSegment) =>
      void Object.assign(state, { showKnowledge: false, showKnowledgeDetail: true, currentKnowledgeChapter: segment }),
    toggleChapter(segment: KnowledgeSegment): void {
      if (!maySkip()) return toast(t('mrl.420840843033841664'), { duration: NOTICE })
      state.currentKnowledgeChapter = segment
      segmentIndex.value = segments.value.findIndex(({ id }) => id === segment.id)
      player()?.toSeek(segment.timeStart ?? 0)
      hideModal()
    },
  }
}
export type Segments = ReturnType<typeof useSegments>
