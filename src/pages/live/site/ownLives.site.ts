/*
 * Lets members make and manage their own lives, through one set of routes for both services and an
 * older set for gensee. A live begins as a form with a due time; its room is a separate entry in
 * the shared book under the same id and may not exist yet. `add` and `change` do the writing for
 * both sets, and `mine` stands before whatever touches a single live, so members reach their own
 * alone. Starting and ending work on the room.
 */
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { aboutOf, hostOf, makeLiveBook } from './liveBook'
import { tellAnswer, tellStart } from './notices'
import { aboutLive, makeOwnLives, needsAnswer, type OwnLive, REFUSED, statusOf } from './ownLives'

/**
 * The name is the key to the shared state: a different one here would give this code lives that
 * the notices don't see.
 */
const own = ({ state }: SiteCall) => state('own lives', makeOwnLives)
const rooms = ({ state }: SiteCall) => state('live rooms', makeLiveBook)
/**
 * Anything but 1, a missing setting included, means 3, and that is the one that makes vhall lives.
 */
const supplierOf = ({ settings }: SiteCall) => (Number(settings.liveSwitch) === 1 ? 2 : 3)

/**
 * A live of somebody else gets the same answer as one that doesn't exist, so its id gives nothing
 * away.
 */
function mine(call: SiteCall, id = call.params.id): OwnLive {
  const live = own(call).lives.get(id ?? '')
  if (live?.memberId !== call.member.id) return refuse(30117, say('该直播不存在', 'There is no such live'))
  return live
}
function roomOf(call: SiteCall) {
  const { id } = mine(call)
  // The result is dropped: the call is there for what it does to the book, so it has to stay
  // before the lookup.
  statusOf(mine(call), rooms(call))
  return rooms(call).get(id) ?? refuse(40315, say('直播间还在准备中', 'The room is not ready yet'))
}

/** One of the two forms sends it as text, in the company's own time. */
const readStart = (time: unknown): number => Number(time) || Date.parse(`${String(time).replace(' ', 'T')}:00+08:00`)

/**
 * A name may be used again once the live that had it is over or refused. `id` leaves out the live
 * being changed, which would otherwise clash with itself.
 */
function checked(call: SiteCall, form: OwnLive['form'], id?: string): OwnLive['form'] {
  if (!form.subject) refuse(400, say('请填写直播名称', 'The live needs a name'))
  for (const live of own(call).lives.values()) {
    if (live.id !== id && live.form.subject === form.subject && ![3, REFUSED].includes(statusOf(live, rooms(call))))
      refuse(40312, say('直播名称在系统内已存在，不允许重名', 'There is a live of this name already'))
  }
  // Text without a zone is read at +08:00, so 09:30 is 01:30 UTC. A time that can't be read
  // becomes now.
  return { ...form, startTime: readStart(form.startTime) || Date.now() }
}
function add(call: SiteCall, service: OwnLive['service'], isAsked: boolean): { id: string } {
  const { lives, reading, making } = own(call)
  // Sent again after a lost answer: it stands already, and becomes what is said now. If it has begun by then a new one is meant.
  const earlier = [...lives.values()].find(
    ({ id, memberId, form: { requestId } }) =>
      requestId &&
      requestId === call.body.requestId &&
      memberId === call.member.id &&
      (rooms(call).get(id)?.status ?? 1) === 1,
  )
  if (earlier) return change(call, earlier.id)
  // Checked before the counter moves, so a refused form uses up no id.
  const form = checked(call, call.body)
  const id = makeId('own live', own(call).count++)
  // `due` has three cases: an application waits for `reading`, a gensee live is due at once, and a
  // vhall live takes `making`.
  const live = {
    id,
    memberId: call.member.id,
    service,
    form,
    isAsked,
    due: Date.now() + (isAsked ? reading : service === 'gensee' ? 0 : making),
  }
  lives.set(id, live)
  // Given the same wait that went into `due`, so that the notice and the status agree.
  if (isAsked) tellAnswer(call, live, reading)
  return { id }
}
function change(call: SiteCall, id?: string): { id: string } {
  const live = mine(call, id)
  const room = rooms(call).get(live.id)
  // No room yet is fine: then the form is all there is to change.
  if (room && room.status !== 1)
    refuse(40316, say('直播已开始，不能修改', 'The live has begun and can no longer be changed'))
  // The new form replaces the old one whole, so a field that isn't sent again is gone.
  live.form = checked(call, { ...call.body }, live.id)
  // The room holds copies of time, length and `about`, so they have to be brought up to date with
  // the form.
  if (room)
    Object.assign(room, {
      startTime: live.form.startTime,
      minutes: Number(live.form.estimateDuration),
      about: aboutLive(live),
    })
  else if (live.refusal) {
    // Changing a refused live applies again: the refusal goes, the wait starts over and a new
    // notice is set up.
    Object.assign(live, { refusal: undefined, due: Date.now() + own(call).reading })
    tellAnswer(call, live, own(call).reading)
  }
  return { id: live.id }
}

