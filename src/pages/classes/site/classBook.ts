/*
 * Holds what is known of the classes while the program runs: enrolments, sign-ins, who signed, the
 * codes shown and any changed class data. `makeClassBook` builds it and `bookOf` fetches it from
 * the state, so trainees' and managers' answers work on the same arrays. Class data and activities
 * are put together anew on each request, and `activitiesOf` adds the member's progress to them.
 * The functions at the end guard writes: `addOnce` against repeated requests, `checkRole` and
 * `checkManager` against callers who may not make them.
 */
import { makeLiveBook, timesOf } from '@/pages/live/site/liveBook'
import { ABOUT_LECTURERS } from '@/pages/activity/site/researchBook'
import { businessTypes, type ClassActivity, type ClassInfo, type ClassSign } from '../shared/class.types'
import { isNewcomer } from '~/local/site/histories'
import { periodOf } from '~/local/site/periods'
import { stateOf } from '~/local/site/progress'
import {
  atHour,
  bilingual,
  type Company,
  hourNow,
  makeId,
  type Member,
  refuse,
  say,
  type SiteCall,
} from '~/local/site/types'

const HOUR = 3_600_000
/**
 * Statuses that end a class. `infoOf` gives 6 or 3 by itself, so a class is over once `changes`
 * holds one of these for it.
 */
const OVER = [7, 8]
/**
 * One member's place in one class. Status 1 waits for a decision, 2 belongs to the class, and 4 is
 * what a manager's refusal sets.
 */
export interface Enrolment {
  memberId: string
  classId: string
  status: number
  registerReason?: string
  auditReason?: string
}
/**
 * `state` and `leaveStatus` are independent: a member who asks for leave without having signed in
 * gets state 0 and leaveStatus 1. State 1 is signed in, 2 late; a leaveStatus of 2 is leave
 * granted.
 */
export interface Signed {
  memberId: string
  signId: string
  state: number
  leaveStatus?: number
  askTime?: number
  reason?: string
  refuseReason?: string
}

/** From the beginning of the first class to that of the second. */
const DAYS_LATER = 11
/**
 * The arrays and maps are handed out themselves, not as copies. Callers push, splice and assign
 * into them, and the functions below see that at once.
 */
