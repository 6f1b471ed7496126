/*
 * Answers the requests about certificates, of which there are two sorts. Those earned here are
 * worked out on every call from credits, passed exams and the member's role, and nothing about
 * them is stored. Those from elsewhere are kept in a state that members add to and change. Both
 * sorts are bound to the member who calls, so an id of somebody else's certificate is refused as
 * unknown.
 */
import { earningsOf } from '~/local/site/credits'
import { isNewcomer } from '~/local/site/histories'
import {
  fromNow,
  type Company,
  makeId,
  type Member,
  page,
  refuse,
  say,
  type SiteAnswers,
  type SiteCall,
} from '~/local/site/types'
import type { CertificateDetail, CertificateRecord } from '../certificates/certificates.api'
import type { OutsideCertificate } from '../certificates/outside/outside.api'
import { passedExam } from '~/local/site/progress'
import { coursesDuring } from './studied'
import { COURSE, EXAM, OLD, POSITION, templates } from './templates'

/**
 * In milliseconds, like the times it is added to.
 */
const DAY = 86_400_000
type Kind = 'course' | 'subject' | 'class' | 'exam' | 'certification' | 'position'
/**
 * One certificate in its two shapes: row for the lists, detail for the paper. Only row has the id,
 * by which detailOf finds the other.
 */
interface Issued {
  kind: Kind
  row: CertificateRecord
  detail: CertificateDetail
}

/** What the member has earned: by what was finished in this app, and of long ago a class and what lecturers had to prove. */
export function issued(call: SiteCall): Issued[] {
  const { company, member } = call
  const {
    fullName,
    name: username,
    headPortraitPath: headPortrait,
    rootOrganization: { name: organizationName },
  } = member
  // Joins the member's place, padded to three digits, with the place of the certificate. The first
  // member's first course gives "XH-C-0011": 001 for the member, then 1 for the course.
  const number = (kind: string, n: number) =>
    `XH-${kind}-${String(company.members.indexOf(member) + 1).padStart(3, '0')}${n + 1}`
  const person = { fullName, username, headPortrait, organizationName }
  const studied = coursesDuring(call)
  const courses = earningsOf(call, member.id).flatMap(({ courseId, name, createTime }): Issued[] => {
    // The place among all courses of the company makes the id, so it stays the same however many
    // others are earned later. What isn't a course of the company gets no certificate.
    const place = Object.values(company.courses).findIndex(({ id }) => id === courseId)
    if (place < 0) return []
    return [
      {
        kind: 'course',
        row: {
          id: makeId('courseCertificate', place),
          templateId: COURSE,
          name,
          effectiveTime: createTime + 365 * DAY,
        },
        detail: {
          ...person,
          courseName: name,
          issueTime: createTime,
          finishTime: createTime,
          num: number('C', place),
          studyTotalTime: studied.find((course) => course.courseId === courseId)?.studyTotalTime ?? 0,
        },
      },
    ]
  })
  // n counts all exams, not only the passed ones, so passing another exam doesn't shift the ids
  // and numbers of those already there.
  const exams = Object.values(company.exams).flatMap(({ id, name }, n): Issued[] => {
    const record = passedExam(call, call.member.id, id)
    return record
      ? [
          {
            kind: 'exam',
            row: { id: makeId('examCertificate', n), templateId: EXAM, name },
            detail: {
              member: { fullName, name: username, organization: member.organization },
              headPortrait,
              scoreLevel: 1,
              score: record.score ?? 0,
              exam: { organizationName },
              issueTime: record.submitTime,
              num: number('E', n),
            },
          },
        ]
      : []
  })
  // Depends on the role alone, with an issue date 90 days after the member was created.
  const positions = member.roles.includes('lecturer')
    ? [
        {
          kind: 'position' as const,
          row: { id: makeId('positionCertificate', 0), templateId: POSITION, name: say('内训师', 'In-house trainer') },
          detail: {
            member: { fullName, name: username },
            headPortrait,
            issueTime: member.createTime + 90 * DAY,
            num: number('P', 0),
          },
        },
      ]
    : []
  // Newcomers have no past here, so they get everything but the class.
  if (isNewcomer(member)) return [...courses, ...exams, ...positions]
  const camp = say('新员工训练营', "Newcomers' Camp")
  // The class is the only certificate whose row names no template.
  return [
    ...courses,
    ...exams,
    ...positions,
    {
      kind: 'class',
      row: { id: makeId('classCertificate', 0), name: camp },
      detail: {
        ...person,
        className: camp,
        issueTime: member.createTime + 30 * DAY,
        num: number('K', 0),
        assessment: 2,
      },
    },
  ]
}
/**
 * Without a kind it lists everything. Nothing above issues a subject or a certification, so those
 * two lists come back empty.
 */
