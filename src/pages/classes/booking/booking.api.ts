/*
 * Talks to the classroom service: it lists bookings, reads one, changes a status, lists rooms and
 * sends a booking. One prefix serves all paths. The other calls go straight through `http`, but a
 * booking goes through `sendOnce` together with its form, so that a repeat from there is known as
 * the same one.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'

export interface ClassroomBooking {
  id: string
  applyMemberIdFullName: string
  classroomId?: string
  classroomIdClassroomName: string
  applyStartTime: number | string
  applyEndTime: number | string
  reason?: string
  auditStatus: number | string
  refuseReason?: string
}
export interface Classroom {
  id: string
  name: string
  seats?: number
  address?: string
}
const path = (way: string) => servicePath(`training/classroom/${way}`)
export const classRoomListApi = (params: {
  current: number
  size: number
  applyMemberId?: string
  auditStatus?: number
}): Promise<{ datas?: ClassroomBooking[] | null }> => http.get(path('apply/list'), { params })
/**
 * The type admits status 0 alone, so no other status can be set from here without a cast.
 */
export const updateClassroomApi = (change: { id: string; auditStatus: 0 }): Promise<{ code: number }> =>
  http.post(path('apply/update'), change)
export const getBooking = (id: string): Promise<ClassroomBooking> => http.get(path('apply/detail'), { params: { id } })
export const getClassrooms = (): Promise<Classroom[]> => http.get(path('list'))
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same booking. */
export const saveBooking = (
  booking: {
    /**
     * With or without an `id`, the booking goes to the same path.
     */
    id?: string
    classroomId: string
    applyStartTime: number
    applyEndTime: number
    reason: string
  },
  from: object,
): Promise<{ code: number }> => sendOnce(path('apply'), booking, undefined, from)
