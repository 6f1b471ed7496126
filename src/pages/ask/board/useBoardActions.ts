import { ref } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isRefused } from '@/common/request/failure'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { TipoffDialogOptions } from '@/components/social/ReportDialog/TipoffComment.vue'
import { remove, type DiscussionRecord } from './board.api'

declare module '@/common/bus' {
  interface BusEvents {
    /** On the board: something has changed or gone. Known by its id, wherever it stands. */
    boardChanged: [id: string, change: Partial<DiscussionRecord>]
    boardGone: [id: string]
  }
}
const LIKED = 1

/** What members do with posts, comments and replies of the board. */
export function useBoardActions() {
  const { submit: like } = useSubmit(async ({ id, praiseId, praiseCount = 0 }: DiscussionRecord) => {
    try {
      if (praiseId) await dispatch('deletePraise', { id: praiseId })
      const own = praiseId ? '' : (await dispatch('setPraise', { objectId: id, objectType: LIKED })).id
      bus.emit('boardChanged', id, { praiseId: own, praiseCount: Math.max(0, praiseCount + (own ? 1 : -1)) })
    } catch (failure) {
      showFailure(failure)
    }
  })
  const { submit: drop } = useSubmit(async ({ id }: DiscussionRecord) => {
    const isSure = await confirmBox({
      title: t('mrl.105057'),
      message: t('mrl.ask.deleteSaid'),
      confirmButtonText: t('mrl.105064'),
      danger: true,
    })
    if (!isSure) return
    try {
      await remove(id)
      bus.emit('boardGone', id)
      toast(t('mrl.105065'))
    } catch (failure) {
      showFailure(failure)
      // Whoever lost the answer to a deletion is refused the next one: the list then shows why.
      if (isRefused(failure)) bus.emit('boardWritten')
    }
  })

  const reported = ref<TipoffDialogOptions>()
  const isReporting = ref(false)
  /** The report's own number of the board. */
  const BOARD = 8
  function report({ id, memberId, content }: DiscussionRecord, level: number): void {
    reported.value = {
      businessId: id,
      businessName: t('mrl.118538'),
      businessType: BOARD,
      objectType: level ? '2' : '1',
      commentId: id,
      commentUserId: memberId,
      commentContent: content ?? undefined,
    }
    isReporting.value = true
  }
  return { like, drop, report, reported, isReporting }
}

/** Keeps rows in step with what is done elsewhere. */
export function useBoardRows(rows: () => readonly DiscussionRecord[], drop?: (row: DiscussionRecord) => void): void {
  bus.on('boardChanged', (id, change) => {
    for (const row of rows()) if (row.id === id) Object.assign(row, change)
  })
  bus.on('boardGone', (id) => [...rows()].filter((row) => row.id === id).forEach((row) => drop?.(row)))
}
