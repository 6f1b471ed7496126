/*
 * Plays the native video player with a video element and a row of buttons in a layer over the
 * page. Commands enter through command, which looks up a handler in ACTIONS; the handlers work on
 * the one shared player record. What the video does, and what press reports for a button, goes
 * back as JSON with a numeric code through tell. A startup command must come first, since the
 * others find no player to work on until load has made one.
 */
import type { NativePlayerLoadRequest } from '@/contracts/players'
import { VIDEO_CONST as V } from '@/bridge/plugins/videoConst'
import { type Answer, kind, later, raise } from './device'
import { readFile } from './files'
import { element, layer } from './sheet'

const STYLE = `
:host{z-index:var(--z,2147481000)!important}
.player{position:absolute;inset:0 0 auto;background:#000;color:#fff;pointer-events:auto}
.player.wide{bottom:0}.player.small{inset:auto 8px 90px auto;width:45%}
video{display:block;width:100%;height:var(--height,56.25vw);background:#000}.wide video{height:100%}
.tools{display:flex;overflow-x:auto;gap:2px;padding:2px}.tools button{flex:none;min-height:32px;padding:0 8px;border-radius:6px;background:#33424f;font-size:12px}
.tip{position:absolute;inset:auto 0 44px;margin:0;padding:4px 10px;background:rgba(0,0,0,.6);font-size:13px}.tip:empty{display:none}`

/** What the player's own buttons tell the page. */
const BUTTONS: Record<string, number> = {
  back: V.VIDEO_BACK,
  full: V.FULL_SCREEN_CB_CODE,
  audio: V.VIDEO_CHANGE_AUDIO,
  catalogue: V.CLICK_COUESE_CATALOG,
  settings: V.PLAYER_SETTING,
  note: V.QUICK_NOTE,
  editNote: V.EDIT_NOTE,
  share: V.SHOW_SHARE_MODAL,
  next: V.PLAYER_NEXT_SECTION,
  again: V.PLAYER_AGAIN,
  segments: V.CLICK_KNOWLEDGE_SEGMENT,
  skipQuiz: V.CLICK_INTERACTIVE_LEARNING_SKIP,
  addOne: V.CLICK_BARRAGE_ADD_ONE,
  flush: V.VIDEO_PROGRESS_FLUSH,
  idle: V.VIDEO_TIP_TIME,
  pip: V.START_PIP_CB_CODE,
  endPip: V.STOP_PIP_CB_CODE,
}
/**
 * These get a visible button; the other names in BUTTONS can only be pressed by calling press.
 */
const IN_TOOLS = ['back', 'full', 'audio', 'catalogue', 'settings', 'note', 'share', 'segments', 'pip', 'endPip']
/** The page's own pop-ups open behind the player, so it steps back until it is called to the front. */
const STEPS_BACK = ['catalogue', 'settings', 'share', 'segments', 'note', 'editNote']
/** Time updates must follow each other in under a second. */
const TELL_EVERY = 250

interface Player {
  request: NativePlayerLoadRequest
  video: HTMLVideoElement
  frame: HTMLElement
  host: HTMLElement
  tip: HTMLElement
  quality: number
  barrage: Record<string, unknown>[]
  chapter: string
  end: () => void
}
/**
 * At most one exists: load ends the former player before it makes the next, and end clears this
 * variable.
 */
let player: Player | undefined
/**
 * The hash without its "#" at the moment the small window opened, handed back when it ends; empty
 * if none was opened before.
 */
let pagePath = ''
/** The page handles every answer in the same way, whichever command it came for: the latest callback gets them all. */
let tell: Answer = () => undefined

const send = (code: number, more: Record<string, unknown> = {}) => tell(JSON.stringify({ code, ...more }))
/**
 * The duration is NaN until the video's metadata has arrived and is then told as "0.0"; 198.04
 * becomes "198.0".
 */
const seconds = (value: number) => (Number.isFinite(value) ? value : 0).toFixed(1)