/**
 * Functions, so that the language is picked when the list is asked for. A refusal that isn't
 * listed here is shown as it stands.
 */
const REFUSALS: Record<string, () => string> = {
  people: () => say('人数超过 1000，请联系培训部', 'More than 1,000 people: please talk to the learning team'),
}

function managed(call: SiteCall) {
  const { company, member } = call
  // The map keeps the order of making, so turning it round puts the newest first.
  const made = [...own(call).lives.values()]
    .filter(({ memberId }) => memberId === member.id)
    .reverse()
    .map((live) => {
      // Asked before the room is looked up, as in `roomOf`. A live without a room counts 0 people.
      const status = statusOf(live, rooms(call))
      const room = rooms(call).get(live.id)
      return {
        id: live.id,
        status,
        actionType: status,
        subject: live.form.subject,
        startTime: live.form.startTime,
        planNumber: Number(live.form.planNumber ?? 0),
        attendNumber: new Set(room?.here.values()).size,
        lecturerNames: member.fullName,
        meCreate: true,
        liveType: 'viewPerson' in live.form ? 2 : 1,
        liveIsAssistant: false,
        reason: live.refusal && (REFUSALS[live.refusal]?.() ?? live.refusal),
      }
    })
  if (!member.roles.includes('lecturer')) return made
  // Lecturers also see the rooms of the catalogue. A room with its own `about` or an entry among
  // the own lives is left out, so no live of a member shows up twice.
  const lectured = [...rooms(call).values()]
    .filter(({ id, about }) => !about && !own(call).lives.has(id))
    .map((room) => ({
      id: room.id,
      status: room.status,
      actionType: room.status,
      subject: aboutOf(company, room).name,
      startTime: room.startTime,
      planNumber: 200,
      attendNumber: room.visitors ?? 0,
      lecturerNames: member.fullName,
      meCreate: false,
      liveType: room.service === 'gensee' ? 2 : 1,
      liveIsAssistant: false,
      reason: undefined,
    }))
  return [...made, ...lectured]
}

const ROOT = 'api/v1/mix-biz/own-live'
const GENSEE = 'api/v1/course-study/gensee/front'
const linkTo = ({ root }: SiteCall, id: string) => `${root}/#/activity/gensee-share/${id}`
/** The service's own page for people without an account. */
const guestLink = (id: string) => `https://live.example.com/guest/${id}`
/**
 * The last six characters: "live-123456" gives "123456".
 */
const guestCode = (id: string) => id.slice(-6)

