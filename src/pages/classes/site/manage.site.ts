import type { ClassGroup, ClassStudentRecord } from '../manage/manage.api'
import { makeClassBook } from './classBook'
import { type Company, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const manage = 'api/v1/training/manage'
const makeGroups = (company: Company) => ({
  groups: [{ id: makeId('group', 0), name: say('第一组', 'Group one') }, { id: makeId('group', 1), name: say('第二组', 'Group two') }] as ClassGroup[],
  members: new Map(company.members.slice(0, 4).map(({ id }, n) => [id, makeId('group', n % 2)])), stamps: new Map<string, number>(),
})
const groupsOf = ({ state }: Pick<SiteCall, 'state'>) => state('classGroups', makeGroups)
const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('classes', makeClassBook)
const OVER = [7, 8]
/** Whoever may change a class: its managers, while it runs. */
function check(call: SiteCall, classId?: string): void {
  if (!call.member.roles.includes('teacher')) refuse(30205, say('您没有管理该班级的权限', 'You don’t manage this class'), 403)
  if (classId && OVER.includes(bookOf(call).infoOf(classId).status ?? 0)) refuse(30206, say('班级已结束', 'This class is over'))
}
const students = (call: SiteCall): ClassStudentRecord[] => bookOf(call).enrolments.filter(({ classId, status }) => classId === call.query.classId && status === 2).flatMap(({ memberId }) => call.company.members.filter(({ id }) => id === memberId)).map((member, n) => ({
  id: member.id, memberId: member.id, member: { fullName: member.fullName, name: member.name, phoneNumber: member.mobile, sex: member.sex, headPortraitPath: member.headPortraitPath, organization: member.organization }, companyName: call.company.name, organizationName: member.organization.name, sourceType: 1 + n % 3,
}))
const named = <T extends { member: { fullName: string } }>(list: T[], text = '') => list.filter(({ member }) => member.fullName.includes(text))
const signOf = (call: SiteCall, id: string) => bookOf(call).signs.find((sign) => sign.id === id) ?? refuse(30201, say('签到不存在', 'There is no such sign-in'))

export default {
  [`GET ${manage}/sign/list`]: (call: SiteCall) => page(bookOf(call).signs.filter(({ classId }) => classId === call.query.classId), call.query),
  [`GET ${manage}/sign/counts`]: (call: SiteCall) => (JSON.parse(call.query.signIds!) as string[]).map((signId) => {
    const own = bookOf(call).signed.filter((one) => one.signId === signId)
    const count = (test: (one: (typeof own)[number]) => boolean) => own.filter(test).length
    const studentNum = students({ ...call, query: { classId: call.query.classId } }).length
    const signNum = count(({ state }) => state === 1)
    return { signId, signNum, lateNum: count(({ state }) => state === 2), leaveNum: count(({ leaveStatus }) => leaveStatus === 2), signNotNum: studentNum - signNum, auditNum: 0, unAuditNum: count(({ leaveStatus }) => leaveStatus === 1), studentNum, signTotalNum: signNum }
  }),
  [`POST ${manage}/sign`]: (call: SiteCall) => {
    check(call, call.body.classId)
    const { signs } = bookOf(call)
    signs.push({ ...call.body, startTime: Number(call.body.startTime), endTime: Number(call.body.endTime), id: makeId('addedSign', signs.length) })
  },
  [`POST ${manage}/sign/edit`]: (call: SiteCall) => {
    check(call, call.body.classId)
    const { name, place, startTime, endTime } = call.body
    Object.assign(signOf(call, call.body.id), { name, place, startTime: Number(startTime), endTime: Number(endTime) })
  },
  [`POST ${manage}/sign/delete`]: (call: SiteCall) => {
    check(call)
    const { signs } = bookOf(call)
    signs.splice(signs.indexOf(signOf(call, call.body.id)), 1)
  },
  [`GET ${manage}/sign/time-stamp`]: (call: SiteCall) => {
    const { stamps } = groupsOf(call)
    stamps.set(call.query.id!, (stamps.get(call.query.id!) ?? Date.now()) + 1)
    return { timeStamp: String(stamps.get(call.query.id!)) }
  },
  [`GET ${manage}/leave/list`]: (call: SiteCall) => page(bookOf(call).signed.filter(({ signId, leaveStatus }) => signId === call.query.signId && leaveStatus).map(({ memberId, leaveStatus, reason }) => {
    const { fullName, mobile, headPortraitPath } = call.company.members.find(({ id }) => id === memberId)!
    return { id: `${call.query.signId}-${memberId}`, fullName, phoneNumber: mobile, headPortraitPath, leaveStatus, createTime: Date.now() - 3_600_000, leaveReason: reason }
  }).filter(({ fullName }) => fullName.includes(call.query.fullName ?? '')), call.query),
  [`POST ${manage}/leave`]: (call: SiteCall) => {
    const own = bookOf(call).signed.find(({ signId, memberId }) => call.body.id === `${signId}-${memberId}`) ?? refuse(30201, say('请假申请不存在', 'There is no such request'))
    check(call, signOf(call, own.signId).classId)
    own.leaveStatus = Number(call.body.leaveStatus)
  },
  [`GET ${manage}/student/list`]: (call: SiteCall) => page(named(students(call), call.query.fullName), call.query),
  [`GET ${manage}/student/positions`]: (call: SiteCall) => (JSON.parse(call.query.memberIds!) as string[]).map((id) => ({ majoyPosition: { name: call.company.members.find((member) => member.id === id)?.jobName } })),
  [`GET ${manage}/group/list`]: (call: SiteCall) => {
    const { groups, members } = groupsOf(call)
    const own = students(call)
    return { groups: groups.map((group) => ({ ...group, studentNum: own.filter(({ id }) => members.get(id) === group.id).length })), unGroupLen: own.filter(({ id }) => !members.has(id)).length }
  },
  [`POST ${manage}/group`]: (call: SiteCall) => {
    check(call, call.body.classId)
    const { groups } = groupsOf(call)
    const known = groups.find(({ id }) => id === call.body.id)
    if (known) known.name = call.body.name
    else groups.push({ id: makeId('addedGroup', groups.length), name: call.body.name })
  },
  [`POST ${manage}/group/delete`]: (call: SiteCall) => {
    check(call, call.body.classId)
    const { groups, members } = groupsOf(call)
    groups.splice(groups.findIndex(({ id }) => id === call.body.id), 1)
    for (const [id, group] of members) if (group === call.body.id) members.delete(id)
  },
  [`GET ${manage}/group/students`]: (call: SiteCall) => {
    const { groupId } = call.query
    return page(named(students(call), call.query.name).filter(({ id }) => (groupsOf(call).members.get(id) ?? '') === (groupId === 'unGroup' ? '' : groupId ?? '')), call.query)
  },
  [`POST ${manage}/group/students`]: (call: SiteCall) => {
    check(call)
    for (const id of JSON.parse(call.body.ids) as string[]) groupsOf(call).members.set(id, call.body.groupId)
  },
  [`POST ${manage}/group/students/remove`]: (call: SiteCall) => {
    check(call)
    groupsOf(call).members.delete(call.body.id)
  },
  [`GET ${manage}/enlist/list`]: (call: SiteCall) => page(bookOf(call).enrolments.filter(({ classId, status }) => classId === call.query.classId && (status === 4 ? 3 : status) === Number(call.query.status)).map(({ memberId, classId, status }) => {
    const { fullName, mobile, headPortraitPath } = call.company.members.find(({ id }) => id === memberId)!
    return { id: `${classId}-${memberId}`, member: { fullName, phoneNumber: mobile, headPortraitPath }, companyName: call.company.name, registerReason: say('想把经验讲给同事听。', 'I would like to pass on what I know.'), status: status === 4 ? 3 : status }
  }), call.query),
  [`POST ${manage}/enlist`]: (call: SiteCall) => {
    const own = bookOf(call).enrolments.find(({ classId, memberId }) => call.body.id === `${classId}-${memberId}`) ?? refuse(30201, say('报名不存在', 'There is no such enrolment'))
    check(call, own.classId)
    Object.assign(own, { status: Number(call.body.status) === 2 ? 2 : 4, auditReason: call.body.reason })
  },
  [`GET ${manage}/report/list`]: (call: SiteCall) => page(call.company.organizations.slice(1).map((organization) => ({ id: organization.id, organization, reportNumFinish: 1, reportNum: students({ ...call, query: { classId: call.query.id } }).filter(({ organizationName }) => organizationName === organization.name).length })), call.query),
  [`GET ${manage}/report/info`]: (call: SiteCall) => students(call).filter(({ organizationName }) => organizationName === call.company.organizations.find(({ id }) => id === call.query.sourceId)?.name).map(({ id, member }) => ({ id, member, createMember: { fullName: call.company.members[2]!.fullName } })),
} as SiteAnswers
