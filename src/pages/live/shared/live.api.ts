import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { LiveRoom, OwnRecord, RelatedBusiness, Replay, ServiceName } from './live.types'

const ROOTS: Record<ServiceName, string> = { gensee: 'course-study/gensee/front/', vhall: 'mix-biz/new/front/' }
const path = (service: ServiceName, name: string) => servicePath(ROOTS[service] + name)

export const getRoom = (
  service: ServiceName,
  id: string,
  params: Record<string, string | undefined> = {},
): Promise<LiveRoom> => http.get(path(service, `room/${idPath(id)}`), { params })
export const getReplays = (service: ServiceName, id: string): Promise<Partial<ListPage<Replay>> | null> =>
  http.get(path(service, 'replays'), { params: { id, page: 1, pageSize: 1000 } })
export const getOwnRecord = (service: ServiceName, id: string): Promise<OwnRecord> =>
  http.get(path(service, 'own'), { params: { id } })
/** `from`: the course or subject that led to the live. */
export async function subscribe(
  service: ServiceName,
  id: string,
  isOn: boolean,
  { type, businessId }: { type?: string; businessId?: string } = {},
): Promise<{ subStatus: number }> {
  const from = isOn && type ? { type, businessId } : undefined
  const answer = await (service === 'gensee'
    ? http.post<{ subStatus?: number } | null>(
        servicePath(`course-study/gensee-student/${isOn ? 'sub' : 'cancelSub'}`),
        from,
        { params: { genseeId: id } },
      )
    : http.post<{ subStatus?: number } | null>(path(service, isOn ? 'sub' : 'cancel-sub'), { id, ...from }))
  // Not every service says what it has just been told.
  return { subStatus: answer?.subStatus ?? Number(isOn) }
}
export const sendScore = (
  service: ServiceName,
  score: { businessId: string; score: number; businessType: number },
): Promise<{ avgScore?: number }> => http.post(path(service, 'score'), score)
export const isLecturer = (service: ServiceName, id: string): Promise<boolean> =>
  service === 'gensee'
    ? http.get(livePaths.judgeLecture, { params: { genseeId: id } })
    : http.get(path(service, 'is-lecturer'), { params: { id } })
export const getRooms = (
  service: ServiceName,
  params: { page: number; pageSize: number; searchStatus: number },
): Promise<ListPage<LiveRoom>> => http.get(path(service, 'list'), { params })
/** Lives on the same topics. */
export const relativeGensees = (service: ServiceName, id: string): Promise<LiveRoom[]> =>
  http.get(path(service, 'relative'), { params: { id } })
export const getStudentBusiness = (id: string): Promise<RelatedBusiness[] | null> =>
  http.get(path('gensee', `business/${idPath(id)}`))
/** The member has watched on the room's page on the web. */
export const recordPlay = (genseeId: string): Promise<unknown> =>
  http.post(path('gensee', 'records'), { genseeId, playTerminal: 1 })
/** The text as it may be shown to others, or a refusal. */
export const checkWords = (text: string): Promise<{ text: string }> =>
  http.post(servicePath('course-study/sensitive-word/check'), { text })

/** What the container's live plug-in fetches by itself, with the member's cookie: below the site's root. */
export const livePaths = {
  access: path('gensee', 'access'),
  genseeDetail: path('gensee', 'room'),
  genseeEnter: path('gensee', 'enter'),
  putMobile: path('gensee', 'mobile'),
  judgeLecture: servicePath('course-study/gensee-student/judge-lecturer'),
  systemCollect: servicePath('system/collect'),
  nativeCover: 'files/live-cover',
}
/** What the member enters a room of the first service with, and is known by there. */
export const enterRoom = (id: string): Promise<{ ticket: string; uid: string }> =>
  http.get(livePaths.genseeEnter, { params: { id } })
/** The company's account at the second service, enciphered. */
export const getVhallKey = (): Promise<{ vhallAppKey?: string; vhallSecretKey?: string } | undefined> =>
  http.get(path('vhall', 'vhall-key'))
