import { computed, onBeforeUnmount } from 'vue'
import { onBeforeRouteLeave } from 'vue-router'
import { bus } from '@/common/bus'
import { openPage } from '@/common/navigation/navigation'
import { onReturn } from '@/common/navigation/onReturn'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useHomeMode } from '@/components/frame/View/homeMode'

const HOMES = ['business-home', 'home-index', 'profile']

/** What both lists of tasks do on the way in and out. `reload`: something may have been done since the member left. */
export function useTaskPage(name: string, reload: () => unknown) {
  const isEmbedded = useHomeMode()
  const showFooter = (isShown: boolean) => void (isEmbedded && bus.emit('showFooter', isShown))

  onReturn(reload)
  onBeforeRouteLeave((to) => {
    if (HOMES.includes(String(to.name))) useSysStore().DEL_KEEP_ROUTE(name)
    showFooter(true)
  })
  onBeforeUnmount(() => showFooter(true))
  /** From one list to the other like between tabs: Back leads to where both were opened from. */
  const openOther = (path: '/task/study' | '/task/todo') => openPage(path, { replace: !isEmbedded })
  return { isLogin: computed(() => useLoginStore().isLogin), isEmbedded, showFooter, openOther }
}
