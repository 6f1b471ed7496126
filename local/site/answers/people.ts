import { cardOf } from '../user'
import { type GuestCall, page, refuse, say, type SiteAnswers } from '../types'
import { pointsOf } from '../points'

/** A figure that stays the same for a member, so that pages agree with each other. */
const figure = (id: string | undefined, most: number) =>
  [...String(id)].reduce((sum, digit, n) => (sum * 7 + Number(digit) * (n + 1)) % 9973, 3) % most
const asked = ({ company, query, member }: GuestCall) =>
  company.members.find(({ id }) => id === (query.memberId ?? member?.id)) ?? refuse(90105, '账号不存在')

const otherLecturer = (call: GuestCall) => {
  const member = asked(call)
  return member.lecturerId
    ? { ...cardOf(member), id: member.lecturerId, courseCount: figure(member.id, 9) + 1, score: 4.6 }
    : {}
}

export default {
  'GET api/v1/human/member/other/detail': (call) => cardOf(asked(call)),
  'GET api/v1/system/credit/detail-hour-other': (call) => ({
    credit: figure(asked(call).id, 90),
    courseHour: figure(asked(call).id, 160),
  }),
  'GET api/v1/course-study/course-study-progress/other/history-and-now-duration': (call) => ({
    totalTime: 3600 * figure(asked(call).id, 200),
    yearTime: 3600 * figure(asked(call).id, 60),
  }),
  'GET api/v1/system/integral-result/other/grade': (call) => ({
    totalScore: figure(asked(call).id, 3000),
    gradeName: say('学习达人', 'Keen learner'),
  }),
  'GET api/v1/system/integral-result/grade': (call) => ({
    totalScore: pointsOf(call, call.member.id),
    gradeName: say('学习达人', 'Keen learner'),
  }),
  'GET api/v1/system/certificate-record/other/count': (call) => figure(asked(call).id, 5),
  'GET api/v1/human/person-page/my-latest-news': (call) =>
    page(
      [
        ...Object.values(call.company.courses)
          .slice(0, 6)
          .map(({ name }) => ({ bussinessType: 1, bussinessName: name })),
        ...Object.values(call.company.questions).map(({ name }) => ({ bussinessType: 2, bussinessName: name })),
        ...Object.values(call.company.articles).map(({ name }) => ({ bussinessType: 3, bussinessName: name })),
      ].map((item, n) => ({ ...item, createTime: Date.now() - (n + 1) * 86_400_000 * 2 })),
      call.query,
    ),

  'GET api/v1/training/lecturer/find-by-member': otherLecturer,
  'GET api/v1/course-study/course-front/lecturer-course-record': ({ company, query }) =>
    page(Object.values(company.courses).slice(0, 5), query),
  'GET api/v1/training/ftwof/lecturer-ftowf-course': ({ company, query }) =>
    page(Object.values(company.liveClasses), query),
  'GET api/v1/bigdata/teacher/teaching/lesson-record/v2': ({ company, query }) =>
    page(
      [
        ...Object.values(company.classes).map(({ id, name, createTime }) => ({
          businessId: id,
          businessType: 1,
          businessName: name,
          createTime,
        })),
        ...Object.values(company.liveClasses).map(({ id, name, createTime }) => ({
          businessId: id,
          businessType: 2,
          businessName: name,
          createTime,
        })),
        ...Object.values(company.lives).map(({ id, name, createTime }) => ({
          businessId: id,
          businessType: 4,
          businessName: name,
          createTime,
        })),
      ],
      query,
    ),

  'GET api/v1/human/identity/need-check': () => ({ needCheck: false }),
  'POST api/v1/human/face/accessSecret-validate': ({ member, body }) =>
    body?.pword === member.password ? { result: true } : refuse(90110, '账号或密码错误'),
} satisfies SiteAnswers