export function makeClassBook(company: Company) {
  const { foreman, lecturer } = company.classes
  /** What tests make different: a class that is over, another span. */
  const changes = new Map<string, Partial<ClassInfo>>()
  // Builds a new object each time, so writing into the result changes nothing for later calls. A
  // lasting change goes into `changes`, which is spread last and therefore wins over every field
  // before it.
  const infoOf = (id: string): ClassInfo => {
    const record =
      Object.values(company.classes).find((one) => one.id === id) ??
      refuse(30117, say('该培训班不存在或已被删除', 'This class does not exist any more'))
    // The two classes differ on purpose in how one gets in: the first has isRegisterReason 0 and
    // admits at once, the other has 1 and makes people wait.
    const isFirst = id === foreman.id
    return {
      id,
      className: record.name,
      coverPath: record.cover,
      classNotice: isFirst
        ? say(
            '学习分工、沟通和现场改善，为带好一个班组做准备。',
            'How to share out work, talk with people and improve a line.',
          )
        : say(
            '学习备课、讲课和点评，成为公司认证的内部讲师。',
            'Prepare lessons, give them, and become a certified lecturer.',
          ),
      status: isFirst ? 6 : 3,
      signType: 1,
      classType: 1,
      assessmentType: isFirst ? 2 : 3,
      chapterSortStudy: 0,
      showRanking: 1,
      rankingRule: 2,
      ...periodOf(company, id),
      address: say('培训楼 302', 'Training building, room 302'),
      topics: [{ topicId: company.topics.leadership.id }],
      isRegisterReason: Number(!isFirst),
      registerStartTime: atHour(-10, 9),
      registerEndTime: atHour(5, 17),
      serverTime: Date.now(),
      ...changes.get(id),
    }
  }
  /** How far a member is in them, the services know that hold them: see `activitiesOf`. */
  const activities = (id: string): ClassActivity[] => {
    // Moves both the days and the ids of the other class. `at(3, 9)` is day 3 for the first class
    // and day 14 for the other; their ids are numbered from 0 and from 11, so six activities each
    // can't collide.
    const later = id === foreman.id ? 0 : DAYS_LATER
    const at = (days: number, hour: number) => atHour(days + later, hour)
    const all: ClassActivity[] = [
      bilingual(
        {
          businessType: 0,
          businessId: `${id}-room`,
          startTime: at(0, 9),
          endTime: at(0, 11),
          required: true,
          activityLectures: [{ lecturerName: company.members[4]!.fullName }],
          classroomAddress: say('培训楼 302', 'Training building, room 302'),
          activitySections: [
            {
              businessType: 2,
              businessId: makeId('homework', 1),
              name: say('画一张鱼骨图', 'Draw a Fishbone Chart'),
              startTime: at(-1, 9),
              endTime: at(4, 18),
            },
          ],
        },
        { businessName: ['带人先带心', 'Leading People'] },
      ),
      {
        businessType: 8,
        businessId: company.courses.lean.id,
        businessName: company.courses.lean.name,
        startTime: at(0, 14),
        endTime: at(2, 18),
        required: true,
        isTrialWatch: true,
      },
      {
        businessType: 1,
        businessId: company.exams.quality.id,
        businessName: company.exams.quality.name,
        startTime: at(3, 9),
        endTime: at(4, 18),
        required: true,
      },
      {
        businessType: 2,
        businessId: ABOUT_LECTURERS,
        businessName: say('讲师评估', 'Rating the Lecturers'),
        startTime: at(-1, 9),
        endTime: at(6, 18),
        required: false,
      },
      {
        businessType: 4,
        businessId: company.liveClasses.excel.id,
        businessName: company.liveClasses.excel.name,
        startTime: at(-2, 15),
        endTime: at(-2, 16),
        required: false,
      },
      {
        businessType: 3,
        businessId: company.surveys.needs.id,
        businessName: company.surveys.needs.name,
        startTime: at(5, 9),
        endTime: at(8, 18),
        required: true,
      },
    ]
    // Numbering comes before the live class is taken out, so the others keep their numbers: in the
    // later class the survey is 16 although 15 is gone.
    all.forEach((activity, n) => (activity.id = makeId('class activity', later + n)))
    // What is live on a day of its own belongs to one class.
    return later ? all.filter(({ businessType }) => businessType !== businessTypes.LIVE) : all
  }
  // The same member can be in both parts: admitted to the first class and waiting for the other.
  // Lookups therefore need the class as well as the member.
  const enrolments: Enrolment[] = [
    ...company.members
      .filter((member) => !isNewcomer(member))
      .map(({ id }) => ({ memberId: id, classId: foreman.id, status: 2 })),
    // Who has asked and waits for the teacher's word.
    ...company.members
      .slice(8, 10)
      .map(({ id }) =>
        bilingual(
          { memberId: id, classId: lecturer.id, status: 1 },
          { registerReason: ['想把手上的经验讲给新同事听', 'I would like to pass on what I know'] },
        ),
      ),
  ]
  // Three sign-ins of two hours each, for yesterday, today and tomorrow. Today's starts at the
  // hour at which the book is made and doesn't move along later.
  const signs: (ClassSign & { classId: string })[] = [
    [-1, 9],
    [0, hourNow()],
    [1, 9],
  ].map(([days, hour], n) =>
    bilingual(
      {
        id: makeId('classSign', n),
        classId: foreman.id,
        startTime: atHour(days!, hour!),
        endTime: atHour(days!, hour!) + 2 * HOUR,
      },
      { name: [`第 ${n + 1} 天签到`, `Sign-in of day ${n + 1}`], place: ['培训楼 302', 'Training building, room 302'] },
    ),
  )
  // On the first day nearly everybody came.
  const signed: Signed[] = enrolments
    .filter(({ classId }, n) => classId === foreman.id && n !== 6)
    .map(({ memberId }, n) => ({ memberId, signId: signs[0]!.id, state: n === 8 ? 2 : 1 }))
  /** The newest stamp of each code that a manager shows. */
  const stamps = new Map<string, string>()
  // Asks `infoOf` rather than a stored flag, so an entry in `changes` counts immediately and an
  // unknown class is refused.
  const isOver = (classId: string) => OVER.includes(infoOf(classId).status ?? 0)
  /** Whoever does something in a class belongs to it, while it runs. */
  function checkStudent(classId: string, member: Member): void {
    // Waiting with status 1 isn't enough. Membership is looked at before the end of the class, so
    // an outsider gets 30202 even when the class is over.
    if (!enrolments.some((one) => one.classId === classId && one.memberId === member.id && one.status === 2))
      refuse(30202, say('您不是该班学员', 'You are not in this class'))
    if (isOver(classId)) refuse(30206, say('班级已结束', 'This class is over'))
  }
  return {
    changes,
    stamps,
    isOver,
    checkStudent,
    infoOf,
    activities,
    enrolments,
    signs,
    signed,
    lecturerClass: lecturer.id,
    // Keeps the order of the enrolments, which the ranking and the trainee list use for their
    // numbering. An enrolment whose member isn't in the company drops out instead of leaving a
    // gap.
    studentsOf: (id: string) =>
      enrolments
        .filter(({ classId, status }) => classId === id && status === 2)
        .flatMap(({ memberId }) => company.members.filter((member) => member.id === memberId)),
    // Finds an enrolment of any status, so a result alone doesn't mean that the member is in the
    // class.
    enrolmentOf: (classId: string, memberId: string) =>
      enrolments.find((one) => one.classId === classId && one.memberId === memberId),
    // Gives the stored record, which callers may assign into, or undefined if the member neither
    // signed nor asked for leave.
    signedBy: (signId: string, memberId: string) =>
      signed.find((one) => one.signId === signId && one.memberId === memberId),
    /** Signs a member in, once, while it is open and the member belongs to the class. */
    sign(signId: string, timeStamp: string | undefined, member: Member): Signed {
      // The class is known only from the sign-in, so this lookup has to come before the membership
      // check.
      const sign = signs.find(({ id }) => id === signId) ?? refuse(30201, say('签到不存在', 'There is no such sign-in'))
      checkStudent(sign.classId, member)
      // The test for a missing code is needed: before a code has been shown, `stamps.get` gives
      // undefined, which a request without a code would equal.
      if (!timeStamp || timeStamp !== stamps.get(signId))
        refuse(30207, say('签到码已失效，请扫描新的签到码', 'This code has been renewed, please scan the new one'))
      // Both ends still count as open.
      if (Date.now() < sign.startTime || Date.now() > sign.endTime)
        refuse(30203, say('不在签到时间内', 'This sign-in is not open now'))
      // The record may be there already from a first scan or a request for leave. It is turned to
      // state 1 and keeps its other fields, so there is one record per member and sign-in.
      const known = signed.find((one) => one.signId === signId && one.memberId === member.id)
      if (known) return Object.assign(known, { state: 1 })
      const own: Signed = { memberId: member.id, signId, state: 1 }
      signed.push(own)
      return own
    },
  }
}
export type ClassBook = ReturnType<typeof makeClassBook>

