import type { Company, Thing } from '../company'
import { type GuestCall, open, page, say, type SiteAnswers } from '../types'

const record = (company: Company, thing: Thing, more: object = {}) => ({
  ...thing,
  organization: { id: company.organizations[0].id, name: company.name },
  approvalType: 1,
  ...more,
})
/** The things among these that were asked for, in the order of the ids. */
const byIds = (list: (company: Company) => Thing[], more: (thing: Thing, call: GuestCall) => object = () => ({})) =>
  open((call) =>
    String(call.query.ids ?? '')
      .split(',')
      .flatMap((id) => list(call.company).filter((thing) => thing.id === id))
      .map((thing) => record(call.company, thing, more(thing, call))),
  )

const studied = ({ company, query }: GuestCall) =>
  page(
    [
      ...Object.values(company.courses).map((course) => ({ course, businessType: 0 })),
      ...Object.values(company.subjects).map((course) => ({ course, businessType: 2 })),
    ].map(({ course, businessType }, n) => ({
      id: `${course.id.slice(0, -2)}99`,
      courseId: course.id,
      courseVersionId: course.id,
      finishStatus: n % 3,
      studyTotalTime: 600 * (n + 1),
      lastAccessTime: Date.now() - n * 86_400_000,
      courseInfo: { id: course.id, name: course.name, cover: course.cover, businessType },
    })),
    query,
  )

const ranges =
  (graduates: boolean) =>
  ({ company, query }: GuestCall) =>
    page(
      Object.values(company.classes).map(({ name }, n) => ({
        className: name,
        classType: (n % 2) + 1,
        trainType: (n % 2) + 1,
        status: 4 + n,
        rate: graduates ? 88 - n * 7 : 96 - n * 5,
      })),
      query,
    )

export default {
  'GET api/v1/course-study/course-info/front/find-by-ids': byIds((company) => [
    ...Object.values(company.courses),
    ...Object.values(company.subjects),
  ]),
  'GET api/v1/course-study/gensee/front/find-by-ids': byIds(
    (company) => Object.values(company.liveClasses),
    ({ name }) => ({ subject: name, status: 1, liveType: 1 }),
  ),
  'GET api/v1/mix-biz/new/front/find-by-ids': byIds(
    (company) => Object.values(company.lives),
    ({ name }) => ({ subject: name, status: 1, liveType: 2 }),
  ),
  'GET api/v1/training/student/class-info/front/find-by-ids': byIds(
    (company) => Object.values(company.classes),
    ({ id }) => ({ status: 4, classroomAddress: say('培训楼 302', 'Training building, room 302'), classInfo: { id } }),
  ),

  'GET api/v1/course-study/course-study-progress/personCourse-list': studied,
  'GET api/v1/history/course-study-progress/personCourse-list': studied,
  'GET api/v1/course-study/course-study-progress/progress-by-ids': ({ query }) =>
    String(query.versionIds ?? query.ids ?? '')
      .split(',')
      .filter(Boolean)
      .map((id, n) => ({ id, versionId: id, finishNum: n % 5, allNumber: 4 })),
  'GET api/v1/course-study/course-register/find-by-course-ids': ({ query }) =>
    String(query.courseIds ?? '')
      .split(',')
      .filter(Boolean)
      .map((courseId) => ({ courseId, isRegister: 1 })),
  'GET api/v1/course-study/study-billing/mine': () => ({}),

  'GET api/v1/system/student-approved-record-like': ({ company, query }) =>
    page(
      [company.courses.lean, company.liveClasses.excel, company.lives.robots].map(({ id, createTime }, n) => ({
        id: `${n + 1}`,
        businessId: `${id}_1`,
        approvedStatus: n,
        createTime,
      })),
      query,
    ),
  'GET api/v1/aggregation/detail/class-join/page': ranges(false),
  'GET api/v1/aggregation/detail/class-graduate/page': ranges(true),
} satisfies SiteAnswers
