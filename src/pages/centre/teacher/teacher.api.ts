/*
 * Describes what the class teacher's pages exchange with the service, and offers the calls for it.
 * Paged lists take `Paging` and yield a `ListPage`. New notices and lotteries go through
 * `sendOnce`, so that a repeated try doesn't create another, while changes name their record in
 * the path and use a plain `put`. `notices`, `draws` and `oneDraw` build the paths, which keeps
 * the prefixes and the treatment of ids in one place.
 */
import { idPath, servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { asks } from '~/packages/engine/api/asks.api'
import type { Paging } from '../shared/centre.api'

export { classIsEnd } from '@/common/api/teaching.api'
export { getManageClassListApi as getClassListApi } from '~/packages/engine/api/training.api'
export { classGraduateDetail, classJoinrate, type ClassRate } from '@/common/api/member.api'

/* Classes that the member looks after */
export interface TeacherClass {
  id: string
  className: string
  /**
   * `statusText` reads a missing one as 0.
   */
  status?: number
  classType?: number
  /**
   * `kindText` looks here first: with 1, `classType` no longer matters.
   */
  trainType?: number
  studentNum?: number
}
/** `isEnded` 1: only those that are over. */
export const getClassProfileApi: (query: { range: number; isEnded: number }) => Promise<TeacherClass[] | null> =
  asks('aggregation/class/profile')
export interface ClassStudent {
  id: string
  fullName: string
  classId: string
  className: string
  organizationName?: string
}
export const getClassStudentsApi: (
  query: Paging & { range: number; classId?: string },
) => Promise<ListPage<ClassStudent>> = asks('aggregation/class/students')
export interface ClassLive {
  id: string
  /** 1 not started, 2 live, 3 over. */
  status: number
  businessName?: string
  classInfo?: { className?: string } | null
  lecturerNames?: string
  subNumber?: number
  startTime?: number
  /** 1: held with a phone. */
  liveType?: number
}
export const getClassLivesApi: (query: Paging & { status?: number; name?: string }) => Promise<ListPage<ClassLive>> =
  asks('training/student/class-teacher/lives')

/* Notices */
export interface NoticeForm {
  classId: string
  title: string
  content: string
}
export interface ClassNotice extends NoticeForm {
  id: string
  memberName?: string
  createTime: number
  classInfo?: { className?: string } | null
}
/**
 * Serves the list and the single notice: without an id the path ends at `notices`, with one a
 * slash and the id follow.
 */
const notices = (id = '') => servicePath(`training/student/class-teacher/notices${id && `/${idPath(id)}`}`)
export const getNoticeListApi = (params: Paging & { name?: string }): Promise<ListPage<ClassNotice>> =>
  http.get(notices(), { params })
/** `from`: the form that it is written in. Changed after a lost answer and sent again, it is still the same notice. */
export const addNoticeApi = (notice: NoticeForm, from: object): Promise<void> =>
  sendOnce(notices(), notice, undefined, from)
/**
 * Needs no `sendOnce`: sent twice, it changes the same notice to the same words.
 */
export const editNoticeApi = (id: string, notice: NoticeForm & { id: string; oldTitle: string }): Promise<void> =>
  http.put(notices(id), notice)
export const delNoticeApi = (id: string, params: { classId: string; title: string }): Promise<void> =>
  http.delete(notices(id), { params })

/* Lotteries */
const draws = (path = '') => servicePath(`mix-biz/lottery/manage${path}`)
/**
 * For reading and changing one lottery; a new one is posted to the bare `draws()`.
 */
const oneDraw = (id: string) => draws(`/detail/${idPath(id)}`)
export interface ClassDraw {
  id: string
  name: string
  className?: string
  beginTime?: number
  endTime?: number
  /** 0 not published, 1 published, 2 over. */
  status: number
}
export const getDrawListApi = (params: Paging & { name?: string }): Promise<ListPage<ClassDraw>> =>
  http.get(draws(), { params })
export interface ClassDrawPrize {
  name: string
  awardsName: string
  /**
   * In the form it may be null while the field is empty. `drawFault` lets only whole numbers from
   * 1 to 9999 through.
   */
  prizeTotalNum: number
  imgId: string
  imgPath: string
  /**
   * Not in the form: `drawBody` adds it to each prize on sending.
   */
  type?: 1
}
/**
 * Comes without the lottery's id, so whoever fills a form by `fromRecord` has to add the id that
 * was asked for.
 */
export interface ClassDrawRecord {
  name: string
  beginTime: number
  endTime: number
  descriptionText?: string
  /**
   * The form holds it as text: `fromRecord` turns 1 into `'1'`.
   */
  isLotteryAgain: number
  /** As in the list; some services leave it to whoever opens the form. */
  status?: number
  /**
   * `fromRecord` takes the class from the first entry. With null or no entry the form has no
   * class, and `drawFault` asks for one before anything is sent.
   */
  lotteryActivityModuleList?: { businessId: string }[] | null
  prizes?: (Partial<ClassDrawPrize> & { isReceived?: boolean })[] | null
}
export const getDrawDetailApi = ({ id }: { id: string }): Promise<ClassDrawRecord> => http.get(oneDraw(id))
type SavedDraw = Promise<{ id: string; name: string }>
/**
 * `from` plays the same part as for a notice: pass the same form at each try, even if its fields
 * have changed meanwhile.
 */
export const saveDrawApi = (draw: object, from: object): SavedDraw => sendOnce(draws(), draw, undefined, from)
export const updateDrawApi = (draw: { id: string }): SavedDraw => http.put(oneDraw(draw.id), draw)
/**
 * Needs the id that saving gave back, so a new lottery has to be saved first. If this call fails,
 * the saved draft remains.
 */
export const publishDrawApi = (draw: { id: string; className: string; name: string; type: 2 }): Promise<void> =>
  http.post(draws('/publish'), draw)

/**
 * One row for each member who has won, with the number of wins; `DrawWin` is a single one of them.
 */
export interface DrawWinner {
  memberId: string
  member?: { fullName?: string } | null
  organization?: { name?: string } | null
  prizeNum?: number
}
/**
 * `activityId` is the lottery's own id.
 */
export const getDrawDetailsApi = (params: Paging & { activityId: string }): Promise<ListPage<DrawWinner>> =>
  http.get(draws('/winners'), { params })
export interface DrawWin {
  id?: string
  lotteryPrizeName?: string
  lotteryTime?: number
}
export const getPersonalDrawDetailsApi = (
  params: Paging & { activityId: string; memberId: string },
): Promise<ListPage<DrawWin>> => http.get(draws('/wins'), { params })
