import { onActivated, onBeforeUnmount, onMounted, ref, type Ref } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { mrlPaaS } from '../mrlPaaS'
import { useTypedFields } from '../field/useTypedFields'
import { usePage, type LowCodePage } from '../page'
import { runPageEvent } from './CompEventManager'

/** A sub-form shows one of its rows on this page: its values come in, and it may be closed for editing. */
function takeRow({ appSubFormUid, pageInfor }: LowCodePage): void {
  const row = appSubFormUid ? mrlPaaS().subFormEventMap?.[appSubFormUid] : undefined
  row?.fieldValueToPageData?.()
  if (row?.viewType === 'disabled' || row?.viewType === 'showText')
    row.changeSubPageCompEditType?.(pageInfor, row.viewType)
}

/** The page's life: "beforeCreated", "created", "pageVisible", "beforeDestroy". True once it may be drawn. */
export function usePageEvents(): Ref<boolean> {
  const page = usePage()
  const isCreated = ref(false)
  let isOver = false
  /** An address may want the page alone. */
  const isLive = page.query.noAction !== '1'
  const member = memberId()
  const takeBackTyped = useTypedFields()

  const isSeen = () => isLive && isCreated.value && !isOver && document.visibilityState === 'visible'
  const tellSeen = () => isSeen() && void runPageEvent(page, 'pageVisible')
  /** A page that is kept behind another one stays unseen. */
  const onVisibility = () => !page.isAway && tellSeen()

  onMounted(async () => {
    if (isLive) await runPageEvent(page, 'beforeCreated')
    if (isOver) return
    takeBackTyped()
    isCreated.value = true
    if (!isLive) return
    await runPageEvent(page, 'created')
    takeRow(page)
  })
  document.addEventListener('visibilitychange', onVisibility)
  onActivated(tellSeen)
  onBeforeUnmount(() => {
    document.removeEventListener('visibilitychange', onVisibility)
    isOver = true
    // Once the member has signed out, services would refuse it, or take it for the next one's.
    if (isLive && isCreated.value && memberId() === member) void runPageEvent(page, 'beforeDestroy')
  })
  return isCreated
}
