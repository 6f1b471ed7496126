/*
 * Plays a room through the container's native plug-in. Requests leave through `ask` as a plain
 * list that ends in a number; messages come back to `hear` as JSON, and their `code` picks a
 * handler from `answers`, which turns them into news or calls for the listener. Own lines wait in
 * `lines` and `asked` until their echo is read. The join call goes out only when the handlers
 * stand, and message 1 then marks the room as connected.
 */
import { startPlugin } from '@/bridge/startPlugin'
import { settings } from '@/common/settings/site'
import { getLocalBackendUrl, joinUrl } from '@/common/settings/settings'
import { getResourceUrl } from '@/common/settings/storedFiles'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useHomeStore } from '@/common/stores/home/home.store'
import { isLecturer, livePaths } from '../../shared/live.api'
import type { LiveRoom } from '../../shared/live.types'
import { PLACES, type RoomLine, type RoomListener } from '../../shared/roomLine.types'
import type { OwnTalk } from './ownLines'
import {
  type AndroidChat,
  type AndroidQuestion,
  type IosChat,
  type IosQuestion,
  makeQuestions,
  readChat,
} from './pluginMessages'

/** What the page asks of the plug-in, by number. */
const CALL = {
  join: 0,
  leave: 1,
  chat: 2,
  question: 3,
  hearChat: 4,
  hearQuestions: 5,
  back: 6,
  hearShare: 7,
  collect: 8,
  tip: 9,
  hearHands: 10,
  documents: 11,
  collectTip: 12,
}
/** iOS sends nothing that it wasn't asked to listen for. */
const LISTENERS = [CALL.hearChat, CALL.hearQuestions, CALL.back, CALL.hearShare, CALL.collect, CALL.hearHands]

const PATIENCE = 20_000

/** Where the room was opened from. */
export interface From {
  type?: string
  businessId?: string
  homeConfigId?: string
}

function addressOf(id: string, { type, businessId, homeConfigId }: From): string {
  // `businessId` goes in only together with `type`, empty if it is missing. Type "6" with "a&b"
  // gives "type=6&businessId=a%26b"; with nothing to tell, the query is empty and the "?" is left
  // out too.
  const query = new URLSearchParams({
    ...(type && { type, businessId: businessId ?? '' }),
    ...(homeConfigId && { homeConfigId }),
  }).toString()
  return `${joinUrl(getLocalBackendUrl(), livePaths.genseeDetail)}/${encodeURIComponent(id)}${query && `?${query}`}`
}
/** The native picture lies below the page's header: its height, as a part of the page's width. */
function headerRatio(): number {
  // Measured once, at joining, so the header has to be on the page by then; without one the ratio
  // is 0. A header that ends at 44 px on a page 375 px wide gives about 0.117.
  const header = document.getElementById(PLACES.player)?.closest('.view')?.querySelector<HTMLElement>('.view-header')
  return (header?.getBoundingClientRect().bottom ?? 0) / document.body.clientWidth
}

