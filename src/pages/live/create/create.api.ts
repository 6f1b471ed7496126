import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import type { LiveRoomForm } from './roomForm'

const path = (name: string) => servicePath(`course-study/gensee/front/${name}`)

/** `from`: the form. Sent again after a lost answer, also from its draft, it is still the same room. */
export const establishGensee = (room: LiveRoomForm, from: object): Promise<{ id: string }> =>
  sendOnce(path('establish'), room, undefined, from)
export const editGensessById = (room: LiveRoomForm): Promise<{ id: string }> => http.post(path('edit'), room)
export const getGenseeJoinUrl = (genseeId: string): Promise<{ insiderUrl: string; outsideUrl?: string }> =>
  http.get(path('join-url'), { params: { genseeId } })
/** For guests from outside; its `id` holds the attendee behind "_". */
export const attendeeJoinUrl = (genseeId: string): Promise<{ attendeeToken?: string; attendeeJoinUrl?: string }> =>
  http.get(path('attendee-join-url'), { params: { genseeId } })
