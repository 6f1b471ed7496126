import { useEventListener } from '@vueuse/core'
import { onBeforeUnmount, onMounted, reactive, type Ref } from 'vue'
import { useLocalFiles } from '@/bridge/localFiles'
import { dispatch } from '@/common/dispatch'
import { isIOS } from '@/common/platform/platform'
import { ifOpenPreview } from '@/common/settings/addresses'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PlayerOptions } from '@/contracts/players'
import type { AnyPlayer, PlayerEvents } from '../VideoPlayer/player.types'
import { repairCursor } from './cursorRepair'
import { hasOutsidePlayer, loadOutsidePlayer } from './outsidePlayer'
import type { OutsideOptions, OwnPlayer, WebPlayer, WebPlayerEvent } from './webPlayer.types'

interface Host {
  box: Readonly<Ref<HTMLElement | null>>
  options: () => PlayerOptions
  outside: () => Omit<OutsideOptions, 'source'>
  /** The loading mask belongs to the pages that show little but the video. */
  isStudyPage: boolean
  tell: (event: Exclude<keyof PlayerEvents, 'videoprogressflush'> | 'showBar' | 'hideBar', player: AnyPlayer) => void
  flush: () => void
}

/** Failures that are answered by loading again, in the whole life of the player. */
const SILENT_FAILURES = 2
const MASK_SECONDS = 10

/** Phones with a video layer of their own would take the picture out of the page, and offer to save it. */
function prepareElement(element: HTMLVideoElement | null | undefined): void {
  element?.removeAttribute('playsinline')
  element?.removeAttribute('x5-playsinline')
  const attributes = {
    'x5-video-player-type': 'h5-page',
    controlslist: 'nodownload',
    controls360: 'no',
    'raw-controls': 'false',
  }
  for (const [name, value] of Object.entries(attributes)) element?.setAttribute(name, value)
}

/** Brings address, token and player together, and loads again after failures. */
export function useWebVideo({ box, options, outside, isStudyPage, tell, flush }: Host) {
  const sys = useSysStore()
  const addressOf = useLocalFiles()
  const state = reactive({ isOwn: !hasOutsidePlayer(), hasFailed: false, isBarShown: true, time: 0 })
  let player: (WebPlayer & AnyPlayer) | undefined
  let source = options().sources[0]?.src ?? ''
  let attachmentId = options().attachmentId
  let count = 0
  let living = true

  /** Playlists need a fresh token for each load; guests carry it in the address. */
  async function freshAddress(): Promise<string> {
    if (!attachmentId || !source.includes('.m3u8')) return addressOf(source)
    const token = await dispatch('createM3u8TokenForMedia', {
      params: { attachmentId },
      useCloudFile: sys.cloudFileOpenFlag,
    })
    return ifOpenPreview('course') ? `${source}&access_token=${encodeURIComponent(token)}` : source
  }
  function fail(error: unknown): void {
    console.warn('video', error)
    state.hasFailed = true
    sys.UNMASK()
  }
  async function load(): Promise<void> {
    state.hasFailed = false
    const wanted = source
    try {
      const address = await freshAddress()
      if (!living || wanted !== source) return
      if (player) player.loadByUrl(address)
      else await create(address)
    } catch (failure) {
      if (living) fail(failure)
    }
  }
  async function create(address: string): Promise<void> {
    const Outside = await loadOutsidePlayer()
    if (!living) return
    if (Outside) new Outside({ ...outside(), source: address }, adopt)
    else state.isOwn = true // Our own takes its place, and loads once it is made.
  }

  function decorate(made: WebPlayer): WebPlayer & AnyPlayer {
    return Object.assign(made, {
      src: made.getSourceUrl(),
      duration: () => made.getDuration(),
      currentTime: (second?: number) => (second === undefined ? made.getCurrentTime() : void made.seek(second)),
      playbackRate: (rate: number) => made.setSpeed(rate),
      setSrc(address: string, itsAttachment?: string): void {
        flush()
        source = address
        attachmentId = itsAttachment ?? attachmentId
        state.hasFailed = false
        // A guest's playlist has no token yet.
        if (ifOpenPreview('course')) void load()
        else made.loadByUrl(address)
      },
    })
  }
  function adopt(made: WebPlayer): void {
    if (!living) return made.dispose()
    const own = (player = decorate(made))
    const lower = () => void (isStudyPage && sys.UNMASK())
    if (isStudyPage) sys.MASK(MASK_SECONDS)
    const on = (event: WebPlayerEvent, ...more: (() => void)[]) =>
      made.on(event, () => {
        if (living) for (const step of more) step()
      })
    const pass = (event: Parameters<Host['tell']>[0]) => () => tell(event, own)
    on('ready', lower, pass('ready'))
    on('loadeddata', lower, pass('loadeddata'))
    on('play', lower, pass('play'))
    on('pause', pass('pause'))
    on('ended', pass('ended'))
    on('timeupdate', () => void (state.time = made.getCurrentTime() || 0), pass('timeupdate'))
    on('showBar', pass('showBar'), () => {
      state.isBarShown = true
      const start = Number(options().start)
      if (start > 1 && start < (options().totalTime ?? 0)) reInitLocation()
    })
    on('hideBar', pass('hideBar'), () => void (state.isBarShown = false))
    on('error', () => {
      sys.UNMASK()
      if (++count <= SILENT_FAILURES) void load()
      else state.hasFailed = true
    })
    if (!isIOS && !source.includes('.mp3')) prepareElement(box.value?.querySelector('video'))
  }
  function adoptOwn(made: OwnPlayer): void {
    adopt(made)
    if (options().autoplay) made.play()
    void load()
  }
  /** Only outside players lose their cursor. */
  const reInitLocation = () => void (state.isOwn || repairCursor(box.value))

  /** What the options hold now, in the same element: a locked phone lets no other begin. */
  function change(): void {
    source = options().sources[0]?.src ?? ''
    attachmentId = options().attachmentId
    count = 0
    void load()
  }

  /** The member asks for it: it plays as soon as it can. */
  function retry(): void {
    player?.play()
    void load()
  }
  useEventListener(window, 'online', () => void (state.hasFailed && load()))

  onMounted(() => void (state.isOwn || load()))
  onBeforeUnmount(() => {
    living = false
    player?.dispose()
  })
  return { state, adoptOwn, reInitLocation, retry, change }
}
