import { watch } from 'vue'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { keptKeys } from './keptTime'

/** From the start of the app on: whatever the phone still keeps of learned time is told once its member is here and has a network. */
export function followKeptTime(): void {
  watch(
    () => root.isConnectNetwork && useLoginStore().isLogin && root.global.currentUser?.id,
    (member) => {
      if (member && keptKeys(member).length)
        quietly(
          'learned time',
          import('./tellKept').then(({ tellKept }) => tellKept()),
        )
    },
    { immediate: true },
  )
}
