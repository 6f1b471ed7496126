import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import type { LiveRoom, OwnRecord, Replay, ServiceName } from './live.types'

const ROOTS: Record<ServiceName, string> = { gensee: 'course-study/gensee/front/', vhall: 'mix-biz/new/front/' }
const path = (service: ServiceName, name: string) => servicePath(ROOTS[service] + name)

export const getRoom = (service: ServiceName, id: string, params: Record<string, string | undefined> = {}): Promise<LiveRoom> => http.get(path(service, `room/${encodeURIComponent(id)}`), { params })
export const getReplays = (service: ServiceName, id: string): Promise<ListPage<Replay>> => http.get(path(service, 'replays'), { params: { id, page: 1, pageSize: 1000 } })
export const getOwnRecord = (service: ServiceName, id: string): Promise<OwnRecord> => http.get(path(service, 'own'), { params: { id } })
export const subscribe = (service: ServiceName, id: string, isOn: boolean): Promise<{ subStatus: number }> => http.post(path(service, isOn ? 'subscribe' : 'unsubscribe'), { id })
export const sendScore = (service: ServiceName, score: { businessId: string; score: number; businessType: number }): Promise<{ avgScore?: number }> => http.post(path(service, 'score'), score)
export const isLecturer = (service: ServiceName, id: string): Promise<boolean> => http.get(path(service, 'is-lecturer'), { params: { id } })
export const getRooms = (service: ServiceName, params: { page: number; pageSize: number; searchStatus: number }): Promise<ListPage<LiveRoom>> => http.get(path(service, 'list'), { params })
/** The text as it may be shown to others, or a refusal. */
export const checkWords = (text: string): Promise<{ text: string }> => http.post(servicePath('course-study/sensitive-word/check'), { text })

const collection = () => servicePath('system/collect')
export const getCollected = (businessId: string): Promise<{ id?: string } | undefined> => http.get(collection(), { params: { businessId } })
export const collect = ({ id, subject, coverPath, cover }: LiveRoom): Promise<{ id: string }> => http.post(collection(), { businessId: id, businessType: 5, collectName: subject, cover: coverPath ?? cover }, { emulateJSON: true })
export const dropCollected = (id: string): Promise<unknown> => http.delete(`${collection()}/${id}`)
