/*
 * Answers the requests about classroom bookings from memory. The bookings live in the call's state
 * under 'bookings', while the rooms are built anew whenever they are needed. Reads narrow the
 * bookings to the caller's with `own` and add names with `shown`. Writes change the stored objects
 * themselves, so the next read shows them.
 */
import type { ClassroomBooking } from '../booking/booking.api'
import { addOnce } from './classBook'
import {
  bilingual,
  fromNow,
  type Company,
  makeId,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'

const HOUR = 3_600_000
/**
 * Ids come from the position in this list, and bookings keep just the id, so a new order would
 * move them to other rooms.
 */
const rooms = () =>
  [
    ['培训楼 302', 'Training building 302', 40],
    ['培训楼 105', 'Training building 105', 16],
    ['多功能厅', 'The hall', 120],
  ].map(([zh, en, seats], n) => ({
    id: makeId('classroom', n),
    name: say(String(zh), String(en)),
    seats: Number(seats),
  }))
type Booking = Omit<ClassroomBooking, 'applyMemberIdFullName' | 'classroomIdClassroomName'> & { memberId: string }
/**
 * One booking for each of the statuses 1, 2 and 3, three hours long: with n = 1 it runs from 48 to
 * 51 hours from now.
 */
export const makeBookings = (company: Company): Booking[] =>
  [1, 2, 3].map((auditStatus, n) =>
    bilingual(
      {
        id: makeId('booking', n),
        memberId: company.members[0]!.id,
        classroomId: rooms()[n]!.id,
        applyStartTime: fromNow((n + 1) * 24 * HOUR),
        applyEndTime: fromNow((n * 24 + 27) * HOUR),
        auditStatus,
      },
      { reason: ['班组安全培训', 'Safety training'] },
    ),
  )
/**
 * The array is new but the bookings in it are the stored ones, which is what lets `find` hand one
 * out to be changed.
 */
const own = ({ state, member }: SiteCall) =>
  state('bookings', makeBookings).filter(({ memberId }) => memberId === member.id)
const shown = ({ member }: SiteCall, booking: Booking): ClassroomBooking => ({
  ...booking,
  applyMemberIdFullName: member.fullName,
  classroomIdClassroomName: rooms().find(({ id }) => id === booking.classroomId)?.name ?? '',
})
/**
 * Searches the caller's own bookings, so somebody else's id is refused just like an unknown one.
 */
const find = (call: SiteCall, id?: string) =>
  own(call).find((booking) => booking.id === id) ?? refuse(30117, say('申请不存在', 'There is no such booking'))

/**
 * Pages of the list hold 20 and count from 1: `current` 2 takes the bookings at 20 to 39.
 */
export default {
  'GET api/v1/training/classroom/list': rooms,
  'GET api/v1/training/classroom/apply/list': (call) => ({
    datas: own(call)
      .filter(
        ({ auditStatus }) =>
          call.query.auditStatus === undefined || Number(auditStatus) === Number(call.query.auditStatus),
      )
      .slice((Number(call.query.current) - 1) * 20, Number(call.query.current) * 20)
      .map((booking) => shown(call, booking)),
  }),
  'GET api/v1/training/classroom/apply/detail': (call) => shown(call, find(call, call.query.id)),
  'POST api/v1/training/classroom/apply/update': (call) => {
    // The booking isn't removed: it stays in the list with status 0.
    find(call, call.body.id).auditStatus = 0
    return { code: 0 }
  },
  'POST api/v1/training/classroom/apply': (call) => {
    const { id, classroomId, applyStartTime, applyEndTime, reason } = call.body
    // An edited booking goes back to status 1 too, whatever had been decided about it.
    const booking = {
      classroomId,
      applyStartTime: Number(applyStartTime),
      applyEndTime: Number(applyEndTime),
      reason,
      auditStatus: 1,
    }
    const all = call.state('bookings', makeBookings)
    if (id) Object.assign(find(call, id), booking)
    else
      addOnce(call, booking, (next) => {
        // The spread makes a copy, so the stored object has to be returned, not `booking`:
        // `addOnce` updates what it gets here when the request is repeated.
        all.unshift({ ...booking, id: makeId('addedBooking', next), memberId: call.member.id })
        return all[0]!
      })
    return { code: 0 }
  },
} satisfies SiteAnswers
