import { computed, onDeactivated, ref, type ComputedRef } from 'vue'
import { forgetTaskCounts, getProcessTaskCount, getStudyTaskCount, getTodoTaskCount } from '@/common/api/home.api'
import { bus } from '@/common/bus'
import { onReturn } from '@/common/navigation/onReturn'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { MsgCount } from './home.types'

/** Open tasks of the member, by the address of the footer entry that shows them. A count that can't be loaded shows no badge. */
export function useMsgCount(): ComputedRef<Record<string, number>> {
  const msgCount = ref<MsgCount>({ todoTaskCount: 0, studyTaskCount: 0 })
  const msgCountMap = computed(() => {
    const { todoTaskCount, studyTaskCount } = msgCount.value
    return {
      '/task/todo': todoTaskCount,
      '/task/study': studyTaskCount,
      '/home/profile': todoTaskCount + studyTaskCount,
    }
  })
  async function getCount() {
    if (!useLoginStore().isLogin) return
    const [study, todo, process] = await Promise.allSettled([
      getStudyTaskCount(),
      getTodoTaskCount(),
      useSysStore().paasTrainSwitch === 1 ? getProcessTaskCount() : 0,
    ])
    msgCount.value = {
      studyTaskCount: study.status === 'fulfilled' ? study.value : 0,
      todoTaskCount: todo.status === 'fulfilled' && process.status === 'fulfilled' ? todo.value + process.value : 0,
    }
  }
  // The home comes first: a browser keeps few connections.
  bus.on('initHome', getCount)
  onReturn(getCount)
  // Handed over by itself it would belong to the first frame, and do nothing for later ones.
  onDeactivated(() => forgetTaskCounts())
  return msgCountMap
}
