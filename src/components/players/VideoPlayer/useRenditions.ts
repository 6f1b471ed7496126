import { computed, ref, type Ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import type { PlayerOptions, VideoSource } from '@/contracts/players'
import type { AnyPlayer } from './player.types'
import { nameOfDefinition } from './playerConfig'
import type { VideoSettings } from './useVideoSettings'

const SOUND = 4

/** The web player's qualities. A choice counts, and is remembered, only once its file has loaded. */
export function useRenditions(
  options: () => PlayerOptions,
  player: Readonly<Ref<AnyPlayer | undefined>>,
  { state, keepDefinition }: VideoSettings,
) {
  const renditions = computed<VideoSource[]>(() =>
    options().type?.includes('mp3') ? [] : (options().sourcesList ?? []).filter(({ def }) => def !== SOUND),
  )
  /** What the member has picked for this video, and the request that is still under way. */
  const picked = ref<VideoSource>()
  let latest: VideoSource | undefined

  /** A member who once chose a quality gets it from the start. */
  const remembered = () =>
    renditions.value.find(
      ({ def, path }) =>
        path && def === state.curDef && nameOfDefinition(def) === localStorage.getItem('savedDefinition'),
    )
  const isMarked = ({ def }: VideoSource) => def === state.curDef

  async function pick(source: VideoSource, leavePlace: () => void): Promise<boolean> {
    latest = source
    if (source.def === (picked.value?.def ?? state.curDef)) return false
    try {
      if (Number(options().needM3U8Token) === 1)
        await dispatch('createM3u8TokenForMedia', {
          params: { attachmentId: source.id },
          useCloudFile: options().cloudFileOpenFlag,
        })
    } catch (failure) {
      showFailure(failure)
      return false
    }
    if (latest !== source || !player.value?.setSrc) return false
    leavePlace()
    picked.value = source
    player.value.setSrc(source.path, source.id)
    return true
  }
  return {
    renditions,
    pick,
    isMarked,
    current: computed(() => renditions.value.find(isMarked) ?? renditions.value.find(({ def }) => def === 0)),
    /** What a new player begins with. */
    first: () => picked.value ?? remembered(),
    /** Bytes of what the member picked. */
    size: computed(() => picked.value?.size),
    loaded: () => void (picked.value && picked.value.def !== state.curDef && keepDefinition(picked.value.def)),
    forget: () => void (picked.value = latest = undefined),
  }
}
export type Renditions = ReturnType<typeof useRenditions>
