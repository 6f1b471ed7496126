/*
 * Answers what the app asks about courses, subjects, live classes and training classes from the
 * company's records. The lookup routes come from byIds, which walks the asked ids, finds each in
 * the route's list and dresses it through record with the route's extra fields. They are wrapped
 * in open and so answer without a member too, while the study list, progress and registration need
 * somebody signed in.
 */
import { visitsTo } from '@/pages/home/site/visits'
import { coursesDuring } from '@/pages/record/site/studied'
import type { Company, Thing } from '../company'
import { type GuestCall, open, page, say, type SiteAnswers, type SiteCall } from '../types'

/**
 * The order of the spreads decides: organization and approvalType replace what the thing carried
 * under those names, and more comes last and wins over all. In byIds an unknown id drops out, and
 * an id asked for twice comes back twice.
 */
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

/**
 * Tells subjects from courses in studied, where course rows carry 0.
 */
const SUBJECT = 2
/** What the member has begun, the latest first; subjects are offered to everybody. */
const studied = (call: SiteCall) =>
  page(
    [
      ...coursesDuring(call).map((row) => ({ ...row, businessType: 0 })),
      ...Object.values(call.company.subjects).map(({ id, name, cover }) => ({
        id: `${id}-learned`,
        courseId: id,
        name,
        cover,
        businessType: SUBJECT,
      })),
    ].map(({ name, cover, businessType, ...row }) => ({
      ...row,
      courseVersionId: row.courseId,
      courseInfo: { id: row.courseId, name, cover, businessType },
    })),
    call.query,
  )

/**
 * Progress follows from the position in the list: the first id has finished 0 of 4, the fifth 4 of
 * 4, and the sixth starts again at 0. Splitting an empty text gives one empty id, which
 * filter(Boolean) removes, so a missing parameter yields an empty list.
 */
export default {
  'GET api/v1/course-study/course-info/front/find-by-ids': byIds(
    ({ courses, subjects }) => [...Object.values(courses), ...Object.values(subjects)],
    ({ id }, { company }) => ({
      visits: visitsTo(company, id),
      ...(Object.values(company.subjects).some((subject) => subject.id === id)
        ? { credit: 2, courseHour: 4 }
        : { credit: 1, courseHour: 0.5 }),
    }),
  ),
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
} satisfies SiteAnswers
