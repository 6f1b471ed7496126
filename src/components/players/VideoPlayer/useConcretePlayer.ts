import { computed, defineAsyncComponent, onBeforeUnmount, type ComputedRef } from 'vue'
import { phoneKind } from '@/bridge/platforms'
import { currentPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PlayerConfig, PlayerOptions } from '@/contracts/players'
import CAliVideo from '../CAliVideo/CAliVideo.vue'
import { choosePlayer } from './choosePlayer'
import { effectiveOptions, isLocalMedia } from './effectiveOptions'
import type { PlayerSwitches } from './player.types'

const components = {
  web: CAliVideo,
  android: defineAsyncComponent(() => import('../NativeVideo/CAndroidVideo.vue')),
  ios: defineAsyncComponent(() => import('../NativeVideo/CIOSVideo.vue')),
  harmony: defineAsyncComponent(() => import('../NativeVideo/CHarmonyVideo.vue')),
}
/** Pages that open over the course page, which is kept behind them. */
const PAGES_ABOVE = ['subject-details-download', 'course-detail-photo']

/** Which player plays the page's video, and with what. */
export function useConcretePlayer(
  page: () => PlayerOptions,
  switches: PlayerSwitches,
  playerConfig: ComputedRef<PlayerConfig>,
) {
  const players = usePlayersStore()
  const sys = useSysStore()
  const lastPath = currentPage().name
  const inApp = hasContainer()

  const kind = computed(() =>
    page().sources?.[0]?.src
      ? choosePlayer({
          phone: inApp ? phoneKind() : undefined,
          isLocal: isLocalMedia(page()),
          isSupervise: Boolean(switches.isSupervise),
          playerType: switches.playerType,
          isMultiRoute: lastPath === 'course-detail-index' && PAGES_ABOVE.includes(String(currentPage().name)),
          alivideoflag: players.alivideoflag,
        })
      : undefined,
  )
  const isWeb = computed(() => kind.value === 'web')

  onBeforeUnmount(() => {
    const { sectionType, alivideoflag } = players.cacheCourseVideoType
    if (sectionType !== 16) return
    // A video from outside had forced the streaming players on.
    players.ALI_VIDEO_FLAG(Boolean(alivideoflag))
    players.SET_CACHE_COURSE_VIDEOTYPE({})
  })

  return {
    isWeb,
    component: computed(() => kind.value && components[kind.value]),
    options: computed(() =>
      effectiveOptions(page(), {
        isWeb: isWeb.value,
        playerType: switches.playerType,
        playerConfig: playerConfig.value,
        cloudFileOpenFlag: sys.cloudFileOpenFlag,
        isConnected: root.isConnectNetwork,
      }),
    ),
    /** Changes with the video: each gets a player of its own. What an address asks with may change while it plays. */
    media: computed(() => `${page().attachmentId ?? ''} ${page().sources?.[0]?.src.split('?')[0] ?? ''}`),
    /** Only a native player can open settings for the member; without one the web player's own controls must do, except where a supervisor forbids them. */
    hidesControls: computed(() => Boolean(page().showSetBtn && switches.isSupervise && inApp)),
  }
}
