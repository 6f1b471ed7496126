/*
 * Answers what managers ask of a class: sign-ins and their codes, leave, groups, enrolments and
 * reports. `students` and `enlists` join the records of the class book with the company's members
 * for reading. Writes find the record, check the caller with `check`, and then change it in place,
 * which is how trainees' answers come to show it. Groups have a state of their own, keyed by class
 * and trainee. The export wraps each handler so that the role is checked before any of them runs.
 */
import { randomInt } from 'node:crypto'
import type { ClassGroup, ClassStudentRecord } from '../manage/manage.api'
import { bookOf, checkManager as check, checkRole, addOnce, type Signed } from './classBook'
import {
  bilingual,
  type Company,
  makeId,
  type Member,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import { tell } from '~/local/site/tell'
import { inBoth } from '~/local/site/texts'

const manage = 'api/v1/training/manage'
/** Of a trainee: the same member has another one in each class. */
const traineeId = ({ id }: Pick<Member, 'id'>) => `2${id.slice(1)}`
/**
 * The first four members are shared out in turn: positions 0 and 2 go to group one, 1 and 3 to
 * group two. The keys hold trainee ids, not member ids, so a lookup with a member's id finds
 * nothing.
 */
export const makeGroups = (company: Company) => ({
  groups: [
    ['第一组', 'Group one'],
    ['第二组', 'Group two'],
  ].map(([zh, en], n): ClassGroup & { classId: string } =>
    bilingual({ id: makeId('group', n), classId: company.classes.foreman.id }, { name: [zh!, en!] }),
  ),
  /** By class and trainee. */
  members: new Map(
    company.members
      .slice(0, 4)
      .map((member, n) => [`${company.classes.foreman.id}-${traineeId(member)}`, makeId('group', n % 2)]),
  ),
})
const groupsOf = ({ state }: Pick<SiteCall, 'state'>) => state('classGroups', makeGroups)
/** The group that is to change, for whoever may change it. */
function groupToChange(call: SiteCall, groupId: string) {
  // The group comes first because it alone tells which class to check. What is returned is the
  // stored group, ready to be changed.
  const group =
    groupsOf(call).groups.find(({ id }) => id === groupId) ?? refuse(30201, say('小组不存在', 'There is no such group'))
  check(call, group.classId)
  return group
}
/**
 * Reads the class from `query.classId`, so handlers that use it need that in the request.
 * `sourceType` runs through 1, 2, 3 by position. The last row has `member: null`, and whoever
 * reads a name from these rows must allow for that.
 */
const students = (call: SiteCall): ClassStudentRecord[] => [
  ...bookOf(call)
    .studentsOf(call.query.classId!)
    .map((member, n) => ({
      id: traineeId(member),
      memberId: member.id,
      member: {
        fullName: member.fullName,
        name: member.name,
        phoneNumber: member.mobile,
        sex: member.sex,
        headPortraitPath: member.headPortraitPath,
        organization: member.organization,
      },
      companyName: call.company.name,
      organizationName: member.organization.name,
      sourceType: 1 + (n % 3),
    })),
  // Somebody who has left the company.
  { id: 'former', memberId: 'former', member: null, companyName: call.company.name, sourceType: 1 },
]
/**
 * A row without a member has the name '', so it shows while nothing is searched for and vanishes
 * with the first letter.
 */
const named = (list: ClassStudentRecord[], text = '') =>
  list.filter(({ member }) => (member?.fullName ?? '').includes(text))
/**
 * Returns the stored sign-in, which editing and deleting rely on.
 */
const signOf = (call: SiteCall, id: string) =>
  bookOf(call).signs.find((sign) => sign.id === id) ?? refuse(30201, say('签到不存在', 'There is no such sign-in'))

/** Those who want to join, as managers see them. */
const enlists = (call: SiteCall) =>
  bookOf(call).enrolments.map(({ memberId, classId, status, registerReason, auditReason }) => {
    // Every enrolment has to belong to a member of the company, since there is no fallback here.
    const { fullName, mobile, headPortraitPath, jobName } = call.company.members.find(({ id }) => id === memberId)!
    // The id joins class and member, and the decision below compares it as a whole. A stored 4 is
    // shown as 3, so lists of refused people are asked for with 3.
    return {
      classId,
      id: `${classId}-${memberId}`,
      member: { fullName, phoneNumber: mobile, headPortraitPath },
      companyName: call.company.name,
      positionName: jobName,
      registerReason,
      auditReason,
      status: status === 4 ? 3 : status,
    }
  })

/**
 * Not a stored state: it stands for having no sign-in and no granted leave.
 */
const MISSED = 4
/**
 * Having signed in wins over leave, and leave counts when granted: state 0 with leaveStatus 2
 * gives 3, with leaveStatus 1 still 4. State 1 stays 1 either way. Trainees see this differently,
 * as a mere request already gives them 3.
 */
const stateOf = (own?: Signed) => (own?.state ? own.state : own?.leaveStatus === 2 ? 3 : MISSED)

const answers = {
  // Goes through the trainees, not the records, because those who missed it may have no record at
  // all.
  [`GET ${manage}/sign/students`]: (call: SiteCall) =>
    page(
      students(call).filter(
        ({ memberId }) => stateOf(bookOf(call).signedBy(call.query.signId!, memberId)) === Number(call.query.status),
      ),
      call.query,
    ),
  [`GET ${manage}/sign/report`]: (call: SiteCall) => {
    // Sign-ins that are still ahead are left out, or everybody would seem to have missed them.
    const begun = bookOf(call).signs.filter(
      ({ classId, startTime }) => classId === call.query.classId && startTime <= Date.now(),
    )
    return page(
      students(call).map((student) => {
        const states = begun.map(({ id }) => stateOf(bookOf(call).signedBy(id, student.memberId)))
        const count = (state: number) => states.filter((own) => own === state).length
        // What is missing from the three numbers up to `signTotalNum` was missed.
        return { ...student, signNum: count(1), lateNum: count(2), leaveNum: count(3), signTotalNum: begun.length }
      }),
      call.query,
    )
  },
  // Here 1 is ahead, 2 open and 3 over, which has nothing to do with the status of a trainee's
  // sign-in.
  [`GET ${manage}/sign/list`]: (call: SiteCall) =>
    page(
      bookOf(call)
        .signs.filter(({ classId }) => classId === call.query.classId)
        .map((sign) => ({ ...sign, status: sign.startTime > Date.now() ? 1 : sign.endTime > Date.now() ? 2 : 3 })),
      call.query,
    ),
  [`GET ${manage}/sign/counts`]: (call: SiteCall) =>
    (JSON.parse(call.query.signIds!) as string[]).map((signId) => {
      const own = bookOf(call).signed.filter((one) => one.signId === signId)
      const count = (test: (one: (typeof own)[number]) => boolean) => own.filter(test).length
      // `students` reads the class from the query, so it gets a copy of the call with just that in
      // it.
      const studentNum = students({ ...call, query: { classId: call.query.classId } }).length
      const signNum = count(({ state }) => state === 1)
      // Of 10 trainees with 7 signed in, 1 late and 1 asking for leave, 10 - 8 = 2 are left: the
      // one who asks is among them until leave is granted.
      const rest = studentNum - own.filter((one) => stateOf(one) !== MISSED).length
      return {
        signId,
        signNum,
        lateNum: count(({ state }) => state === 2),
        leaveNum: count(({ leaveStatus }) => leaveStatus === 2),
        signNotNum: rest,
        auditNum: 0,
        unAuditNum: count(({ leaveStatus }) => leaveStatus === 1),
        studentNum,
        signTotalNum: signNum,
      }
    }),
  [`POST ${manage}/sign`]: (call: SiteCall) => {
    check(call, call.body.classId)
    const { signs } = bookOf(call)
    // The mark is taken out so that it isn't stored with the sign-in. The times become numbers
    // because they are compared with the clock later.
    const { requestId: _mark, startTime, endTime, ...more } = call.body
    const sign = { ...more, startTime: Number(startTime), endTime: Number(endTime) }
    // The element of the array is returned, so a repeated request updates the sign-in instead of
    // adding a second.
    addOnce(call, sign, (next) => {
      signs.push({ ...sign, id: makeId('addedSign', next) })
      return signs[signs.length - 1]!
    })
  },
  [`POST ${manage}/sign/edit`]: (call: SiteCall) => {
    // The class comes from the stored sign-in, not from the request, so the check is for the class
    // that is really changed.
    check(call, signOf(call, call.body.id).classId)
    // Just these four fields are taken over; the id and the class of a sign-in stay as they are.
    const { name, place, startTime, endTime } = call.body
    Object.assign(signOf(call, call.body.id), { name, place, startTime: Number(startTime), endTime: Number(endTime) })
  },
  [`POST ${manage}/sign/delete`]: (call: SiteCall) => {
    check(call, signOf(call, call.body.id).classId)
    const { signs } = bookOf(call)
    // `signOf` refuses an unknown id before `splice` runs, so `indexOf` can't give -1 and cut off
    // the last one.
    signs.splice(signs.indexOf(signOf(call, call.body.id)), 1)
  },
  [`GET ${manage}/sign/time-stamp`]: (call: SiteCall) => {
    const { stamps } = bookOf(call)
    // The check comes before the new code is made, so a refused request leaves the current one
    // working.
    check(call, signOf(call, call.query.id!).classId)
    // Whoever has seen one code must not know the next.
    const timeStamp = String(randomInt(10 ** 12, 10 ** 13))
    // Replaces the code before it, so every request to this path ends the previous one. It is kept
    // as text because `sign` compares it strictly with what the trainee sends.
    stamps.set(call.query.id!, timeStamp)
    return { timeStamp }
  },
  // Records without a request for leave are passed over. Names aren't in the records, so the
  // search by name has to wait until the member has been looked up.
  [`GET ${manage}/leave/list`]: (call: SiteCall) =>
    page(
      bookOf(call)
        .signed.filter(({ signId, leaveStatus }) => signId === call.query.signId && leaveStatus)
        .map(({ memberId, leaveStatus, askTime, reason }) => {
          const { fullName, mobile, headPortraitPath } = call.company.members.find(({ id }) => id === memberId)!
          return {
            id: `${call.query.signId}-${memberId}`,
            fullName,
            phoneNumber: mobile,
            headPortraitPath,
            leaveStatus,
            createTime: askTime,
            leaveReason: reason,
          }
        })
        .filter(({ fullName }) => fullName.includes(call.query.fullName ?? '')),
      call.query,
    ),
  [`POST ${manage}/leave`]: (call: SiteCall) => {
    // Matches the joined id that `leave/list` gives out.
    const own =
      bookOf(call).signed.find(({ signId, memberId }) => call.body.id === `${signId}-${memberId}`) ??
      refuse(30201, say('请假申请不存在', 'There is no such request'))
    const { classId } = signOf(call, own.signId)
    // Has to stand before the assignment, so that a refused caller changes nothing.
    check(call, classId)
    // `refuseContnet` is the spelling of the request's field and must stay so to be read.
    const { leaveStatus, refuseContnet: refuseReason, isSend, sendContent } = call.body
    // `leaveStatus` must become a number: `stateOf` compares it strictly with 2, and the text "2"
    // would count as missed.
    Object.assign(own, { leaveStatus: Number(leaveStatus), refuseReason })
    // In the teacher's own words.
    if (Number(isSend) === 1)
      tell(call, own.memberId, 'class', classId, ['请假审批', 'Your leave'], [sendContent, sendContent])
  },
  [`GET ${manage}/student/list`]: (call: SiteCall) => page(named(students(call), call.query.fullName), call.query),
  // One entry per id in the order asked for. An id without a member still gets its entry, with no
  // name, so the positions keep matching.
  [`GET ${manage}/student/positions`]: (call: SiteCall) =>
    (JSON.parse(call.query.memberIds!) as string[]).map((id) => ({
      majoyPosition: { name: call.company.members.find((member) => member.id === id)?.jobName },
    })),
  [`GET ${manage}/group/list`]: (call: SiteCall) => {
    const { groups, members } = groupsOf(call)
    const { classId } = call.query
    // One entry for each trainee row, undefined where there is no group. The row without a member
    // is counted among those.
    const own = students(call).map(({ id }) => members.get(`${classId}-${id}`))
    return {
      groups: groups
        .filter((group) => group.classId === classId)
        .map((group) => ({ ...group, studentNum: own.filter((id) => id === group.id).length })),
      unGroupLen: own.filter((id) => !id).length,
    }
  },
  // With an id this renames, without one it adds. `void` keeps the assigned name from becoming the
  // answer.
  [`POST ${manage}/group`]: (call: SiteCall) => {
    const { id, classId, name } = call.body
    if (id) return void (groupToChange(call, id).name = name)
    check(call, classId)
    const { groups } = groupsOf(call)
    // A repeated request may change the name of the group it made, but not its class.
    addOnce(call, { name }, (next) => {
      groups.push({ id: makeId('addedGroup', next), classId, name })
      return groups[groups.length - 1]!
    })
  },
  [`POST ${manage}/group/delete`]: (call: SiteCall) => {
    const { groups, members } = groupsOf(call)
    // `groupToChange` runs before `splice`, so a refusal leaves the groups untouched.
    groups.splice(groups.indexOf(groupToChange(call, call.body.id)), 1)
    // Its trainees are without a group afterwards. A Map may lose entries while it is walked
    // through.
    for (const [id, group] of members) if (group === call.body.id) members.delete(id)
  },
  // Having no group and asking for 'unGroup' both become '', which makes them equal.
  [`GET ${manage}/group/students`]: (call: SiteCall) => {
    const { groupId, classId } = call.query
    return page(
      named(students(call), call.query.name).filter(
        ({ id }) =>
          (groupsOf(call).members.get(`${classId}-${id}`) ?? '') === (groupId === 'unGroup' ? '' : (groupId ?? '')),
      ),
      call.query,
    )
  },
  [`POST ${manage}/group/students`]: (call: SiteCall) => {
    // The class is the group's own, so the keys fit it whatever class the request names.
    const { id: groupId, classId } = groupToChange(call, call.body.groupId)
    // A key holds one group, so adding a trainee who is in another one moves them.
    for (const id of JSON.parse(call.body.ids) as string[]) groupsOf(call).members.set(`${classId}-${id}`, groupId)
  },
  [`POST ${manage}/group/students/remove`]: (call: SiteCall) => {
    // The class is checked inside the key, before `delete` is called. A trainee without a group is
    // no error.
    groupsOf(call).members.delete(`${groupToChange(call, call.body.groupId).classId}-${call.body.id}`)
  },
  [`GET ${manage}/enlist/list`]: (call: SiteCall) =>
    page(
      enlists(call).filter(
        ({ classId, status }) => classId === call.query.classId && status === Number(call.query.status),
      ),
      call.query,
    ),
  [`GET ${manage}/enlist/detail`]: (call: SiteCall) =>
    enlists(call).find(({ id }) => id === call.query.id) ??
    refuse(30201, say('报名不存在', 'There is no such enrolment')),
  [`POST ${manage}/enlist`]: (call: SiteCall) => {
    // The id has the form that `enlists` builds, class first and then member.
    const own =
      bookOf(call).enrolments.find(({ classId, memberId }) => call.body.id === `${classId}-${memberId}`) ??
      refuse(30201, say('报名不存在', 'There is no such enrolment'))
    check(call, own.classId)
    // Anything other than 2 counts as a refusal and is stored as 4.
    const isIn = Number(call.body.status) === 2
    Object.assign(own, { status: isIn ? 2 : 4, auditReason: call.body.reason })
    const about = Object.values(call.company.classes).find(({ id }) => id === own.classId)!
    // Sent after the enrolment has changed, so the news is already true when it arrives. A refusal
    // carries the manager's reason as it was typed, in both languages.
    tell(
      call,
      own.memberId,
      'class',
      own.classId,
      isIn ? ['报名已通过', 'You are in'] : ['报名未通过', 'You were not admitted'],
      inBoth(() => (isIn ? say(`欢迎加入${about.name}。`, `Welcome to ${about.name}.`) : (call.body.reason ?? ''))),
    )
  },
  // The class is in `id` here, not in `classId`. The first organization is skipped, and those
  // without trainees give no row.
  [`GET ${manage}/report/list`]: (call: SiteCall) =>
    page(
      call.company.organizations.slice(1).flatMap((organization) => {
        // Compares the member's own organization, so people in one below it aren't counted here.
        const own = bookOf(call)
          .studentsOf(call.query.id!)
          .filter((member) => member.organization.id === organization.id)
        return own.length ? [{ id: organization.id, organization, reportNumFinish: 1, reportNum: own.length }] : []
      }),
      call.query,
    ),
  // Needs `classId` for the trainees and `sourceId` for the organization, which is matched by its
  // name.
  [`GET ${manage}/report/info`]: (call: SiteCall) =>
    students(call)
      .filter(
        ({ organizationName }) =>
          organizationName === call.company.organizations.find(({ id }) => id === call.query.sourceId)?.name,
      )
      .map(({ id, member }) => ({ id, member, createMember: { fullName: call.company.members[2]!.fullName } })),
} as SiteAnswers

/** Names and numbers of trainees are for those who look after them. */
export default Object.fromEntries(
  Object.entries(answers).map(([path, answer]) => [
    path,
    (call: SiteCall) => {
      // Handlers that just read have no check of their own and depend on this one. Writes check
      // again, because for them the class must also still run.
      checkRole(call)
      return answer(call)
    },
  ]),
) as SiteAnswers
