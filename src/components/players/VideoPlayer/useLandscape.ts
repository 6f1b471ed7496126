import { useEventListener, useMediaQuery } from '@vueuse/core'
import { computed, onBeforeUnmount, ref, watch, type Ref } from 'vue'
import { dispatch } from '@/common/dispatch'
import { useBackToClose } from '@/common/navigation/backToClose'
import { hasContainer } from '@/common/platform/container'
import { isIOS, isWechat } from '@/common/platform/platform'
import { usePlayersStore } from '@/common/stores/study/players.store'
import './landscape.css'

interface Host {
  /** The player's own element. */
  box: Readonly<Ref<HTMLElement | null>>
  isWeb: () => boolean
  /** Turning the phone counts at the moment. */
  mayTurn: () => boolean
  isPlaying: () => boolean
  changed: (isLandscape: boolean) => void
}

const VIEWPORT = 'width=device-width,initial-scale=1.0,maximum-scale=1.0,minimum-scale=1.0,viewport-fit=cover'
const info = (error: unknown) => console.info('landscape', error)
/** iPhones let only the video element itself fill the screen. */
type IosVideo = HTMLVideoElement & { webkitEnterFullscreen?: () => void; webkitExitFullscreen?: () => void }
type LockableOrientation = ScreenOrientation & { lock?: (to: 'landscape') => Promise<void> }

/**
 * A page may hold its player in a layer under its own header, which Safari also cuts at the edge of what scrolls: there is
 * none until the returned function is called.
 */
function raiseAround(box: HTMLElement | null): () => void {
  const layers: [HTMLElement, object][] = []
  for (let around = box?.parentElement; around; around = around.parentElement) {
    if (getComputedStyle(around).zIndex === 'auto') continue
    const { position, zIndex } = around.style
    layers.push([around, { position, zIndex }])
    Object.assign(around.style, { position: 'static', zIndex: 'auto' })
  }
  return () => layers.forEach(([around, before]) => Object.assign(around.style, before))
}

/** Fills the screen: in the app the phone turns the page, in a browser the player lies over it, turned where the screen stands upright. */
export function useLandscape({ box, isWeb, mayTurn, isPlaying, changed }: Host) {
  const inApp = hasContainer()
  const video = () => box.value?.querySelector<IosVideo>('video')
  /** Higher than wide: such a video fills an upright screen. */
  const isUprightVideo = () => (video()?.videoHeight ?? 0) > (video()?.videoWidth ?? 0)
  const landscapeorientation = ref(false)
  /** The last reading of the sensor that was followed: 0 upright, 1 and 2 the two ways to lie. */
  let gravitychangeNum = 0
  let way: 1 | 2 = 1

  const isUprightScreen = useMediaQuery('(orientation: portrait)')
  const isTurned = computed(
    () => !inApp && isWeb() && landscapeorientation.value && isUprightScreen.value && !isUprightVideo(),
  )

  let lower = () => {}
  const markPage = (isFull: boolean) => {
    lower()
    lower = isFull && isWeb() ? raiseAround(box.value) : () => {}
    box.value?.closest('.app-page-course-detail')?.classList.toggle('course-video-full', isFull)
    if (inApp) document.documentElement.classList.toggle('video-landscape', isFull)
  }
  async function turnPhone(direction: 1 | 2): Promise<void> {
    if (isIOS) void dispatch('callHandler', 'fullScreen', true).catch(info)
    const answer = await dispatch('callHandler', 'rotateView', direction)
    // The phone stays upright: its owner has locked it.
    if (answer === 'por' && !isIOS) leave()
  }
  /** The whole page, so that dialogs still show over the video. */
  async function fillBrowser(): Promise<void> {
    await document.documentElement.requestFullscreen?.()
    if (!isUprightVideo()) await (screen.orientation as LockableOrientation | undefined)?.lock?.('landscape')
  }
  function fill(): void {
    landscapeorientation.value = true
    markPage(true)
    changed(true)
  }
  function enter(direction: 1 | 2 = 1): void {
    // The company may leave it to the phone there.
    if (isIOS && isWechat && usePlayersStore().allowIosLandscapePlay && video()?.webkitEnterFullscreen)
      return video()!.webkitEnterFullscreen!()
    way = direction
    fill()
    // Phones without either still get the player over the whole page.
    ;(inApp ? turnPhone(direction) : fillBrowser()).catch(info)
  }

  async function turnPhoneBack(): Promise<void> {
    if (isIOS) void dispatch('callHandler', 'fullScreen', false).catch(info)
    void dispatch('startPlugin', 'androidInput', { androidParams: ['0'] }).catch(info)
    await dispatch('callHandler', 'resetRotateView')
  }
  /** Also while nothing fills the screen: the phone may still lie. */
  function leave(): void {
    landscapeorientation.value = false
    markPage(false)
    changed(false)
    if (inApp) turnPhoneBack().catch(info)
    leaveDocument()
  }
  function leaveDocument(): void {
    if (document.fullscreenElement) document.exitFullscreen().catch(info)
  }
  useBackToClose(landscapeorientation, leave)
  useEventListener(document, 'fullscreenchange', () => {
    if (!document.fullscreenElement && landscapeorientation.value && !inApp) leave()
  })

  function follow(reading: 1 | 2 | 3): void {
    const wanted = reading === 3 ? 0 : reading
    if (!mayTurn() || wanted === gravitychangeNum) return
    gravitychangeNum = wanted
    if (!wanted) leave()
    // The phone also tells about the turn that the full-screen button asked for.
    else if (!landscapeorientation.value || wanted !== way) enter(wanted)
  }
  const stopSensor = () => void (inApp && dispatch('removeAccLitener').catch(info))
  const startSensor = () => void (inApp && dispatch('addAccLitener', follow).catch(info))
  // Browsers turn the page by themselves, and fill the screen only after a tap. Only phones are that low.
  const isLyingPhone = useMediaQuery('(orientation: landscape) and (max-height: 500px)')
  watch(isLyingPhone, (lies) => {
    // Turned iPhones may stay enlarged.
    if (isIOS) document.querySelector('meta[name=viewport]')?.setAttribute('content', VIEWPORT)
    if (inApp || !isWeb() || lies === landscapeorientation.value) return
    if (!lies) leave()
    else if (isPlaying() && mayTurn()) fill()
  })

  onBeforeUnmount(() => {
    stopSensor()
    leave()
  })

  return {
    landscapeorientation,
    isTurned,
    enter,
    leave,
    startSensor,
    stopSensor,
    toggle: () => (landscapeorientation.value ? leave() : enter()),
    /** Every kind of full screen, that of the video element too. */
    exitScreen(): void {
      video()?.webkitExitFullscreen?.()
      if (landscapeorientation.value) leave()
      else leaveDocument()
    },
  }
}