/**
 * Whatever touches classes has to use this key, or it would work on another book.
 */
export const bookOf = ({ state }: Pick<SiteCall, 'state'>): ClassBook => state('classes', makeClassBook)

/** The activities of a class, with how far the member is in each. A live that is over was seen. */
export const activitiesOf = (
  call: Pick<SiteCall, 'state' | 'member'>,
  classId: string,
  memberId = call.member.id,
): ClassActivity[] =>
  bookOf(call)
    .activities(classId)
    .map((activity) => {
      // Assigning into `activity` below is no change to the book, since `activities` makes new
      // objects for each call.
      const { businessType, businessId } = activity
      // A lesson gets no progress at all. Callers take the missing field as a sign to go by the
      // clock instead.
      if (businessType === businessTypes.FACETEACH) return activity
      // The times of the live room replace the planned ones, and must do so before `endTime` is
      // compared below.
      if (businessType === businessTypes.LIVE)
        Object.assign(activity, timesOf(call.state('live rooms', makeLiveBook).get(businessId)))
      // Other kinds count as finished when their state is 2; anything less gives finishStatus 0.
      const isDone =
        businessType === businessTypes.LIVE
          ? activity.endTime! < Date.now()
          : stateOf(call, memberId, businessId, classId) === 2
      return Object.assign(activity, { classStudentActivityProgress: { status: 1, finishStatus: Number(isDone) } })
    })
/** An answer may get lost: what comes again with the same mark is the same thing, and reads as it came last. `add` gets a number of its own. */
export function addOnce<T extends object>(
  { state, body, member }: SiteCall,
  told: Partial<T>,
  add: (next: number) => T,
): void {
  // One map serves bookings, sign-ins and groups alike. Its size numbers new things, so a booking
  // may get 0 and the next group 1. Nothing here removes a mark, so a number doesn't come twice
  // even after a deletion.
  const made = state('classMarks', () => new Map<string, object>())
  const mark = `${member.id} ${body.requestId}`
  const before = made.get(mark)
  // This reaches the stored thing only because `add` returned that very object and not a copy of
  // it.
  if (before) Object.assign(before, told)
  else made.set(mark, add(made.size))
}
/**
 * Unlike the other refusals here, this one passes 403 along with its code.
 */
export function checkRole({ member }: SiteCall): void {
  if (!member.roles.includes('teacher'))
    refuse(30205, say('您没有管理该班级的权限', "You don't manage this class"), 403)
}
/** Whoever changes a class is one of its managers, and the class still runs. */
export function checkManager(call: SiteCall, classId: string): void {
  // The role comes first, so a caller without it gets the 403 whether the class is over or not.
  checkRole(call)
  if (bookOf(call).isOver(classId)) refuse(30206, say('班级已结束', 'This class is over'))
}
