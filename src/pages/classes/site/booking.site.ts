import type { ClassroomBooking } from '../booking/booking.api'
import { addOnce } from './classBook'
import { fromNow, type Company, makeId, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const HOUR = 3_600_000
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
const makeBookings = (company: Company): (ClassroomBooking & { memberId: string })[] =>
  [1, 2, 3].map((auditStatus, n) => ({
    id: makeId('booking', n),
    memberId: company.members[0]!.id,
    applyMemberIdFullName: company.members[0]!.fullName,
    classroomId: rooms()[n]!.id,
    classroomIdClassroomName: rooms()[n]!.name,
    applyStartTime: fromNow((n + 1) * 24 * HOUR),
    applyEndTime: fromNow((n * 24 + 27) * HOUR),
    reason: say('班组安全培训', 'Safety training'),
    auditStatus,
  }))
const own = ({ state, member }: SiteCall) =>
  state('bookings', makeBookings).filter(({ memberId }) => memberId === member.id)
const find = (call: SiteCall, id?: string) =>
  own(call).find((booking) => booking.id === id) ?? refuse(30117, say('申请不存在', 'There is no such booking'))

export default {
  'GET api/v1/training/classroom/list': rooms,
  'GET api/v1/training/classroom/apply/list': (call) => ({
    datas: own(call)
      .filter(
        ({ auditStatus }) =>
          call.query.auditStatus === undefined || Number(auditStatus) === Number(call.query.auditStatus),
      )
      .slice((Number(call.query.current) - 1) * 20, Number(call.query.current) * 20),
  }),
  'GET api/v1/training/classroom/apply/detail': (call) => find(call, call.query.id),
  'POST api/v1/training/classroom/apply/update': (call) => {
    find(call, call.body.id).auditStatus = 0
    return { code: 0 }
  },
  'POST api/v1/training/classroom/apply': (call) => {
    const { id, classroomId, applyStartTime, applyEndTime, reason } = call.body
    const booking = {
      classroomId,
      classroomIdClassroomName: rooms().find((room) => room.id === classroomId)?.name ?? '',
      applyStartTime: Number(applyStartTime),
      applyEndTime: Number(applyEndTime),
      reason,
      auditStatus: 1,
    }
    const all = call.state('bookings', makeBookings)
    if (id) Object.assign(find(call, id), booking)
    else
      addOnce(call, booking, () => {
        const { id: memberId, fullName: applyMemberIdFullName } = call.member
        all.unshift({ ...booking, id: makeId('addedBooking', all.length), memberId, applyMemberIdFullName })
        return all[0]!
      })
    return { code: 0 }
  },
} satisfies SiteAnswers
