import { nextTick, onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { codeOf, RequestFailure } from '@/common/request/failure'
import type { LiveRoom, ServiceName } from '../shared/live.types'
import { PLACES, type RoomCall, type RoomLine, type RoomNews } from '../shared/roomLine.types'
import { joinRoom } from './services/joinRoom'
import { makeOwnTalk } from './services/ownLines'
import type { From } from './services/pluginLine'
import { useTalk } from './useTalk'

/** The member's place in a live room. It ends with the page, whatever is still on its way. */
export function useLiveRoom(service: ServiceName, from: From, onCall: (call: RoomCall) => void) {
  const room = reactive<Omit<RoomNews, 'chat' | 'questions' | 'withdrawn'>>({})
  const line = shallowRef<RoomLine>()
  const isConnected = ref(true)
  let isJoining = false
  /** What a line says after it was left counts no more. */
  let turn = 0

  const own = makeOwnTalk()
  const joined = (): RoomLine => {
    if (!line.value) throw new RequestFailure(0, {}, 'not in the room')
    return line.value
  }
  const hasPortraits = service === 'vhall'
  const chat = useTalk(async (entry) => joined().say(entry), hasPortraits)
  const questions = useTalk(async (entry) => joined().ask(entry), hasPortraits)

  /** Comes in, or in again after the connection was lost. */
  async function join(live: LiveRoom): Promise<void> {
    if (isJoining || (line.value && isConnected.value)) return
    isJoining = true
    leave()
    const ours = ++turn
    const isOurs = () => ours === turn
    room.isOver = false
    try {
      // The services draw into the page's elements.
      await nextTick()
      const found = await joinRoom(
        service,
        live,
        {
          news({ chat: lines, questions: asked, withdrawn, ...rest }) {
            if (!isOurs()) return
            Object.assign(room, rest)
            if (lines) chat.merge(lines)
            if (asked) questions.merge(asked)
            if (withdrawn) for (const talk of [chat, questions]) talk.withdraw(withdrawn)
          },
          call: (call) => isOurs() && onCall(call),
          connected: (is) => isOurs() && (isConnected.value = is),
          isHere: isOurs,
        },
        from,
        own,
      )
      if (isOurs()) line.value = found
      else found.leave()
    } catch (failure) {
      console.warn('live room', failure)
      if (!isOurs()) return
      isConnected.value = false
      // A refusal says why; a lost connection shows by itself.
      if (codeOf(failure)) showFailure(failure)
    } finally {
      isJoining = false
    }
  }
  function leave(): void {
    turn++
    const left = line.value
    line.value = undefined
    try {
      left?.leave()
    } catch (error) {
      // A service's script may throw whatever it likes: the member goes.
      console.warn('leaving the live room', error)
    }
    for (const place of Object.values(PLACES)) document.getElementById(place)?.replaceChildren()
    Object.assign(room, { isSpeaking: false, isCallIn: false })
  }
  onScopeDispose(leave)
  return { room, line, chat, questions, joined, isConnected, join, leave }
}
