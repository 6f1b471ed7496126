/*
 * Serves the socket side of a live room. A connection is checked first, then seated and given the
 * whole state of the room once; after that each request changes the shared room record, and what
 * others have to see goes out through `tellRoom`. Handlers report through their `answer` callback,
 * with null for success and a refusal with a code otherwise. The record lives in the state under
 * 'live rooms', so changes made to it elsewhere count here too.
 */
import { inLanguage } from '~/local/site/texts'
import { say, type SiteSockets, type SocketCall } from '~/local/site/types'
import type { Gift, Speaker, TalkEntry } from '../shared/roomLine.types'
import { giftsIn } from './services/gifts'
import { hostOf, isHostOf, makeLiveBook, makePortraits, placeOf, tellRoom } from './liveBook'

type Answer = (refusal: { errorCode: string; message: string } | null) => void

/** The room itself: everybody who is in hears everybody. Where no host sits at the desk, whoever raises a hand is invited a moment later. */
function serve(socket: Parameters<SiteSockets[string]>[0], call: SocketCall): void {
  const { company, member, query, emit } = call
  const room = call.state('live rooms', makeLiveBook).get(query.room ?? '')
  // Stands before any handler or entry in `room.here`, so an unknown room or a banned member
  // leaves no trace.
  if (!room || room.banned?.has(member.id)) return void socket.disconnect(true)
  const host = hostOf(emit, room)
  // Whoever writes is named in their own language.
  const nameOf = () => inLanguage(query.lang === 'en' ? 'en' : 'zh_cn', () => member.fullName)
  /** Beside those on this machine a part of all who ever came. */
  const people = () => new Set(room.here.values()).size + Math.round((room.visitors ?? 0) / 3)
  // Stores and tells the same full list in one step, so the record and the news can't differ.
  const speakers = (next: Speaker[]) => tellRoom(emit, room, { speakers: (room.speakers = next) })
  // Harmless for somebody who never spoke: hand and invitation are cleared quietly, and news goes
  // out only if the member was on the list.
  const stopSpeaking = () => {
    room.handsUp.delete(member.id)
    room.invited.delete(member.id)
    if (room.speakers.some(({ id }) => id === member.id)) speakers(room.speakers.filter(({ id }) => id !== member.id))
  }

  void socket.join(placeOf(room.id))
  // Keyed by socket, so a member with two tabs has two entries, which the Set in `people` counts
  // once. It has to be set before the first `people()`. With two members here and 218 visitors the
  // count is 2 + 73 = 75.
  room.here.set(socket.id, member.id)
  const { chat, questions, isAskingOpen, isMicOpen, isAllMuted, hasNoGifts } = room
  socket.emit('news', {
    room: room.id,
    stream: company.files.video.path,
    page: company.files.picture.path,
    chat,
    questions,
    isAskingOpen,
    isMicOpen,
    hasNoGifts,
    isAllMuted,
    announcement: room.announcement,
    isMuted: room.muted.has(member.id),
    speakers: room.speakers,
    people: people(),
    isOver: room.status === 3,
  })
  tellRoom(emit, room, { people: people() })

  // Makes the handler for one list, so that chat and questions share the muting rule and the check
  // for repeated ids.
  const take =
    (list: 'chat' | 'questions') =>
    ({ id, text }: { id: string; text: string }, answer: Answer) => {
      if (room.muted.has(member.id) || room.isAllMuted)
        return answer({ errorCode: 'muted', message: say('您已被禁言', 'You have been muted') })
      // Sent again after a lost answer: it stands already.
      if (!room[list].some((entry) => entry.id === id)) {
        const entry: TalkEntry = {
          id,
          memberId: member.id,
          name: nameOf(),
          text: String(text),
          time: Math.floor(Date.now() / 1000),
          role: isHostOf(room, member) ? 'host' : undefined,
          portrait: call.state('live portraits', makePortraits).get(member.id),
        }
        room[list].push(entry)
        tellRoom(emit, room, { [list]: [entry] })
      }
      answer(null)
    }
  socket.on('say', take('chat'))
  socket.on('ask', take('questions'))
  socket.on('give', ({ id }: Gift, answer: Answer) => {
    // A picture of the sender's choice would be asked for by every visitor's phone.
    const gift = giftsIn(query.lang === 'en').find((one) => one.id === id)
    if (!gift) return answer({ errorCode: 'gone', message: say('礼物不存在', 'There is no such gift') })
    // Kept as a chat line without text, so those who come later receive it with the chat and tell
    // it by its `gift` field.
    const entry: TalkEntry = {
      id: `gift ${room.chat.length}`,
      memberId: member.id,
      name: nameOf(),
      text: '',
      time: Math.floor(Date.now() / 1000),
      gift: { id, name: gift.name, picture: gift.image_url, isOwn: gift.source_status === 1 },
    }
    room.chat.push(entry)
    tellRoom(emit, room, { chat: [entry] })
    answer(null)
  })
  socket.on('applyForMic', (isOn: boolean, answer: Answer) => {
    room.handsUp[isOn ? 'add' : 'delete'](member.id)
    answer(null)
    const isHosted = (room.hostedUntil ?? 0) > Date.now()
    // The hand is looked at again after the second, since it may have been lowered or the member
    // may have gone. Without `hostedUntil` the room counts as not hosted.
    if (isOn && !isHosted) setTimeout(() => room.handsUp.has(member.id) && host.invite(member.id), 1000)
  })
  socket.on('answerInvitation', (isAccepted: boolean, answer: Answer) => {
    // Declining needs no invitation. Accepting uses it up, because `stopSpeaking` removes it,
    // along with an old place on the list that would otherwise stand twice.
    if (isAccepted && !room.invited.has(member.id))
      return answer({ errorCode: 'uninvited', message: say('邀请已失效', 'The invitation has ended') })
    stopSpeaking()
    if (isAccepted)
      speakers([...room.speakers, { id: member.id, name: nameOf(), hasCamera: true, hasMicrophone: true }])
    answer(null)
  })
  socket.on('setDevices', (devices: Partial<Speaker>, answer: Answer) => {
    // Both flags are written each time: a request with `hasCamera` alone turns the microphone off.
    speakers(
      room.speakers.map((one) =>
        one.id === member.id
          ? { ...one, hasCamera: Boolean(devices.hasCamera), hasMicrophone: Boolean(devices.hasMicrophone) }
          : one,
      ),
    )
    answer(null)
  })
  socket.on('hangUp', (_: unknown, answer: Answer) => {
    stopSpeaking()
    answer(null)
  })
  socket.on('signIn', (id: string, answer: Answer) => {
    // Roll and member make one entry of a Set, so signing in twice counts once.
    room.signedIn.add(`${id} ${member.id}`)
    answer(null)
  })
  socket.on('disconnect', () => {
    // Goes before the count below, which must no longer include this socket.
    room.here.delete(socket.id)
    stopSpeaking()
    tellRoom(emit, room, { people: people() })
  })
}
export const sockets: SiteSockets = { '/live-room': serve }
