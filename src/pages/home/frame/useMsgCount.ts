import { computed, onActivated, onDeactivated, ref, type ComputedRef } from 'vue'
import { forgetTaskCounts, getProcessTaskCount, getStudyTaskCount, getTodoTaskCount } from '@/common/api/home.api'
import { bus } from '@/common/bus'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { MsgCount } from './home.types'

/** Open tasks of the member, by the address of the footer entry that shows them. A count that can't be loaded shows no badge. */
export function useMsgCount(): ComputedRef<Record<string, number>> {
  const msgCount = ref<MsgCount>({ todoTaskCount: 0, studyTaskCount: 0 })
  let isMissing = true
  let asking: Promise<void> | undefined
  let isHomeIn = false
  const msgCountMap = computed(() => {
    const { todoTaskCount, studyTaskCount } = msgCount.value
    return {
      '/task/todo': todoTaskCount,
      '/task/study': studyTaskCount,
      '/home/profile': todoTaskCount + studyTaskCount,
    }
  })
  async function ask() {
    if (!useLoginStore().isLogin) return
    const [study, todo, process] = await Promise.allSettled([
      getStudyTaskCount(),
      getTodoTaskCount(),
      useSysStore().paasTrainSwitch === 1 ? getProcessTaskCount() : 0,
    ])
    isMissing = [study, todo, process].some(({ status }) => status === 'rejected')
    msgCount.value = {
      studyTaskCount: study.status === 'fulfilled' ? study.value : 0,
      todoTaskCount: todo.status === 'fulfilled' && process.status === 'fulfilled' ? todo.value + process.value : 0,
    }
  }
  const getCount = () => (asking ??= ask().finally(() => (asking = undefined)))
  // The home comes first: a browser keeps few connections. It also tells when the network is back.
  bus.on('initHome', () => {
    isHomeIn = true
    if (isMissing) void getCount()
  })
  onActivated(() => {
    if (isHomeIn) void getCount()
  })
  // Handed over by itself it would belong to the first frame, and do nothing for later ones.
  onDeactivated(() => forgetTaskCounts())
  return msgCountMap
}