const listed = (kind?: Kind) => (call: SiteCall) =>
  page(
    issued(call)
      .filter((one) => !kind || one.kind === kind)
      .map(({ row }) => row),
    call.query,
  )
/**
 * Kind and id must both fit, so the id of an exam's certificate is unknown to the address for
 * courses. Works through issued again, so the detail always matches the list.
 */
const detailOf = (kind: Kind) => (call: SiteCall) =>
  issued(call).find((one) => one.kind === kind && one.row.id === call.query.id)?.detail ??
  refuse(30117, say('证书不存在', 'There is no such certificate'))

/**
 * Built on each call because say picks the language. The type ids alternate as 0, 1, 0, which
 * gives both licences the same type.
 */
const names = () =>
  [
    ['特种作业操作证（叉车）', 'Licence for forklifts', '操作证', 'Licence'],
    ['内审员证书', 'Internal auditor', '资格证', 'Qualification'],
    ['焊工证', 'Welder', '操作证', 'Licence'],
  ].map(([zh, en, typeZh, typeEn], n) => ({
    id: makeId('certificateName', n),
    name: say(zh!, en!),
    typeId: String(n % 2),
    typeName: say(typeZh!, typeEn!),
  }))

/**
 * What the site remembers beyond the certificate itself: its owner, and the id of the request that
 * made it, by which a repeated one is recognised.
 */
type Stored = OutsideCertificate & { id: string; memberId: string; requestId?: string }
export function makeOutside({ members }: Company): Stored[] {
  // Builds a checked and valid certificate, and more overrides whatever should differ. n chooses
  // the name and also the last digit of the code, from which shown derives the issuer.
  const of = ({ id: memberId }: Member, n: number, more: Partial<Stored>): Stored => ({
    id: makeId(`outside ${memberId}`, n),
    memberId,
    organizationName: '',
    outsideCertificateManagerId: makeId('certificateName', n),
    name: '',
    code: `SH-${new Date().getFullYear() - 2}-${1000 + n}`,
    issueTime: fromNow(-700 * DAY),
    expirationType: 0,
    expirationTime: fromNow(400 * DAY),
    coverId: '',
    coverPath: 'default/M00/pictures/books.webp',
    status: 1,
    auditStatus: 1,
    ...more,
  })
  // Newcomers begin without any, so their list is empty until they register one.
  const old = members.filter((member) => !isNewcomer(member))
  // Covers the cases a page has to tell apart: one that expires in 20 days, one waiting to be
  // checked, one with audit status 2, and a draft. The draft shares its name with the first, so it
  // needs an id of its own.
  return old.flatMap((member) => [
    of(member, 0, { expirationTime: fromNow(20 * DAY) }),
    of(member, 1, { auditStatus: 0 }),
    of(member, 2, { auditStatus: 2 }),
    // Begun elsewhere, and not handed in yet.
    of(member, 0, {
      id: makeId(`outside ${member.id}`, 3),
      status: 0,
      auditStatus: 0,
      code: '',
      coverPath: '',
      issueTime: null,
      expirationTime: null,
    }),
  ])
}
/**
 * The stored array itself and not a copy, so changes to it and to its entries last beyond the
 * call.
 */
const outside = (call: SiteCall) => call.state('outsideCertificates', makeOutside)
const issuer = (n: number) =>
  [
    say('市应急管理局', 'City safety office'),
    say('中质认证中心', 'Quality Certification Centre'),
    say('市人社局', 'City labour office'),
  ][n]!
/**
 * Leaves out what only the site needs and adds the names. Where no issuer was typed in, the last
 * digit of the code picks one: a code ending in 1002 gives 2, the city labour office. The name is
 * looked up by its id, and the stored one serves only if that id is unknown.
 */
const shown = (
  { memberId: _, organizationId: __, requestId: ___, name, ...certificate }: Stored,
  { member }: SiteCall,
) => ({
  ...certificate,
  organizationName: certificate.organizationName || issuer(Number(certificate.code.slice(-1))),
  certificateMangerName: names().find(({ id }) => id === certificate.outsideCertificateManagerId)?.name ?? name,
  member: { id: member.id, fullName: member.fullName },
  organization: member.rootOrganization,
})
/**
 * Every request for a single certificate goes through here, which keeps members to their own.
 */