export default {
  [`GET ${ROOT}/supplier`]: (call) => ({ supplier: supplierOf(call), createLiveMode: 0 }),
  [`GET ${ROOT}/approval`]: (call) => ({
    approvalStatus: Number(needsAnswer(own(call), call.company, call.query.organizationId ?? '')),
  }),
  [`GET ${ROOT}/list`]: (call) => {
    const { search = '', status } = call.query
    // The search minds capitals and finds any part of the name; empty text finds everything. The
    // status comes as text and is compared as such.
    return page(
      managed(call).filter((live) => live.subject.includes(search) && (!status || String(live.status) === status)),
      call.query,
    )
  },
  // The company's setting picks the service, and the member's organization decides whether
  // somebody has to agree first.
  [`POST ${ROOT}`]: (call) =>
    add(
      call,
      supplierOf(call) === 3 ? 'vhall' : 'gensee',
      needsAnswer(own(call), call.company, call.member.organization.id),
    ),
  [`GET ${ROOT}/:id`]: (call) => {
    // `id` is written after the form, so one that was sent along in the form can't replace it.
    // Gensee lives get their description under a second name as well.
    const { id, service, form } = mine(call)
    return {
      ...form,
      id,
      vhallExtendInfo: { liveMode: form.liveMode },
      ...(service === 'gensee' && { genseeDesc: form.genseeDesc ?? form.desc }),
    }
  },
  [`PUT ${ROOT}/:id`]: (call) => change(call, call.params.id),
  [`DELETE ${ROOT}/:id`]: (call) => {
    const { id } = mine(call)
    if (rooms(call).get(id)?.status === 2)
      refuse(40317, say('直播正在进行，请先结束', 'The live is running: end it first'))
    // Both entries go: a room left in the book could still be found by its id.
    own(call).lives.delete(id)
    rooms(call).delete(id)
  },
  // True for 1 and 2, so one that is waiting, refused or over isn't ready.
  [`GET ${ROOT}/:id/ready`]: (call) => [1, 2].includes(statusOf(mine(call), rooms(call))),
  [`POST ${ROOT}/:id/start`]: (call) => {
    const room = roomOf(call)
    if (room.status === 3) refuse(40318, say('直播已结束', 'The live has ended'))
    // Starting a running live again does nothing, so its start time stays and those who put their
    // names down aren't told twice.
    if (room.status !== 1) return
    // The start moves to the real moment, and with it the end, which is worked out from start and
    // length.
    Object.assign(room, { status: 2, startTime: Date.now() })
    tellStart(call, room)
  },
  [`POST ${ROOT}/:id/end`]: (call) => hostOf(call.emit, roomOf(call)).end(),
  [`GET ${ROOT}/:id/share`]: (call) => {
    const { id, form } = mine(call)
    const { status, startTime } = roomOf(call)
    // Either field opens the live to guests: a share scope of 2, or a `viewPersonExternal` that is
    // a number other than 0.
    const [link, isOpen] = [linkTo(call, id), Number(form.shareScope) === 2 || Boolean(Number(form.viewPersonExternal))]
    const links = [
      { title: say('公司同事', 'Colleagues'), address: link },
      ...(isOpen
        ? [{ title: say('外部嘉宾', 'Guests from outside'), address: guestLink(id), token: guestCode(id) }]
        : []),
    ]
    return {
      id,
      subject: form.subject,
      coverPath: form.coverPath,
      status,
      startTime,
      links,
      qrCodeUrl: link,
    }
  },

  // Set to gensee and without approval, so such a live is due at once whatever the company's
  // settings say.
  [`POST ${GENSEE}/establish`]: (call) => add(call, 'gensee', false),
  [`POST ${GENSEE}/edit`]: (call) => change(call, String(call.body.id)),
  [`GET ${GENSEE}/join-url`]: (call) => {
    // The id comes from the query here, but `mine` checks the owner all the same.
    const { id, form } = mine(call, call.query.genseeId)
    return {
      insiderUrl: linkTo(call, id),
      outsideUrl: Number(form.viewPersonExternal) ? `${guestLink(id)}?from=share` : '',
    }
  },
  [`GET ${GENSEE}/attendee-join-url`]: (call) => {
    const { id, form } = mine(call, call.query.genseeId)
    // A live closed to guests gets an empty object, not a refusal.
    return Number(form.viewPersonExternal)
      ? { attendeeToken: guestCode(id), attendeeJoinUrl: `${guestLink(id)}?id=${id}_${guestCode(id)}` }
      : {}
  },
} satisfies SiteAnswers
