import { onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import type { RoomCall, RoomLine, RoomNews } from '../shared/roomLine.types'
import { joinSiteRoom } from './siteLine'
import { useTalk } from './useTalk'

/** The member's place in a live room. It ends with the page, whatever is still on its way. */
export function useLiveRoom(id: string, onCall: (call: RoomCall) => void) {
  const room = reactive<Omit<RoomNews, 'chat' | 'questions'>>({})
  const line = shallowRef<RoomLine>()
  const isConnected = ref(true)
  let isLeft = false
  let isJoining = false

  const joined = (): RoomLine => {
    if (!line.value) throw new RequestFailure(0, {}, 'not in the room')
    return line.value
  }
  const chat = useTalk(async (entry) => joined().say(entry))
  const questions = useTalk(async (entry) => joined().ask(entry))

  async function join(): Promise<void> {
    if (line.value || isJoining) return
    isJoining = true
    try {
      const own = await joinSiteRoom(id, {
        news({ chat: lines, questions: asked, ...rest }) {
          if (isLeft) return
          Object.assign(room, rest)
          if (lines) chat.merge(lines)
          if (asked) questions.merge(asked)
        },
        call: (call) => isLeft || onCall(call),
        connected: (is) => (isConnected.value = is),
      })
      if (isLeft) own.leave()
      else line.value = own
    } catch (failure) {
      isConnected.value = false
      console.warn('live room', failure)
    } finally {
      isJoining = false
    }
  }
  onScopeDispose(() => {
    isLeft = true
    line.value?.leave()
    line.value = undefined
  })
  return { room, chat, questions, joined, isConnected, join }
}