async function load(text: string): Promise<void> {
  // Stops the former player's timer and handlers, which would otherwise keep sending into the same
  // callback.
  player?.end()
  const request = JSON.parse(text) as NativePlayerLoadRequest
  const src = request.options.sources[0]?.src ?? ''
  const { root, close } = layer()
  const host = root.host as HTMLElement
  // Browsers may refuse to autoplay with sound before the user has touched the page, so the video
  // is muted under browser automation.
  const video = element('video', {
    playsInline: true,
    autoplay: request.options.autoplay ?? true,
    muted: navigator.webdriver,
  })
  const tip = element('p', { className: 'tip' })
  const tools = element(
    'div',
    { className: 'tools' },
    ...IN_TOOLS.map((name) => element('button', { textContent: name, onclick: () => press(name) })),
  )
  const frame = element('div', { className: 'player' }, video, tip, tools)
  root.append(element('style', { textContent: STYLE }), frame)
  // Feeds the --height variable in STYLE. Without it the video takes 56.25vw, which is 16:9 at
  // full width: 225 px on a screen 400 px wide.
  if (request.options.customHeight) host.style.setProperty('--height', request.options.customHeight)
  video.onclick = () => void (video.paused ? video.play() : video.pause())
  const telling = setInterval(() => {
    // Below readyState 3 the video has no data for the next frame, so a stalled video reports no
    // progress, just like a paused one.
    if (video.paused || video.ended || video.readyState < 3) return
    // Duration first, then position: 3.5 seconds into a video of 200 gives "200.0&3.5".
    send(V.PROGRESS_CB_CODE, { data: `${seconds(video.duration)}&${seconds(video.currentTime)}` })
    send(V.PLAYING_CB_CODE)
  }, TELL_EVERY)
  const own = (player = {
    request,
    video,
    frame,
    host,
    tip,
    quality: 2,
    barrage: [],
    chapter: '',
    // Takes down everything that load set up. It compares with own, so that it only clears the
    // shared variable while that still holds this very player.
    end() {
      clearInterval(telling)
      // Must come before close: taking a playing video out of the page pauses it, and that would
      // be sent as if the member had paused.
      video.onplay = video.onpause = video.onended = video.onloadeddata = null
      // Frees the file when it came from the phone; for a plain web address this does nothing.
      URL.revokeObjectURL(video.src)
      video.removeAttribute('src')
      // Loading without a source makes the element drop its media and stop fetching.
      video.load()
      close()
      if (player === own) player = undefined
    },
  })
  later(() => send(V.PREPARE_CB_CODE))
  video.onloadeddata = () => send(V.START_CB_CODE)
  video.onplay = () => send(V.PLAY_CB_CODE)
  video.onpause = () => send(V.PAUSE_CB_CODE)
  video.onended = () => send(V.COMPLETE_CB_CODE)
  // Set after the handlers, so that none of the video's events is missed. Files on the phone need
  // an object URL, as the page can't load a "file:" address itself.
  video.src = src.startsWith('file:') ? URL.createObjectURL(await readFile(src)) : src
}

/**
 * Even in front, the player stays below the phone's own sheets, whose z-index is 2147482000, so
 * dialogs remain reachable.
 */
const front = (isFront: boolean) => player?.host.style.setProperty('--z', isFront ? '2147481000' : '0')

