/*
 * Gives the addresses of the course service, fetches records by ids, and puts together the list of
 * what a member studies. For that list one request brings the items; lookups for progress and
 * registration then run side by side, and what they find is written into those items. A failure of
 * the first request reaches the caller, while a failed lookup only leaves its part out.
 */
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'
import { servicePath } from './paths'

/** Paths of the course service that players, downloads and share sheets build addresses from. */
export const courseAPI = () => ({
  createM3u8Token: servicePath('course-study/file/m3u8-token'),
  createCloudFileM3u8Token: servicePath('course-study/file-cloud/m3u8-token'),
  /** Playlists: for guests, asked without a token, and of the cloud file store. */
  guestM3u8Url: servicePath('file-agent/file/guest/index.m3u8'),
  cloudFileM3u8Url: servicePath('file-agent/file/cloud/course/index.m3u8'),
  /** Public pages; the query is appended. */
  shareCourseDetailUrl: '#/courseDetail?',
  shareStudyBillUrl: '#/studyBill?',
  /** Records by ids: courses, live rooms (under `vhall`) and live classes. */
  course_list: servicePath('course-study/course-info/front/find-by-ids'),
  vhall: { liveIds: servicePath('mix-biz/new/front/find-by-ids') },
  genseeIds: servicePath('course-study/gensee/front/find-by-ids'),
})

interface Ids {
  ids: string
}

/** What lists of approvals and lessons read of a course, live class or live room. */
export interface SourceRecord {
  id: string
  name?: string
  subject?: string
  organization?: { id?: string; name?: string }
  approvalType?: number
  /**
   * `mergeApprovalSources` puts 1, 2 or 3 in place of a value that is set, after the list the
   * record came from.
   */
  approvalOriginType?: number | string
  status?: number
  liveType?: number | string
  [field: string]: unknown
}

/** Courses and subjects. */
export const courseFindById = (params: Ids): Promise<SourceRecord[]> => http.get(courseAPI().course_list, { params })
export const courseData = courseFindById
export const findIdsGenseeInfo = (params: Ids): Promise<SourceRecord[]> => http.get(courseAPI().genseeIds, { params })
export const findIdsLiveInfo = (params: Ids): Promise<SourceRecord[]> => http.get(courseAPI().vhall.liveIds, { params })

export interface TrainClass extends SourceRecord {
  classroomAddress?: string
  classInfo?: { id: string }
}
export const getTrainClassIds = (params: Ids): Promise<TrainClass[]> =>
  http.get(servicePath('training/student/class-info/front/find-by-ids'), { params })

export interface StudyItem {
  courseId: string
  courseVersionId?: string
  courseInfo?: { businessType?: number; [field: string]: unknown }
  process?: { finishNum?: number; allNumber?: number }
  registerDetail?: Registration
  [field: string]: unknown
}
/**
 * Courses are matched by `versionId`, subjects by `id`. The total comes as `allNumber` or
 * `allNum`.
 */
interface Progress {
  id?: string
  versionId?: string
  finishNum?: number
  allNumber?: number
  allNum?: number
}
interface Registration {
  courseId: string
  [field: string]: unknown
}

const SUBJECT = 2
/**
 * Turns null and failure into an empty list, so that one failed lookup can't reject the
 * `Promise.all` around it.
 */
const orNone = <T>(asked: Promise<T[] | null>): Promise<T[]> =>
  asked.then(
    (list) => list ?? [],
    (failure: unknown) => {
      console.warn('the list is shown without this', failure)
      return []
    },
  )
/**
 * Leaves out missing ids. With none left the result is an empty string, which the callers take as
 * a sign not to ask.
 */
const joined = (ids: (string | undefined)[]) => ids.filter(Boolean).join(',')

/** What the member studies, with progress and registration where the service knows them. */
export async function getStudyListApi(params: object, isHistory = false): Promise<ListPage<StudyItem>> {
  // Only the list itself comes from the history service; the lookups below go to `course-study` in
  // both cases.
  const service = isHistory ? 'history' : 'course-study'
  const reply = await http.get<ListPage<StudyItem>>(servicePath(`${service}/course-study-progress/personCourse-list`), {
    params,
  })
  const items = reply?.items ?? []
  if (!items.length) return reply
  // Without `courseInfo` this is NaN, which is neither 0 nor `SUBJECT`, so no progress is asked
  // for that item.
  const typeOf = ({ courseInfo }: StudyItem) => Number(courseInfo?.businessType)
  // A course of version v1, a subject c9 and an item of type 1 give `versionIds` "v1" and `ids`
  // "c9"; registrations are asked for all three.
  const versionIds = joined(items.filter((item) => typeOf(item) === 0).map(({ courseVersionId }) => courseVersionId))
  const ids = joined(items.filter((item) => typeOf(item) === SUBJECT).map(({ courseId }) => courseId))
  const progress = (asked: object) =>
    orNone(http.get<Progress[]>(servicePath('course-study/course-study-progress/progress-by-ids'), { params: asked }))
  const [courses, subjects, registrations] = await Promise.all([
    versionIds ? progress({ versionIds }) : [],
    ids ? progress({ ids }) : [],
    orNone(
      http.get<Registration[]>(servicePath('course-study/course-register/find-by-course-ids'), {
        params: { courseIds: joined(items.map(({ courseId }) => courseId)) },
      }),
    ),
  ])
  for (const item of items) {
    // The check on `versionId` keeps an item without a version from matching a record that has
    // none either.
    const known =
      typeOf(item) === SUBJECT
        ? subjects.find(({ id }) => id === item.courseId)
        : courses.find(({ versionId }) => versionId && versionId === item.courseVersionId)
    // An item without a progress record keeps the `process` it came with, whereas `registerDetail`
    // is overwritten even when nothing was found. A total of 0 in `allNumber` stands, as `??` only
    // passes over null and undefined.
    if (known) item.process = { finishNum: known.finishNum, allNumber: known.allNumber ?? known.allNum }
    item.registerDetail = registrations.find(({ courseId }) => courseId === item.courseId)
  }
  return reply
}
