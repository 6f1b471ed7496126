import { watch } from 'vue'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'

/** From the start of the app on: whatever the phone still keeps of learned time is told once its member is here and has a network. */
export function followKeptTime(): void {
  watch(() => root.isConnectNetwork && useLoginStore().isLogin && root.global.currentUser?.id, (member) => {
    if (!member || !Object.keys(localStorage).some((key) => key.startsWith(`learnedTime_${member}_`))) return
    import('./tellKept').then(({ tellKept }) => tellKept()).catch((error: unknown) => console.warn('learned time', error))
  }, { immediate: true })
}
