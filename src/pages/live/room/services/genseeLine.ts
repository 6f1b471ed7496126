/*
 * Makes a `RoomLine` out of the channel that the first live service's script opens. The script and
 * the entry ticket are fetched side by side, then the channel's events are translated into news
 * and calls for the listener, while the page's actions go back through `channel.send`. Own chat
 * lines and questions pass through `lines` and `asked`, which the caller hands in, so that a
 * line's echo and the answer to its sending lead to the same id on the page.
 */
import { root } from '@/common/root'
import { RequestFailure } from '@/common/request/failure'
import { enterRoom } from '../../shared/live.api'
import type { LiveRoom } from '../../shared/live.types'
import { PLACES, type RoomLine, type RoomListener } from '../../shared/roomLine.types'
import type { GenseeCalls } from './genseeSdk.types'
import { loadLiveScript } from './liveScripts'
import type { makeOwnLines, OwnTalk } from './ownLines'

const PATIENCE = 8000
/** Opening the devices waits for the member's consent. */
const PATIENCE_FOR_MEMBER = 60_000

/** A room of the first live service, played in the page by its script. */
export async function joinGenseeRoom(
  { id }: LiveRoom,
  { news, call, connected, isHere }: RoomListener,
  { lines, asked }: OwnTalk,
): Promise<RoomLine> {
  const [sdk, { ticket, uid }] = await Promise.all([loadLiveScript('gensee'), enterRoom(id)])
  // The member may have gone while both were loading. Throwing before `openChannel` leaves no open
  // channel behind that nobody holds a line to close.
  if (!isHere()) throw new Error('left before the room was open')
  const channel = sdk.openChannel({
    room: id,
    ticket,
    uid,
    places: { player: PLACES.player, documents: PLACES.documents, own: PLACES.own },
  })
  const memberId = root.global.currentUser?.id ?? ''
  // Only the member's own uid has a known counterpart on the platform. With uid "u5" and platform
  // id "42", "u5" becomes "42", while "u6" stays as it is.
  const whose = (sender: string) => (sender === uid ? memberId : sender)

  channel.on('connection', ({ isOn }) => connected(isOn))
  channel.on('chat', (entries) =>
    news({
      chat: entries.map((one) => ({
        id: lines.nameOf(one.id, one.content, one.senderUid === uid),
        memberId: whose(one.senderUid),
        name: one.sender,
        text: one.content,
        time: Number(one.utctime),
        role: one.isHost ? 'host' : undefined,
      })),
    }),
  )
  // One batch may hold standing and canceled questions. The first go out as entries, the others as
  // ids to withdraw; both take their id from `asked.nameOf`, so a withdrawal hits the entry shown
  // before.
  channel.on('questions', (entries) =>
    news({
      questions: entries
        .filter(({ isCanceled }) => !isCanceled)
        .map((one) => ({
          id: asked.nameOf(one.id, one.question, one.submitorUid === uid),
          memberId: whose(one.submitorUid),
          name: one.submitor,
          text: one.question,
          time: Number(one.submitTime),
          answers: one.answers.map(({ answerBy, answer, answerTime }) => ({
            name: answerBy,
            text: answer,
            time: Number(answerTime),
          })),
        })),
      withdrawn: {
        ids: entries
          .filter(({ isCanceled }) => isCanceled)
          .map((one) => asked.nameOf(one.id, one.question, one.submitorUid === uid)),
      },
    }),
  )
  // The empty text and `false` keep `nameOf` from matching by text: a withdrawn line is found by
  // its id alone.
  channel.on('withdrawn', ({ ids, senderUid }) =>
    news({
      withdrawn: { ids: ids?.map((one) => lines.nameOf(one, '', false)), memberId: senderUid && whose(senderUid) },
    }),
  )
  channel.on('ban', ({ isAll, isOn }) =>
    news(isAll ? { isAllMuted: isOn, isAllAskingMuted: isOn } : { isMuted: isOn, isAskingMuted: isOn }),
  )
  channel.on('online', ({ count }) => news({ people: count }))
  // A switch that the event leaves out must stay out of the news too: `{ questions: false }` gives
  // just `{ isAskingOpen: false }`, without a word about the microphone.
  channel.on('switches', ({ questions, handsUp }) =>
    news({
      ...(questions !== undefined && { isAskingOpen: questions }),
      ...(handsUp !== undefined && { isMicOpen: handsUp }),
    }),
  )
  channel.on('signIn', ({ id: signId, time, title }) =>
    call({ kind: 'signIn', id: signId, seconds: Math.floor(time), title }),
  )
  channel.on('announcement', ({ content }) => news({ announcement: content }))
  channel.on('invitation', () => call({ kind: 'invited' }))
  channel.on('speakers', (speakers) => news({ speakers: speakers.map((one) => ({ ...one, id: whose(one.id) })) }))
  channel.on('microphone', ({ isOn, ...devices }) => news({ isSpeaking: isOn, devices }))
  channel.on('kickedOut', () => call({ kind: 'kickedOut' }))
  channel.on('over', () => news({ isOver: true }))

  /** The channel calls back when the service has answered, and never when it can't be reached. */
  const send = <K extends keyof GenseeCalls>(name: K, data: GenseeCalls[K], patience = PATIENCE) =>
    new Promise<string>((resolve, reject) => {
      // Code 0 stands for silence, 422 below for a refusal. An answer after the timeout changes
      // nothing, since a promise settles once.
      const timer = setTimeout(() => reject(new RequestFailure(0, {}, 'no answer from the room')), patience)
      channel.send(name, data, ({ data: answer, error }) => {
        clearTimeout(timer)
        if (error) reject(new RequestFailure(422, error, error.message))
        else resolve(answer.id ?? '')
      })
    })
  const write =
    (own: ReturnType<typeof makeOwnLines>, name: 'submitChat' | 'submitQuestion'): RoomLine['say'] =>
    (entry) =>
      own.deliver(entry, (refuse) => {
        // No timer is needed here, `deliver` has its own. If the line's echo came first, `nameOf`
        // has already taken it and `confirm` finds nothing left to do; an answer without an id
        // confirms the line under the page's own.
        channel.send(name, { content: entry.text, richtext: entry.text }, ({ data, error }) => {
          if (error) refuse(new RequestFailure(422, error, error.message))
          else own.confirm(data.id ?? entry.id, entry.id)
        })
      })
  return {
    say: write(lines, 'submitChat'),
    ask: write(asked, 'submitQuestion'),
    applyForMic: async (isOn) => void (await send('raiseHand', { isOn })),
    answerInvitation: async (isAccepted) => void (await send('answerInvitation', { isAccepted }, PATIENCE_FOR_MEMBER)),
    setDevices: async (devices) => void (await send('setDevices', devices)),
    hangUp: async () => void (await send('hangUp', {})),
    signIn: async (signId) => void (await send('signIn', { id: signId })),
    leave: () => channel.close(),
  }
}
