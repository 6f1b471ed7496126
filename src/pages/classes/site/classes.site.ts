/*
 * Answers what a trainee asks about a class: its data, signing up, activities, tasks, steps,
 * sign-ins, leave, files and people. The handlers keep nothing themselves but read and change the
 * book from `bookOf`. Activities come with progress from `activitiesOf`; `tasks` keeps the
 * unfinished ones, while `ofStep`, `doneOf` and `steps` turn them into grades. Whether something
 * is ahead, running or over is worked out from the clock at each request. Filters run before
 * `page`, so that pages are cut from what matches.
 */
import { noticesAsMarkup } from '@/pages/centre/teacher/site/noticeBook'
import { IN_REVIEW, PASSED } from '@/pages/homework/homework.types'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { businessTypes, type ClassActivity, STAFF, type StepRecord, type TodoItem } from '../shared/class.types'
import { activitiesOf, bookOf } from './classBook'
import { checkPaid, payBookOf } from '~/local/site/payBook'
import { type Company, dayOf, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const student = 'api/v1/training/student'
/**
 * The order matters: `teacher/list` takes the first for the class teacher and the rest for
 * lecturers.
 */
const staffOf = ({ members }: Company) => [
  ...members.filter(({ roles }) => roles.includes('teacher')).slice(0, 1),
  ...members.slice(4, 6),
]
/**
 * An enrolment that waits or was refused doesn't count, so the lists built on this stay empty
 * until the member is admitted.
 */
const isStudent = (call: SiteCall, classId: string) => bookOf(call).enrolmentOf(classId, call.member.id)?.status === 2
/**
 * Gives 1 before the start, 2 while it runs and 3 afterwards, the numbers that `activityStatus`
 * asks for. With a start in one hour and an end in two it is 1. A missing end counts as 0 and so
 * as over.
 */
const stateOf = ({ startTime = 0, endTime = 0 }: { startTime?: number; endTime?: number }) =>
  endTime < Date.now() ? 3 : startTime > Date.now() ? 1 : 2
/**
 * Requests name the class either `classId` or `id`, hence both. Lessons have no progress and fall
 * out here; their homework comes from `sectionTasks`.
 */
const tasks = (call: SiteCall, classId = call.query.classId ?? call.query.id!) =>
  activitiesOf(call, classId)
    .filter(() => isStudent(call, classId))
    .filter(({ classStudentActivityProgress: own }) => own && !own.finishStatus)
/** The homework of lessons. */
const sectionTasks = (call: SiteCall, classId = call.query.classId ?? call.query.id!) =>
  bookOf(call)
    .activities(classId)
    .filter(() => isStudent(call, classId))
    .flatMap(({ id: activityId, businessName, activitySections = [] }) =>
      activitySections
        .filter(
          ({ businessId }) =>
            ![IN_REVIEW, PASSED].includes(call.state('homework', makeHomeworkBook).stateOf(businessId, call.member.id)),
        )
        .map((section): TodoItem => ({
          ...section,
          id: `${activityId}-${section.businessId}`,
          activityId,
          ascriptionActivityName: businessName,
        })),
    )
const { COURSE, FACETEACH, LIVE, ASSESSMENT, EXAME, INVESTIGATE } = businessTypes
/**
 * The position of a step makes its id, so a new order changes which step an id means. A kind
 * listed in none of them counts for no step, but still shows when the whole class is asked for.
 */
const STEPS: readonly [zh: string, en: string, kinds: number[]][] = [
  ['课前准备', 'Before You Come', [COURSE]],
  ['集中授课', 'In the Classroom', [FACETEACH, LIVE, ASSESSMENT]],
  ['岗位实践', 'Back at Work', [EXAME, INVESTIGATE]],
]
const stepId = (n: number) => makeId('step', n)
/** Of a step, or of the whole class. */
const ofStep = (call: SiteCall, id?: string) => {
  // No id, or one that fits no step, leaves `kinds` undefined, and then nothing is filtered out.
  const kinds = STEPS.find((_, n) => stepId(n) === id)?.[2]
  return activitiesOf(call, call.query.classId!).filter(({ businessType }) => !kinds || kinds.includes(businessType))
}
/** Whoever belongs to the class was at its lessons. */
const doneOf = (call: SiteCall, activities: ClassActivity[]) =>
  activities.filter(
    ({ classStudentActivityProgress: own, endTime = 0 }) =>
      isStudent(call, call.query.classId!) && (own ? own.finishStatus : endTime < Date.now()),
  )
/** Passed with what is required, excellent with all. */
const steps = (call: SiteCall): StepRecord[] =>
  STEPS.map(([zh, en], n) => {
    const id = stepId(n)
    // Fetched once and handed on. `done.includes` below compares objects, and a second `ofStep`
    // would bring new ones that never match.
    const all = ofStep(call, id)
    const done = doneOf(call, all)
    // Activities that aren't required may stay open. A step without any required ones is passed
    // from the start.
    const isPassed = all.every((activity) => !activity.required || done.includes(activity))
    // With two required activities and one free one, both required done gives 1, all three give 2,
    // and one required still open gives 0.
    return { id, name: say(zh, en), studentAssessment: isPassed ? (done.length === all.length ? 2 : 1) : 0 }
  })
/**
 * The phone number is split for reading: 12345678901 becomes 123 4567 8901.
 */
const person = (member: SiteCall['member'], typeName = '', type?: number) => ({
  id: member.id,
  name: member.fullName,
  headPortraitPath: member.headPortraitPath,
  phone: member.mobile.replace(/^(...)(....)/, '$1 $2 '),
  typeName,
  type,
})
/** The sign-ins of a class as one member finds them. */
const signsOf = (call: SiteCall) =>
  bookOf(call)
    .signs.filter(({ classId }) => classId === call.query.classId)
    .map((one) => {
      // Undefined as long as the member has neither signed nor asked for leave.
      const own = bookOf(call).signedBy(one.id, call.member.id)
      // A request for leave decides first and gives 3 even before it is granted. Then comes a
      // state of 1 or 2. State 0 falls through to the clock: 4 once the sign-in has ended, 0 until
      // then.
      return {
        ...one,
        signState: own?.state,
        leaveStatus: own?.leaveStatus,
        refuseReason: own?.refuseReason,
        classInfo: { signType: 1 },
        status: own?.leaveStatus ? 3 : own?.state || (one.endTime < Date.now() ? 4 : 0),
      }
    })
const DAY = 86_400_000
/**
 * The checks of class, code and time are all in the book's `sign`; this just passes the request on
 * and gives back the id.
 */
const sign = (call: SiteCall) => ({ id: bookOf(call).sign(call.body.signId, call.body.timeStamp, call.member).signId })

export default {
  // `void` drops the data: what counts is whether `infoOf` refuses the id.
  [`GET ${student}/class-info/:id/validate`]: (call: SiteCall) => void bookOf(call).infoOf(call.params.id!),
  [`GET ${student}/class-info/:id`]: (call: SiteCall) => bookOf(call).infoOf(call.params.id!),
  // Tells the status alone, and leaves `classStudent` undefined for somebody who never asked to
  // join.
  [`GET ${student}/class-student/check`]: (call: SiteCall) => {
    const own = bookOf(call).enrolmentOf(call.query.classId!, call.member.id)
    return { classStudent: own && { status: own.status } }
  },
  // Gives the whole enrolment, so the reasons of both sides are in it, unlike `check` above.
  [`GET ${student}/class-student/sign-up-info`]: (call: SiteCall) => ({
    classStudent: bookOf(call).enrolmentOf(call.query.classId!, call.member.id),
  }),
  [`POST ${student}/class-student/sign-up`]: (call: SiteCall) => {
    const book = bookOf(call)
    const { classId, registerReason } = call.body
    const info = book.infoOf(classId)
    // Payment is looked at first, so an unpaid class is reported as such even outside its window.
    checkPaid(call, classId)
    // The start belongs to the window and the end doesn't, the same rule as in `signupState`: at
    // exactly `registerEndTime` it is too late.
    if (book.isOver(classId) || Date.now() < info.registerStartTime! || Date.now() >= info.registerEndTime!)
      refuse(30208, say('不在报名时间内', 'Nobody can sign up now'))
    if (info.isRegisterReason && !String(registerReason).trim()) refuse(30204, say('请填写报名理由', 'Please say why'))
    // Signing up again changes this record instead of adding another, as `enrolmentOf` finds just
    // the first.
    const known = book.enrolmentOf(classId, call.member.id)
    // Classes that ask for a reason look at it first.
    const status = info.isRegisterReason ? 1 : 2
    // Whoever is in stays in. Anybody else, also after a refusal with 4, goes back to 1 or 2 with
    // the new reason.
    if (known) Object.assign(known, { status: known.status === 2 ? 2 : status, registerReason })
    else book.enrolments.push({ memberId: call.member.id, classId, status, registerReason })
    // `known` was changed above, so its status is already the new one.
    return { status: known?.status ?? status }
  },
  // Both the first and the last day count: an activity from the 3rd to the 5th is found on the 4th
  // as well. Without `time` nothing is left out.
  [`GET ${student}/class-activity/list`]: (call: SiteCall) =>
    activitiesOf(call, call.query.classId!).filter(
      ({ startTime, endTime }) =>
        !call.query.time || (dayOf(startTime) <= call.query.time && dayOf(endTime) >= call.query.time),
    ),
  [`GET ${student}/class-activity/forecast`]: (call: SiteCall) =>
    activitiesOf(call, call.query.classId!).filter(({ startTime = 0 }) => startTime > Date.now()),
  // Steps through an activity in whole days from its start. From 14:00 to 18:00 two days later is
  // 52 hours, which rounds up to 3 days; a lesson of two hours gives 1. Without an end the length
  // is 0 and no day comes out. The set keeps days that several activities share from coming twice.
  [`GET ${student}/class-activity/days`]: (call: SiteCall) => [
    ...new Set(
      activitiesOf(call, call.query.id!).flatMap(({ startTime = 0, endTime = startTime }) =>
        Array.from({ length: Math.ceil((endTime - startTime) / DAY) }, (_, n) => dayOf(startTime + n * DAY)),
      ),
    ),
  ],
  // Counts what is running now; tasks ahead or over aren't in these numbers.
  [`GET ${student}/task/count`]: (call: SiteCall) => ({
    activities: tasks(call).filter((task) => stateOf(task) === 2).length,
    sections: sectionTasks(call).filter((task) => stateOf(task) === 2).length,
  }),
  // `businessType` arrives as text, so kind 0 is the string "0", which is truthy and does filter.
  // Just the fields of a task are passed on, without the progress.
  [`GET ${student}/task/list`]: (call: SiteCall) =>
    page(
      tasks(call)
        .filter(
          (task) =>
            stateOf(task) === Number(call.query.activityStatus) &&
            (!call.query.businessType || task.businessType === Number(call.query.businessType)),
        )
        .map(({ id, businessId, businessType, businessName, endTime }): TodoItem => ({
          id: id!,
          businessId,
          businessType,
          businessName,
          endTime,
        })),
      call.query,
    ),
  [`GET ${student}/task/section-list`]: (call: SiteCall) =>
    page(
      sectionTasks(call).filter((task) => stateOf(task) === Number(call.query.activityStatus)),
      call.query,
    ),
  // Asks the book directly rather than `activitiesOf`, because the id is enough and no progress
  // has to be worked out.
  [`GET ${student}/task/check`]: (call: SiteCall) =>
    bookOf(call)
      .activities(call.query.classId!)
      .some(({ id }) => id === call.query.activityId)
      ? { success: 1 }
      : refuse(30118, say('活动不存在', 'There is no such activity')),
  [`GET ${student}/notice/list`]: (call: SiteCall) => page(noticesAsMarkup(call, call.query.classId), call.query),
  [`GET ${student}/assessment/steps`]: (call: SiteCall) => {
    // An excellent step is counted as passed too: grades 2, 1 and 0 give a `chapterNum` of 2 and
    // an `excellentChapterNum` of 1.
    const reached = (grade: number) => steps(call).filter(({ studentAssessment }) => studentAssessment >= grade).length
    return { progressFlag: 2, chapterNum: reached(1), excellentChapterNum: reached(2), chapterAllNum: STEPS.length }
  },
  [`GET ${student}/assessment/requirements`]: (call: SiteCall) => {
    // What isn't required counts as free to choose: six activities with four required give 4 and
    // 2.
    const numbersOf = (activities: ClassActivity[]) => {
      const mustNum = activities.filter(({ required }) => required).length
      return { mustNum, chooseNum: activities.length - mustNum }
    }
    const all = ofStep(call, call.query.chapterId)
    const { mustNum, chooseNum } = numbersOf(all)
    // The numbers at the top are what the member has done, those in `upgradeRequirement` what
    // there is to do. Grade 1 names no free ones, which agrees with how `steps` grades.
    return {
      ...numbersOf(doneOf(call, all)),
      upgradeRequirement: [
        { assessment: 2, mustNum, chooseNum },
        { assessment: 1, mustNum },
      ],
    }
  },
  [`GET ${student}/assessment/step-list`]: steps,
  [`GET ${student}/assessment/step-activities`]: (call: SiteCall) =>
    page(ofStep(call, call.query.chapterId), call.query),
  // Without a status all sign-ins come, also those with 0, which are still to be signed.
  [`GET ${student}/sign/list`]: (call: SiteCall) =>
    page(
      signsOf(call).filter(({ status }) => !call.query.status || status === Number(call.query.status)),
      call.query,
    ),
  // `signsOf` looks within `classId`, so the request needs that as well as the id of the sign-in.
  [`GET ${student}/sign/detail`]: (call: SiteCall) =>
    signsOf(call).find(({ id }) => id === call.query.id) ??
    refuse(30201, say('签到不存在', 'There is no such sign-in')),
  // Both fields may be filled at once, and either is undefined when no sign-in fits.
  [`GET ${student}/sign/current`]: (call: SiteCall) => {
    const ahead = signsOf(call).filter(({ endTime }) => endTime > Date.now())
    return {
      signing: ahead.find(({ startTime }) => startTime <= Date.now()),
      soonSign: ahead.find(({ startTime }) => startTime > Date.now()),
    }
  },
  // Keyed by status 1 to 4. Those with 0 have no entry, so the numbers needn't add up to the whole
  // list.
  [`GET ${student}/sign/counts`]: (call: SiteCall) =>
    Object.fromEntries(
      [1, 2, 3, 4].map((state) => [state, signsOf(call).filter(({ status }) => status === state).length]),
    ),
  [`POST ${student}/sign/qr`]: sign,
  [`POST ${student}/sign/report`]: (call: SiteCall) => Number(isStudent(call, call.body.classId)),
  [`POST ${student}/sign/leave`]: (call: SiteCall) => {
    const { signed, signs, signedBy, checkStudent } = bookOf(call)
    // An unknown sign-in leads to the class '', which has no students, so it is refused with 30202
    // like an outsider.
    checkStudent(signs.find(({ id }) => id === call.body.signId)?.classId ?? '', call.member)
    const { signId, reason } = call.body
    const own = signedBy(signId, call.member.id)
    const request = { leaveStatus: 1, askTime: Date.now(), reason }
    // Asking again opens the request anew. The old refusal has to be overwritten with undefined,
    // since `Object.assign` would otherwise leave it in place.
    if (own) Object.assign(own, request, { refuseReason: undefined })
    else signed.push({ memberId: call.member.id, signId, state: 0, ...request })
  },
  // The attachment ids are the same as in `file/types`, where the extension for each is found.
  [`GET ${student}/file/list`]: ({ company }: SiteCall) => [
    {
      attachmentId: company.files.pdf.id,
      name: 'foreman.pdf',
      attachName: say('学员手册.pdf', 'Handbook.pdf'),
      attachType: 1,
    },
    { attachmentId: company.files.picture.id, name: 'plan.webp', attachName: '', attachType: 2 },
  ],
  [`GET ${student}/file/types`]: ({ company }: SiteCall) => [
    { id: company.files.pdf.id, extention: 'pdf' },
    { id: company.files.picture.id, extention: 'webp' },
  ],
  // Colleagues who began earlier, and what the others have finished here.
  [`GET ${student}/rank`]: (call: SiteCall) => {
    const { signed, studentsOf } = bookOf(call)
    // The first four have their finished activities and their sign-ins added up. Those after them
    // get a floor by position, which keeps the ranking filled: at n = 7 with six activities that
    // is 1 + 1 = 2.
    const finished = ({ id }: SiteCall['member'], n: number) => {
      const all = activitiesOf(call, call.query.classId!, id)
      const done = all.filter(({ classStudentActivityProgress }) => classStudentActivityProgress?.finishStatus).length
      const signs = signed.filter(({ memberId, state }) => memberId === id && state === 1).length
      return n > 3 ? Math.max(done, 1 + (n % all.length)) : done + signs
    }
    // Positions are used up in `map` before the sort, so a member's number doesn't depend on the
    // rank. The page has to be cut last.
    return page(
      studentsOf(call.query.classId!)
        .map((member, n) => ({
          member: {
            id: member.id,
            fullName: member.fullName,
            headPortraitPath: member.headPortraitPath,
            organization: member.organization,
          },
          activityFinishNum: finished(member, n),
        }))
        .sort((one, other) => other.activityFinishNum - one.activityFinishNum),
      call.query,
    )
  },
  [`GET ${student}/photo/list`]: ({ company }: SiteCall) =>
    Object.values(company.courses).map(({ cover, name, createTime, id }) => ({
      path: cover,
      thumbnailPath: cover,
      name,
      createTime,
      attachmentId: id,
    })),
  // Position 0 is falsy and becomes the class teacher, as `staffOf` puts the teacher first.
  [`GET ${student}/teacher/list`]: ({ company, query }: SiteCall) =>
    page(
      staffOf(company).map((member, n) =>
        person(
          member,
          n ? say('讲师', 'Lecturer') : say('班主任', 'Class teacher'),
          n ? STAFF.LECTURER : STAFF.CLASS_TEACHER,
        ),
      ),
      query,
    ),
  [`GET ${student}/member/list`]: (call: SiteCall) => {
    const { company, query, member: own } = call
    // Staff may look without being enrolled. `includes` compares objects, so `member` has to be
    // the very one from the company's list.
    if (!isStudent(call, query.classId!) && !staffOf(company).includes(own))
      refuse(30117, say('通讯录仅对培训班成员开放', 'Only members of the class see who is in it'))
    return page(
      bookOf(call)
        .studentsOf(query.classId!)
        .map((member) => person(member, member.organization.name)),
      query,
    )
  },
  // The classes fit on one page. Later pages must be empty, or a list that loads on would show the
  // same ones again. The fields from `labelOf` come last and win.
  [`GET ${student}/class-info/front/list`]: (call: SiteCall) =>
    Number(call.query.pageNum) > 1 || Number(call.query.status) === 3
      ? []
      : Object.values(call.company.classes).map(({ id }) => ({
          ...bookOf(call).infoOf(id),
          ...payBookOf(call).labelOf(id),
        })),
  // As above, there is nothing after the first page.
  [`GET ${student}/class-info/front/course-list`]: (call: SiteCall) =>
    Number(call.query.pageNum) > 1
      ? []
      : Object.values(call.company.classes).map(({ id, name, cover, createTime }) => ({
          id,
          className: name,
          coverPath: cover,
          startTime: createTime,
          finishStatus: 0,
          classInfo: { startTime: createTime },
        })),
} as SiteAnswers
