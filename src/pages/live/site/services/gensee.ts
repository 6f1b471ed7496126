/** Stands for the script of the first live service: its rooms are the site's own. */
import type {
  GenseeAnswer,
  GenseeCalls,
  GenseeChannel,
  GenseeEvents,
  GenseeSdk,
} from '../../room/services/genseeSdk.types'
import type { RoomNews, TalkEntry } from '../../shared/roomLine.types'
import { clear, drawPage, drawStream, type Refusal, takeSeat } from './seat'
import { uidOf } from './uids'

/**
 * Opens one channel: the seat's news become events of this service, and what is sent becomes
 * messages to the room. Member ids go out through `uidOf`, and `uid` is compared in that form.
 */
const openChannel: GenseeSdk['openChannel'] = ({ room, ticket, uid, places }) => {
  const at = (id: string) => document.getElementById(id)
  const listeners = new Map<string, ((payload: never) => void)[]>()
  // An event that nobody listens to is dropped and not kept for later, so listeners have to be
  // there before the first news.
  const raise = <K extends keyof GenseeEvents>(event: K, payload: GenseeEvents[K]) =>
    listeners.get(event)?.forEach((listener) => listener(payload as never))
  const chatLine = ({ id, text, name, memberId, time, role }: TalkEntry) => ({
    id,
    content: text,
    sender: name,
    senderUid: uidOf(memberId),
    utctime: String(time),
    isHost: role === 'host',
  })
  const question = ({ id, text, name, memberId, time, answers = [] }: TalkEntry) => ({
    id,
    submitor: name,
    submitorUid: uidOf(memberId),
    question: text,
    submitTime: String(time),
    answers: answers.map((one) => ({ answerBy: one.name, answer: one.text, answerTime: String(one.time) })),
  })
  let devices = { hasCamera: false, hasMicrophone: false }
  let isSpeaking = false
  // Sets `isSpeaking` while it builds the payload, so the flag and the event can't disagree.
  const microphone = (isOn: boolean) => raise('microphone', { isOn: (isSpeaking = isOn), ...devices })
  // Ends speaking on this side only; the room is told by the call of the same name below. `seat`
  // is declared further down, which works because nothing calls this before `takeSeat` has
  // returned.
  function hangUp(): void {
    seat.closeDevices()
    clear(at(places.own))
    microphone(false)
  }

  // A missing field means no change, while false and 0 are news, hence the comparisons with
  // undefined.
  function tell(news: RoomNews): void {
    // The first news comes again after a reconnection; a video that stands already isn't started
    // anew.
    if (news.stream && !at(places.player)?.querySelector('video')) drawStream(at(places.player), news.stream)
    if (news.page) drawPage(at(places.documents), news.page)
    if (news.chat) raise('chat', news.chat.map(chatLine))
    if (news.questions) raise('questions', news.questions.map(question))
    if (news.withdrawn) raise('withdrawn', { ids: news.withdrawn.ids, senderUid: uidOf(news.withdrawn.memberId) })
    if (news.people !== undefined) raise('online', { count: news.people })
    if (news.isAskingOpen !== undefined) raise('switches', { questions: news.isAskingOpen })
    if (news.isMicOpen !== undefined) raise('switches', { handsUp: news.isMicOpen })
    if (news.isMuted !== undefined) raise('ban', { isAll: false, isOn: news.isMuted })
    if (news.isAllMuted !== undefined) raise('ban', { isAll: true, isOn: news.isAllMuted })
    if (news.speakers) {
      // Translated before the comparison below, because `uid` would match no plain member id.
      const speakers = news.speakers.map((one) => ({ ...one, id: uidOf(one.id) }))
      raise('speakers', speakers)
      // The host, or a lost connection, took the microphone away.
      if (isSpeaking && !speakers.some(({ id }) => id === uid)) hangUp()
    }
    if (news.announcement !== undefined) raise('announcement', { content: news.announcement })
    if (news.isOver) raise('over', undefined)
  }
  const seat = takeSeat(
    { room, ticket },
    {
      news: tell,
      call(call) {
        if (call.kind === 'invited') raise('invitation', undefined)
        if (call.kind === 'kickedOut') raise('kickedOut', undefined)
        if (call.kind === 'signIn') raise('signIn', { id: call.id, time: call.seconds, title: call.title })
      },
      connected: (isOn) => raise('connection', { isOn }),
    },
  )

  // Each call settles with its message to the room. The id is used by chat and questions alone.
  const calls: { [K in keyof GenseeCalls]: (data: GenseeCalls[K], id: string) => Promise<void> } = {
    submitChat: ({ content }, id) => seat.send('say', { id, text: content }),
    submitQuestion: ({ content }, id) => seat.send('ask', { id, text: content }),
    raiseHand: ({ isOn }) => seat.send('applyForMic', isOn),
    // Devices are opened before the room hears of it, so nobody becomes a speaker whose microphone
    // failed. That failure is given an `errorCode`, without which `send` wouldn't report it.
    async answerInvitation({ isAccepted }) {
      if (isAccepted)
        devices = await seat
          .openDevices(at(places.own))
          .catch(() => Promise.reject({ errorCode: '90403', message: '' } satisfies Refusal))
      try {
        await seat.send('answerInvitation', isAccepted)
        if (isAccepted) await seat.send('setDevices', devices)
      } catch (failure) {
        // The devices may be open by now, though the room didn't take the answer or the settings.
        hangUp()
        throw failure
      }
      // Comes last: until the flag is set, a list of speakers without this member ends nothing.
      if (isAccepted) microphone(true)
    },
    async setDevices(wanted) {
      seat.turn((devices = wanted))
      await seat.send('setDevices', wanted)
    },
    async hangUp() {
      // This is the function further up, since a method's name isn't in scope in its own body. The
      // devices close at once, without waiting for the room.
      hangUp()
      await seat.send('hangUp')
    },
    signIn: ({ id }) => seat.send('signIn', id),
  }
  return {
    // Makes a new array for each addition, so a listener added while an event is being raised
    // waits for the next one.
    on: (event, listener) =>
      void listeners.set(event, [...(listeners.get(event) ?? []), listener as (payload: never) => void]),
    send(name, data, done) {
      // The service names each line itself.
      const id = `g${Date.now().toString(36)}${Math.random().toString(36).slice(2, 8)}`
      // The id is there in both cases, `error` only with a refusal such as `muted`.
      const answer = (error?: Refusal): GenseeAnswer => ({ data: { id }, error })
      // A service that can't be reached doesn't call back.
      calls[name](data, id).then(
        () => done(answer()),
        (failure: Partial<Refusal>) => failure.errorCode && done(answer(failure as Refusal)),
      )
    },
    close() {
      // Goes first, so that no news draws into the places emptied next.
      seat.leave()
      for (const id of Object.values(places)) clear(at(id))
    },
  } satisfies GenseeChannel
}
Object.assign(window, { GS: { openChannel } satisfies GenseeSdk })