/** The member taps one of the player's buttons. */
export function press(name: string, fields: Record<string, unknown> = {}): void {
  const code = BUTTONS[name]
  if (!player || code === undefined)
    throw new Error(player ? `the player has no button "${name}"` : 'no player is open')
  const { video, frame, quality, barrage } = player
  const at = seconds(video.currentTime)
  const item = barrage[0] ?? {}
  // Extra fields for some buttons; the others send just their code and what the caller passes.
  // HarmonyOS gets the barrage item as JSON text in data, the other kinds get its fields directly.
  const own: Record<string, Record<string, unknown>> = {
    settings: { videoRate: video.playbackRate, videoDef: quality },
    note: kind === 'ios' ? { currentTime: at } : { data: at },
    addOne: kind === 'harmony' ? { data: JSON.stringify({ ...item, ...fields }) } : item,
    idle: { data: '0' },
  }
  if (name === 'full') frame.classList.toggle('wide')
  if (name === 'pip' || name === 'endPip') frame.classList.toggle('small', name === 'pip')
  if (name === 'pip') pagePath = location.hash.slice(1)
  // It stays back until bringVideoToFront, or allButtonClickStatus with 1, calls it forward.
  if (STEPS_BACK.includes(name)) front(false)
  // The caller's fields come last, so a test can override a value such as videoRate.
  send(code, { ...own[name], ...fields })
  // The small window leads back to the page that it came from.
  if (name === 'endPip') raise('stopPip', {}, { toDetailFlag: true, routerPath: pagePath })
}

const write = (text: unknown) => {
  if (player) player.tip.textContent = String(text ?? '')
}

/** By the names of the plug-in's actions on Android and iOS; HarmonyOS calls two of them otherwise. */
const ACTIONS: Record<string, (argument: unknown) => unknown> = {
  startup: (text) => load(String(text)),
  play: () => player?.video.play(),
  pause: () => player?.video.pause(),
  seekTo: (second) => {
    if (player) player.video.currentTime = Number(second)
  },
  release: () => player?.end(),
  display: (shown) => {
    if (player) player.host.hidden = !shown
  },
  wifiTip: (on) => (on ? player?.video.pause() : undefined),
  courseTimeTip: () => write('idle'),
  updateCompletedProgress: () => undefined,
  bringVideoToFront: () => front(true),
  showContinuePlayPrompt: (text) => write((JSON.parse(String(text)) as { playerEndText?: string }).playerEndText),
  setVideoRate: (rate) => {
    if (player) player.video.playbackRate = Number(rate)
  },
  setVideoQuality: (quality) => {
    if (player) player.quality = Number(quality)
  },
  // Compared as text, so 1 and "1" both bring the player to the front; any other value sends it
  // back.
  allButtonClickStatus: (state) => front(String(state) === '1'),
  showTipInPip: write,
  showInteractiveQuizzes: () => player?.video.pause(),
  enterInteractive: () => write('quiz'),
  showChapter: (name) => {
    if (player) player.chapter = String(name)
    write(name)
  },
  closeInteractiveQuizzes: () => write(''),
  updateQuestionBarrageInfo: (items) => {
    if (player) player.barrage = JSON.parse(String(items)) as Record<string, unknown>[]
  },
}
const OTHER_NAMES: Record<string, string> = {
  startUp: 'startup',
  showWillEnterInteractiveTip: 'enterInteractive',
  showKnowledgeSegment: 'showChapter',
}

export function command(action: string, list: unknown[], success?: Answer, failure?: Answer): void {
  // Set before the action runs, because the events it causes go to tell. A command without a
  // callback leaves the former one in place.
  if (success) tell = success
  const run = ACTIONS[OTHER_NAMES[action] ?? action]
  // Running the action inside then turns a thrown error, such as unreadable JSON, into a
  // rejection. It reaches failure in the same way as a play() that the browser refuses or an
  // unknown action.
  later(
    () =>
      void Promise.resolve()
        .then(() => (run ? run(list[0]) : Promise.reject(new Error(`no player action "${action}"`))))
        .catch((error: unknown) => {
          console.warn('native player', action, error)
          failure?.(String(error))
        }),
  )
}
export const commandNames = [...Object.keys(ACTIONS), ...Object.keys(OTHER_NAMES)]

/** For tests: what the native player shows. */
export const playerState = () =>
  player && {
    request: player.request,
    time: player.video.currentTime,
    duration: player.video.duration,
    paused: player.video.paused,
    rate: player.video.playbackRate,
    quality: player.quality,
    chapter: player.chapter,
    tip: player.tip.textContent,
    shown: !player.host.hidden,
    video: player.video,
  }
