import { watch } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { openingKeys } from './keptOpening'
import { keptKeys } from './keptTime'

/** From the start of the app on: whatever the phone still keeps of learned time is told once its member is here and has a network. */
export function followKeptTime(): void {
  watch(
    // After a start without a network only the phone knows who is here.
    () => root.isConnectNetwork && useLoginStore().isLogin && (root.global.currentUser?.id ?? memberId()),
    (member) => {
      if (member && (keptKeys(member).length || openingKeys(member).length))
        quietly(
          'learned time',
          import('./tellKept').then(({ tellKept }) => tellKept()),
        )
    },
    { immediate: true },
  )
}
