import { watch } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { keysFrom, learnedOf, openedOf } from './keptNames'

/** From the start of the app on: whatever the phone still keeps of learned time is told once its member is here and has a network. */
export function followKeptTime(): void {
  watch(
    () => root.isConnectNetwork && useLoginStore().isLogin && memberId(),
    (member) => {
      if (member && [learnedOf(member), openedOf(member)].some((beginning) => keysFrom(beginning).length))
        quietly(
          'learned time',
          import('./tellKept').then(({ tellKept }) => tellKept()),
        )
    },
    { immediate: true },
  )
}
