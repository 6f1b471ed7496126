/*
 * Answers the requests of class teachers and lecturers from the call, keyed by method and path.
 * Class answers build on managedClasses, classStudents and the rates; lecturer answers take rows
 * from lessonsOf, taught or onlineCourses and rename their fields to what each path returns.
 * Searching and sorting come before page, so they work on the whole list and not on one page of
 * it. The lecturer's introduction is the one thing written here: the PUT stores it in the call's
 * state under the member's id, and the GETs ask introductionOf for that same id.
 */
import { checkRole } from '@/pages/classes/site/classBook'
import { page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { average, classStudents, isEnded, managedClasses, rateRows } from './classFigures'
import {
  introductionOf,
  isThisYear,
  lecturerOf,
  lecturerSummary,
  type Lesson,
  lessonsOf,
  makeIntroductions,
  onlineCourses,
  taught,
  teaches,
} from './lecturerBook'

const DAY = 86_400_000
const all = Object.values

/**
 * 1 before the start, 2 while it runs, 3 once it is over, by the clock at the time of the request.
 * A lesson from 9:00 to 11:00 is 2 from 9:00 sharp and 3 from 11:00 sharp, as both comparisons are
 * strict.
 */
const stateOf = ({ startTime, endTime }: Lesson) => (startTime > Date.now() ? 1 : endTime > Date.now() ? 2 : 3)
/** As the schedule shows them: what is to come first, then the latest. */
const schedule = (call: SiteCall) =>
  lessonsOf(call, lecturerOf(call)).map(({ minutes, ...lesson }) => ({
    ...lesson,
    activityStatus: stateOf({ minutes, ...lesson }),
    organizationName: call.company.organizations[5]!.name,
    estimateDuration: minutes,
  }))
/**
 * Keeps rows whose name contains the text, with upper and lower case told apart. An absent text
 * becomes '', which any name contains; a row without a name is dropped even then.
 */
const named = <T>(rows: T[], nameOf: (row: T) => string | undefined, text = '') =>
  rows.filter((row) => nameOf(row)?.includes(text))
/**
 * Range 1 narrows to this year; any other value, or none, means the whole time.
 */
const isYear = ({ query }: Pick<SiteCall, 'query'>) => Number(query.range) === 1

/**
 * Taken from what onlineCourses returns, so a figure renamed there fails to compile in ORDERS.
 */
type Course = ReturnType<typeof onlineCourses>[number]
/** 1 score, 2 learners, 3 collections; `order` 1: the least first. */
const ORDERS: Record<string, (course: Course) => number> = {
  1: ({ avgScore }) => avgScore,
  2: ({ studyCount }) => studyCount,
  3: ({ collectionCount }) => collectionCount,
}

export default {
  'GET api/v1/training/student/class-teacher/teacher-info': ({ member: { id, fullName, name, headPortraitPath } }) => ({
    member: { id, fullName, name, headPortraitPath },
  }),
  'GET api/v1/aggregation/class/summary': (call) => {
    const classes = managedClasses(call)
    return {
      classNum: classes.length,
      studentNum: classes.reduce((sum, { studentNum }) => sum + studentNum, 0),
      finishClassNum: classes.filter(isEnded).length,
    }
  },
  'GET api/v1/aggregation/detail/class-join/statistics': (call) => ({
    rate: average(call, 'join'),
  }),
  'GET api/v1/aggregation/detail/class-graduate/statistics': (call) => ({
    rate: average(call, 'graduate'),
  }),
  'GET api/v1/aggregation/detail/class-join/page': (call) => page(rateRows(call, 'join'), call.query),
  'GET api/v1/aggregation/detail/class-graduate/page': (call) => page(rateRows(call, 'graduate'), call.query),
  'GET api/v1/aggregation/class/profile': (call) => {
    // The result is not used, so checkRole can stop the request only by throwing; it therefore
    // stands before any class is read. Below, isEnded "1" leaves just the ended classes, while "0"
    // or none keeps them all, because Number turns the text "0" into a falsy 0.
    checkRole(call)
    return managedClasses(call, call.query.range).filter((one) => !Number(call.query.isEnded) || isEnded(one))
  },
  'GET api/v1/aggregation/class/students': (call) => {
    checkRole(call)
    // Without a classId, students of all the classes that classStudents gives are listed.
    const rows = classStudents(call).filter(({ classId }) => !call.query.classId || classId === call.query.classId)
    return page(rows, call.query)
  },
  'GET api/v1/training/student/class-teacher/my-manage-class-record': (call) => {
    // The role is checked before the list is built. Rows get their businessType from classType
    // first, since the filter after it reads the new name. Each filter is skipped when its query
    // field is empty; both must match when both are given.
    checkRole(call)
    return page(
      managedClasses(call)
        .map((row) => ({ ...row, name: row.className, businessType: row.classType }))
        .filter(
          ({ status, businessType }) =>
            (!call.query.status || status === Number(call.query.status)) &&
            (!call.query.businessType || businessType === Number(call.query.businessType)),
        ),
      call.query,
    )
  },

  'GET api/v1/training/lecturer/find-center-info-by-member': (call) => {
    // A member without a lecturerId is shown under the member's own id.
    const { id, lecturerId, fullName, name, organization, headPortraitPath } = call.member
    return {
      id: lecturerId ?? id,
      headPortraitPath,
      member: { fullName, name, organization },
      lectureLevel: { name: say('金牌讲师', 'Gold lecturer') },
      techDays: 1286,
      content: introductionOf(call, id).rich,
    }
  },
  'GET api/v1/aggregation/lecturer/summary': lecturerSummary,
  'GET api/v1/training/lecture-activity/me-lecturer/history': (call) => {
    // minutes leaves the row and returns as teachingTime. businessName stays beside its copy in
    // aggBusinessInfo, because the search below reads it from the row. A type that is missing or 0
    // counts as 1.
    const rows = taught(teaches(call), Number(call.query.type) || 1, isYear(call)).map(({ minutes, ...lesson }) => ({
      ...lesson,
      teachingTime: minutes,
      aggBusinessInfo: { name: lesson.businessName },
    }))
    return page(
      named(rows, ({ businessName }) => businessName, call.query.businessName),
      call.query,
    )
  },
  'GET api/v1/training/student/lecture-activity/me-lessons-record-new': (call) =>
    page(schedule(teaches(call)), call.query),
  'GET api/v1/course-study/course-front/lecturer-course-record': (call) => {
    // Without a lecturerId the list is empty, whatever else the query holds.
    const rows = call.query.lecturerId ? onlineCourses(call) : []
    const figure = ORDERS[call.query.orderField ?? '']
    // Of scores 80 and 95, order 1 puts 80 first (80 - 95 is negative); any other order turns the
    // sign and puts 95 first. An unknown orderField finds no figure and leaves the rows as they
    // came. The sort works in place, so onlineCourses has to hand out an array that nobody else
    // relies on.
    if (figure) rows.sort((a, b) => (figure(a) - figure(b)) * (Number(call.query.order) === 1 ? 1 : -1))
    return page(
      named(rows, ({ name }) => name, call.query.businessName),
      call.query,
    )
  },

  'GET api/v1/bigdata/teacher/course-detail': (call) => {
    const rows = onlineCourses(call).filter(({ shelveTime }) => !isYear(call) || isThisYear(shelveTime))
    return page(
      named(rows, ({ name }) => name, call.query.businessName),
      call.query,
    )
  },

  'GET api/v1/training/lecturer/mine': (call) => {
    const { lecturerId, fullName, headPortraitPath } = teaches(call).member
    const { plain, rich } = introductionOf(call, call.member.id)
    // Satisfaction is the rounded mean of these lessons: 90 and 95 give 92.5, shown as 93. With
    // none, 0 is divided by 1 and the answer is 0 instead of NaN.
    const rated = taught(call, 4, false)
    return {
      id: lecturerId,
      headPortraitPath,
      member: { fullName },
      lectureLevel: { name: say('金牌讲师', 'Gold lecturer') },
      content: plain,
      contentRich: rich,
      teachingTime: taught(call, 1, false).reduce((sum, { minutes }) => sum + minutes, 0),
      satisfaction: Math.round(rated.reduce((sum, { satisfaction }) => sum + satisfaction, 0) / (rated.length || 1)),
    }
  },
  'PUT api/v1/training/lecturer/mine': (call) => {
    // The cast checks nothing at run time; remark has to arrive as text for the count below.
    const { remark, remarkRich } = teaches(call).body as Record<'remark' | 'remarkRich', string>
    const MOST = 500
    // White space does not count: 500 letters with 80 spaces between them pass, 501 letters do
    // not. refuse has to throw, as nothing else here keeps a longer text from being stored.
    if (remark.replace(/\s/g, '').length > MOST) refuse(30161, say('简介最多 500 字', 'No more than 500 characters'))
    // Plain and rich text are replaced together, so the two readers, one showing rich alone and
    // one showing both, stay in step.
    call.state('lecturer introductions', makeIntroductions).set(call.member.id, { plain: remark, rich: remarkRich })
  },
  'GET api/v1/training/lecturer/mine/activities': (call) => {
    // Pairs each lesson with its class. A lesson drops out if its class is not among those the
    // member manages, or if it ended 60 days ago or earlier: 59 days ago stays, 61 goes, and
    // lessons still to come stay.
    const rows = lessonsOf(teaches(call), call.member).flatMap((lesson) => {
      const own = managedClasses(call).find(({ id }) => id === lesson.classId)
      return own && lesson.endTime > Date.now() - 60 * DAY ? [{ lesson, own }] : []
    })
    const lessons = rows.map(({ lesson, own }) => ({
      id: lesson.id,
      classActivity: { businessName: lesson.businessName, startTime: lesson.startTime },
      classInfo: { id: own.id, status: own.status, className: own.className },
      classRoomInfo: { classroomAddress: lesson.classroomAddress },
    }))
    // Its class was deleted.
    const left = { id: 'left', classActivity: { businessName: say('旧设备讲解', 'Old Machines') }, classInfo: null }
    // The row without a class stands last, so it shows on the final page, and the list is never
    // empty.
    return page([...lessons, left], call.query)
  },
  'GET api/v1/training/lecturer/mine/history': (call) =>
    page(
      taught(teaches(call), 5, false).map((lesson) => ({
        id: lesson.id,
        classActivity: { businessName: lesson.businessName, satisfaction: lesson.satisfaction },
        cost: lesson.cost,
        classInfo: {
          id: lesson.classId,
          className: lesson.className,
          organization: { name: call.company.organizations[5]!.name },
          implementOrganization: { name: call.company.organizations[1]!.name },
        },
      })),
      call.query,
    ),

  // Nobody asks for these yet.
  'GET api/v1/aggregation/lecturer/plan-detail': (call) => page(schedule(call), call.query),
  'GET api/v1/aggregation/business/info': ({ company, query }) =>
    all(company.courses)
      .filter(({ id }) => String(query.ids).split(',').includes(id))
      .map(({ id, name, cover }) => ({ id, name, coverPath: cover })),
  'GET api/v1/training/class-activity/find-by-ids': (call) =>
    schedule(call).filter(({ id }) => String(call.query.ids).split(',').includes(id)),
} satisfies SiteAnswers