/** A room of the first live service in the container: its live plug-in draws picture and documents over the page, and lets members speak by itself. */
export async function joinPluginRoom(
  { id }: LiveRoom,
  { news, call, connected, isHere }: RoomListener,
  from: From,
  { lines, asked }: OwnTalk,
): Promise<RoomLine> {
  const { id: memberId = '', fullName = '', name = '' } = root.global.currentUser ?? {}
  const { genseeUid } = useHomeStore()
  // An empty `genseeUid` gives way to the platform's id, so that messages can be compared with
  // `uid` either way.
  const me = { id: memberId, uid: genseeUid || memberId, name: fullName }
  const readQuestion = makeQuestions(me, asked)
  // A failed check counts as no: the member still enters, without the right to broadcast.
  const mayPublish = await isLecturer('gensee', id).catch(() => false)
  // Stands before the timer and the join call, so that there is nothing to undo for a member who
  // has gone.
  if (!isHere()) throw new Error('left before the room was open')
  const isIos = Boolean(window.Gensee)
  let isLeft = false
  // A plug-in that says nothing counts as a lost connection: the page offers to try again.
  const silence = setTimeout(() => connected(false), PATIENCE)

  /** By the number of the plug-in's message. */
  const answers: Record<number, (data: unknown) => void> = {
    0: (tip) => tip && call({ kind: 'tip', text: String(tip) }),
    // Without clearing the timer, a connected room would be reported as lost after 20 seconds. If
    // this message comes later than that, it still reports the connection.
    1: () => {
      clearTimeout(silence)
      connected(true)
      if (isIos) for (const code of LISTENERS) ask(code)
    },
    3: (data) => news({ chat: [readChat(data as AndroidChat | IosChat, me, lines)] }),
    4: (data) => news(readQuestion(data as AndroidQuestion | IosQuestion)),
    5: () => call({ kind: 'leave' }),
    6: () => call({ kind: 'share' }),
    7: () => call({ kind: 'collect' }),
    8: (data) => news(readQuestion(data as AndroidQuestion | IosQuestion)),
    9: () => (document.activeElement as HTMLElement | null)?.blur(),
    10: (text) => call({ kind: 'tip', text: String(text) }),
    12: (isOn) => news({ isMuted: isTrue(isOn) }),
    13: (isOn) => news({ isAskingMuted: isTrue(isOn) }),
    14: (isOn) => news({ isAllMuted: isTrue(isOn) }),
    15: (isOn) => news({ isAllAskingMuted: isTrue(isOn) }),
    16: () => news({ isOver: true }),
    // Matched by id alone: with no text and `false`, a waiting line of the same wording can't be
    // taken for it.
    17: (line) => news({ withdrawn: { ids: [lines.nameOf(idIn(line, 'msgId'), '', false)] } }),
    18: (user) => news({ withdrawn: { memberId: idIn(user, 'id') } }),
  }
  function hear(text: unknown): void {
    if (isLeft) return
    const { code, data } = JSON.parse(String(text)) as { code: number | string; data?: unknown }
    // Codes come as numbers or as texts, and 3 and "3" reach the same handler. A code without a
    // handler is passed over.
    answers[Number(code)]?.(data)
  }
  const ask = (code: number, ...list: unknown[]) => {
    // The number goes last, behind however many values a call has. iOS gets a copy, so the two
    // lists don't share one array.
    const params = [...list, code]
    quietly(
      'live plug-in',
      startPlugin('genseeBusiness', { androidParams: params, iosParams: [...params], androidSuc: hear, iosSuc: hear }),
    )
  }

  const at = (path: string) => joinUrl(getLocalBackendUrl(), path)
  // The values carry no names, only places: 17 of them, then the number 0 as the 18th. Adding or
  // moving one shifts all that follow.
  ask(
    CALL.join,
    at(livePaths.access),
    addressOf(id, from),
    `${at(livePaths.systemCollect)}?businessId=`,
    id,
    localStorage.getItem('save_cookie') ?? '',
    fullName,
    getResourceUrl(),
    at(livePaths.nativeCover),
    name,
    'live',
    mayPublish,
    `${settings().global.backendUrl}${livePaths.putMobile}`,
    memberId,
    at(livePaths.judgeLecture),
    genseeUid,
    at(livePaths.genseeEnter),
    headerRatio(),
  )
  const byItself = () => Promise.resolve()
  return {
    // A chat line takes its id along and can be known by it in the echo. A question goes out as
    // text alone, so its echo is matched by the text. Neither uses `refuse`: without an echo, the
    // timer in `deliver` fails them.
    say: (entry) => lines.deliver(entry, () => ask(CALL.chat, entry.text, entry.id)),
    ask: (entry) => asked.deliver(entry, () => ask(CALL.question, entry.text)),
    applyForMic: byItself,
    answerInvitation: byItself,
    setDevices: byItself,
    hangUp: byItself,
    signIn: byItself,
    showCollected(isCollected, tip) {
      ask(CALL.collect, isCollected)
      ask(CALL.tip, tip)
      ask(CALL.collectTip, tip)
    },
    showDocuments: (isOn) => ask(CALL.documents, isOn),
    leave() {
      // Set before the plug-in is told, so that whatever it still says about this room is dropped
      // in `hear`.
      isLeft = true
      clearTimeout(silence)
      if (isIos) ask(CALL.back, 'leave')
      else ask(CALL.leave)
    },
  }
}
/**
 * Flags come as booleans, numbers or texts; whatever isn't listed here, a missing one included,
 * counts as off.
 */
const isTrue = (flag: unknown) => flag === true || flag === 1 || flag === '1' || flag === 'true'
/**
 * The id may lie in a field or be the data itself: `{ msgId: 'x' }` and `'x'` both give "x", and
 * null gives an empty text.
 */
const idIn = (data: unknown, field: string) => String((data as Record<string, unknown> | null)?.[field] ?? data ?? '')
