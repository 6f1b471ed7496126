import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { quietly } from '@/common/quietly'
import { videoAddress } from '@/components/study/documents/videoAddress'
import { getVideoInfo } from './editor.api'

const LOOK_AGAIN = 15_000

/**
 * Where a stored video plays. The company's store first makes a form of it for all phones: asked for until it is there,
 * whatever happens to a single request. The address holds the member's own token, so it stays here.
 */
export function usePlayable(id: () => string | undefined) {
  const playable = ref('')
  const info = shallowRef<Awaited<ReturnType<typeof getVideoInfo>>>()
  let timer: ReturnType<typeof setInterval> | undefined

  async function look(own: string): Promise<void> {
    const found = await getVideoInfo(own)
    if (id() !== own) return
    info.value = found
    if (Number(found.translateFlag) !== 1) return
    clearInterval(timer)
    const { url } = await videoAddress(own)
    if (id() === own) playable.value = url
  }
  watch(
    id,
    (own) => {
      clearInterval(timer)
      playable.value = ''
      info.value = undefined
      if (!own) return
      const again = () => quietly('video', look(own))
      timer = setInterval(again, LOOK_AGAIN)
      again()
    },
    { immediate: true },
  )
  onScopeDispose(() => clearInterval(timer))
  return { playable, info }
}
