import { page, refuse, say, type SiteAnswers, type SiteCall, type SiteSockets, type SocketCall } from '~/local/site/types'
import { inLanguage } from '~/local/site/texts'
import type { LiveRoom } from '../shared/live.types'
import type { Speaker, TalkEntry } from '../shared/roomLine.types'
import { type BookedRoom, hostOf, makeLiveBook, placeOf, tellRoom } from './liveBook'

const book = ({ state }: Pick<SiteCall, 'state'>) => state('live rooms', makeLiveBook)
const MINUTE = 60_000

function record({ company }: SiteCall, { id, status, startTime, minutes, scores }: BookedRoom): LiveRoom {
  const { name, description, cover } = [...Object.values(company.lives), ...Object.values(company.liveClasses)].find((thing) => thing.id === id)!
  const given = [...scores.values()]
  return {
    id, subject: name, genseeDesc: description, desc: description, coverPath: cover, status, startTime, endTime: startTime + minutes * MINUTE, estimateDuration: minutes,
    isRecord: 1, courseNumber: status === 3 ? 1 : 0, avgScore: given.length ? Math.round(given.reduce((sum, one) => sum + one, 0) * 10 / given.length) : undefined,
  }
}
function find(call: SiteCall, service: string, id: string): BookedRoom {
  const room = book(call).get(id) ?? refuse(30502, say('该直播不存在', 'There is no such live'))
  if (room.service !== service) refuse(40901, say('该直播在另一个直播服务上', 'This live runs on the other service'))
  return room
}

const answers = (service: 'gensee' | 'vhall', root: string): SiteAnswers => {
  const put = (isOn: boolean) => (call: SiteCall) => {
    find(call, service, String(call.body.id)).subscribed[isOn ? 'add' : 'delete'](call.member.id)
    return { subStatus: Number(isOn) }
  }
  return {
    [`GET ${root}/room/:id`]: (call) => record(call, find(call, service, call.params.id!)),
    [`GET ${root}/list`]: (call) => {
      const wanted = Number(call.query.searchStatus) || 0
      return page([...book(call).values()].filter((room) => room.service === service && (!wanted || room.status === wanted)).map((room) => record(call, room)), call.query)
    },
    [`GET ${root}/replays`]: (call) => {
      const { id, status } = find(call, service, call.query.id!)
      const { filename, path } = call.company.files.video
      return page(status === 3 ? [{ id: `${id}-1`, name: filename.replace(/\.\w+$/, ''), path }] : [], call.query)
    },
    [`GET ${root}/own`]: (call) => {
      const { subscribed, scores } = find(call, service, call.query.id!)
      return { subStatus: Number(subscribed.has(call.member.id)), score: scores.get(call.member.id) }
    },
    [`POST ${root}/subscribe`]: put(true),
    [`POST ${root}/unsubscribe`]: put(false),
    [`POST ${root}/score`]: (call) => {
      const room = find(call, service, String(call.body.businessId))
      const score = Number(call.body.score)
      if (![2, 4, 6, 8, 10].includes(score)) refuse(400, say('评分无效', 'Not a rating'))
      if (!room.scores.has(call.member.id)) room.scores.set(call.member.id, score)
      return { avgScore: record(call, room).avgScore }
    },
    [`GET ${root}/is-lecturer`]: ({ member }) => member.roles.includes('lecturer'),
  }
}

export default {
  ...answers('gensee', 'api/v1/course-study/gensee/front'),
  ...answers('vhall', 'api/v1/mix-biz/new/front'),
  'POST api/v1/course-study/sensitive-word/check': ({ body }) => ({ text: String(body.text) }),
} satisfies SiteAnswers

type Answer = (refusal: { errorCode: string; message: string } | null) => void

/** The room itself: everybody who is in hears everybody. Whoever raises a hand is invited a moment later. */
function serve(socket: Parameters<SiteSockets[string]>[0], call: SocketCall): void {
  const { company, member, query, emit } = call
  const room = book(call).get(query.room ?? '')
  if (!room) return void socket.disconnect(true)
  const host = hostOf(emit, room)
  // Whoever writes is named in their own language.
  const nameOf = () => inLanguage(query.lang === 'en' ? 'en' : 'zh_cn', () => member.fullName)
  const people = () => new Set(room.here.values()).size
  const speakers = (next: Speaker[]) => tellRoom(emit, room, { speakers: room.speakers = next })
  const stopSpeaking = () => {
    room.handsUp.delete(member.id)
    room.invited.delete(member.id)
    if (room.speakers.some(({ id }) => id === member.id)) speakers(room.speakers.filter(({ id }) => id !== member.id))
  }

  void socket.join(placeOf(room.id))
  room.here.set(socket.id, member.id)
  const { chat, questions, isAskingOpen, isMicOpen, isAllMuted } = room
  socket.emit('news', {
    room: room.id, stream: company.files.video.path, page: company.files.picture.path, chat, questions, isAskingOpen, isMicOpen, isAllMuted,
    isMuted: room.muted.has(member.id), speakers: room.speakers, people: people(), isOver: room.status === 3,
  })
  tellRoom(emit, room, { people: people() })

  const take = (list: 'chat' | 'questions') => ({ id, text }: { id: string; text: string }, answer: Answer) => {
    if (room.muted.has(member.id) || room.isAllMuted) return answer({ errorCode: 'muted', message: say('您已被禁言', 'You have been muted') })
    // Sent again after a lost answer: it stands already.
    if (!room[list].some((entry) => entry.id === id)) {
      const entry: TalkEntry = { id, memberId: member.id, name: nameOf(), text: String(text), time: Math.floor(Date.now() / 1000), isHost: member.roles.includes('lecturer') }
      room[list].push(entry)
      tellRoom(emit, room, { [list]: [entry] })
    }
    answer(null)
  }
  socket.on('say', take('chat'))
  socket.on('ask', take('questions'))
  socket.on('applyForMic', (isOn: boolean, answer: Answer) => {
    room.handsUp[isOn ? 'add' : 'delete'](member.id)
    answer(null)
    if (isOn) setTimeout(() => room.handsUp.has(member.id) && host.invite(member.id), 1000)
  })
  socket.on('answerInvitation', (isAccepted: boolean, answer: Answer) => {
    if (isAccepted && !room.invited.has(member.id)) return answer({ errorCode: 'uninvited', message: say('邀请已失效', 'The invitation has ended') })
    stopSpeaking()
    if (isAccepted) speakers([...room.speakers, { id: member.id, name: nameOf(), hasCamera: true, hasMicrophone: true }])
    answer(null)
  })
  socket.on('setDevices', (devices: Partial<Speaker>, answer: Answer) => {
    speakers(room.speakers.map((one) => (one.id === member.id ? { ...one, hasCamera: Boolean(devices.hasCamera), hasMicrophone: Boolean(devices.hasMicrophone) } : one)))
    answer(null)
  })
  socket.on('hangUp', (_: unknown, answer: Answer) => {
    stopSpeaking()
    answer(null)
  })
  socket.on('signIn', (id: string, answer: Answer) => {
    room.signedIn.add(`${id} ${member.id}`)
    answer(null)
  })
  socket.on('disconnect', () => {
    room.here.delete(socket.id)
    stopSpeaking()
    tellRoom(emit, room, { people: people() })
  })
}
export const sockets: SiteSockets = { '/live-room': serve }
