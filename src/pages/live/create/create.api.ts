import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { LiveRoomForm } from './roomForm'

const path = (name: string) => servicePath(`course-study/gensee/front/${name}`)

export const establishGensee = (room: LiveRoomForm): Promise<{ id: string }> => http.post(path('establish'), room)
export const editGensessById = (room: LiveRoomForm): Promise<{ id: string }> => http.post(path('edit'), room)
export const getGenseeJoinUrl = (genseeId: string): Promise<{ insiderUrl: string; outsideUrl?: string }> =>
  http.get(path('join-url'), { params: { genseeId } })
/** For guests from outside; its `id` holds the attendee behind "_". */
export const attendeeJoinUrl = (genseeId: string): Promise<{ attendeeToken?: string; attendeeJoinUrl?: string }> =>
  http.get(path('attendee-join-url'), { params: { genseeId } })
