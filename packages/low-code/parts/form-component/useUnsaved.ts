import { inject, onScopeDispose } from 'vue'
import { matchedRouteKey, type RouteLocationNormalized } from 'vue-router'
import { bus } from '@/common/bus'
import { useLeaveQuestion } from '@/common/navigation/leaveQuestion'
import { currentPage } from '@/common/navigation/navigation'
import { stepUnderWay } from '@/common/navigation/steps'
import type {} from '../../core/events/busEvents'
import { isUploading } from '../../core/files/uploadsOf'
import { usePage } from '../../core/page'
import { askToDrop, takeBackQuestion } from '../../core/unsent'

/** Back is tapped soon: what the member has typed into a form isn't gone with it. */
export function useUnsaved(value: () => unknown) {
  let before: string | undefined
  let isFilled = false
  let isStoring = false
  const page = usePage()
  const { query } = page
  /** "Me" is kept while the member is elsewhere, and its forms with it. */
  const isKept = query.useType === 'personal' && query.screen === 'mobile'
  const read = () => JSON.stringify(value())
  /** `sent`: the form as it was sent. What the member has typed meanwhile isn't. */
  function settle(sent = read()): void {
    isFilled = sent !== read()
    before = isFilled ? sent : undefined
    takeBackQuestion()
  }
  // An action of the page has sent it, too. Whoever leaves is asked once too often rather than never.
  bus.on('tapSent', (sent, byScript) => {
    if (sent !== page || isStoring) return
    // A form with buttons of its own, which has begun, is sent by them.
    if (byScript) isFilled &&= before !== undefined
    else settle()
  })
  const isUnsent = () => !isKept && before !== undefined && (before !== read() || isUploading(page))
  const record = inject(matchedRouteKey, undefined)
  /** Another page that is opened from here finds it as it was left, on the way back; another record takes its place, and so does the start page. */
  const staysBehind = ({ path }: RouteLocationNormalized) =>
    Boolean(record?.value?.meta.keepAlive) && stepUnderWay() === undefined && ![currentPage().path, '/'].includes(path)
  useLeaveQuestion(
    (to) => !isUnsent() || staysBehind(to) || askToDrop(),
    (to, from) => to.fullPath === from.fullPath,
  )
  page.unsent.add(isUnsent)
  onScopeDispose(() => page.unsent.delete(isUnsent))
  return {
    /** The member begins: what stands now is nothing that they have typed. */
    begin: () => void (before ??= read()),
    isUnsent,
    read,
    /** What changes without the member is nothing that they have typed, either. */
    async follow(change: () => unknown): Promise<void> {
      const isTyped = isUnsent()
      await change()
      if (!isTyped) before &&= read()
    },
    fill: () => void (isFilled = true),
    /** Since it was last sent; also where nobody is asked. */
    isFilled: () => isFilled,
    settle,
    /** Whatever its button sends beside the record: only the answer to that one counts. */
    async whileStoring(store: () => unknown): Promise<void> {
      isStoring = true
      try {
        await store()
      } finally {
        isStoring = false
      }
    },
  }
}
