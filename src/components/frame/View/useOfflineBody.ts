import { computed, ref, watch, type ComputedRef, type Ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'

interface OfflineBody {
  isOffline: ComputedRef<boolean>
  /** False only on a page that was opened without a network. */
  isDrawn: Ref<boolean>
  /** For the body's `play` events: what plays on by itself must not be heard from under the offline view. */
  holdMedia: (event: Event) => void
  /** The phone tells when the network is back; this asks without waiting for that. */
  readNetwork: () => void
}

/**
 * A page that is opened without a network waits for it. One that stands is read and written on, and says itself what it
 * can't load. Where it says that it is of no use then, its body waits, silent, under the offline view.
 */
export function useOfflineBody(body: Ref<HTMLElement | null>, worksOffline: () => boolean | undefined): OfflineBody {
  const isDrawn = ref(root.isConnectNetwork || Boolean(worksOffline()))
  const isOffline = computed(() => !root.isConnectNetwork && !(worksOffline() ?? isDrawn.value))

  watch(isOffline, (off) => {
    if (!off) isDrawn.value = true
    else body.value?.querySelectorAll<HTMLMediaElement>('video, audio').forEach((media) => media.pause())
  })

  const holdMedia = ({ target }: Event) => {
    if (isOffline.value) (target as HTMLMediaElement).pause()
  }
  const readNetwork = () => {
    // HarmonyOS has no plug-in to ask.
    if (hasContainer() && !isHarmony) quietly('network state', dispatch('checkConnectNetwork'))
    else root.isConnectNetwork = navigator.onLine !== false
  }
  return { isOffline, isDrawn, holdMedia, readNetwork }
}