const own = (call: SiteCall, id: string) =>
  outside(call).find((one) => one.id === id && one.memberId === call.member.id) ??
  refuse(30117, say('证书不存在', 'There is no such certificate'))
/**
 * Checks and converts what a form sends, for new and changed certificates alike.
 */
const sent = ({ body, member }: SiteCall) => {
  // A name is needed in any case. The code, the picture and the date are asked for only with
  // status 1, so a draft may still lack them.
  if (!body.name || (Number(body.status) === 1 && !(body.code && body.coverPath && body.issueTime)))
    refuse(30001, say('信息不完整', 'Something is missing'))
  // The fields after the body win over it: the owner is always the caller, and whatever is sent
  // has to be checked afresh, even if it had been checked before.
  return {
    ...body,
    memberId: member.id,
    expirationType: Number(body.expirationType),
    status: Number(body.status),
    auditStatus: 0,
  }
}

export default {
  'GET api/v1/system/certificate-record/front/all': listed(),
  'GET api/v1/system/certificate-record/front/course': listed('course'),
  'GET api/v1/system/certificate-record/front/subject': listed('subject'),
  'GET api/v1/system/certificate-record/front/class': listed('class'),
  'GET api/v1/system/certificate-record/front/exam': listed('exam'),
  'GET api/v1/system/certificate-record/front/certification': listed('certification'),
  'GET api/v1/system/certificate-record/front/position': listed('position'),
  'GET api/v1/system/certificate-template/front/types': (call) =>
    templates(call)
      .filter(({ id }) => String(call.query.ids).split(',').includes(id))
      .map(({ id, type }) => ({ id, type })),
  'GET api/v1/system/certificate-template/front/:id': (call) =>
    templates(call).find(({ id }) => id === (call.params.id ?? OLD)) ??
    refuse(30117, say('证书模板不存在', 'There is no such template')),
  'GET api/v1/training/certificate/front/detail': detailOf('class'),
  'GET api/v1/exam/certificate/front/detail': detailOf('exam'),
  'GET api/v1/course-study/certificate/front/subject-detail': detailOf('subject'),
  'GET api/v1/course-study/certificate/front/course-detail': detailOf('course'),
  'GET api/v1/course-study/certificate/front/position-detail': detailOf('position'),

  'GET api/v1/system/outside-certificate-member-front/mine-certificate-record': (call) => {
    // Both filters are optional. They come as text, and "0" is truthy, so asking for status 0 does
    // filter instead of listing everything.
    const { status, auditStatus } = call.query
    return page(
      outside(call)
        .filter(
          (one) =>
            one.memberId === call.member.id &&
            (!status || one.status === Number(status)) &&
            (!auditStatus || one.auditStatus === Number(auditStatus)),
        )
        .map((one) => shown(one, call)),
      call.query,
    )
  },
  'GET api/v1/system/outside-certificate-member-front/find-by-id': (call) => shown(own(call, call.query.id!), call),
  'POST api/v1/system/outside-certificate-member-front': (call) => {
    // Sent again, because its answer got lost; it counts as it came last.
    const before = outside(call).find(
      ({ requestId, memberId }) => requestId && requestId === call.body.requestId && memberId === call.member.id,
    )
    // Changes the entry that the first attempt left, so a repeated request never makes a second
    // certificate.
    if (before) return void Object.assign(before, sent(call))
    // The newest goes to the front. Its id is made from the length before it is added.
    outside(call).unshift({ ...sent(call), id: makeId('newOutside', outside(call).length) })
  },
  'PUT api/v1/system/outside-certificate-member-front': (call) => {
    // Merges into the stored entry, so fields that the body doesn't mention keep their values.
    Object.assign(own(call, call.body.id), sent(call))
  },
  'PUT api/v1/system/outside-certificate-member-front/status': (call) => {
    const certificate = own(call, call.body.id)
    // Taking back is possible only while nobody has checked it; afterwards the status stays as it
    // is.
    if (certificate.auditStatus !== 0) refuse(30118, say('已审核，不能撤回', 'It was checked already'))
    certificate.status = Number(call.body.status)
    return { result: true }
  },
  'GET api/v1/system/outside-certificate-manager/front/names': names,
} satisfies SiteAnswers
