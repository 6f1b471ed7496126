import { makeId, page, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const all = Object.values

const HOUR = 3_600_000
/** One is just being held; the others by the hours from now. */
const STARTS = [-0.5, 27, 120, -190]
const lessons = ({ company }: SiteCall) =>
  [
    ...all(company.classes).map((thing) => [thing, 1] as const),
    ...all(company.liveClasses).map((thing) => [thing, 2] as const),
  ].map(([{ id, name }, businessType], n) => {
    const startTime = Math.round(Date.now() / HOUR + STARTS[n % STARTS.length]!) * HOUR
    return {
      id: businessType === 1 ? makeId('lesson', n) : id,
      businessName: name,
      businessType,
      activityStatus: startTime > Date.now() ? 1 : startTime + 2 * HOUR > Date.now() ? 2 : 3,
      classId: businessType === 1 ? id : undefined,
      organizationName: company.organizations[5]!.name,
      classroomAddress: businessType === 1 ? say('培训楼 302', 'Training building, room 302') : undefined,
      startTime,
      endTime: startTime + 2 * HOUR,
      estimateDuration: 120,
      joinNumber: 28 + n * 9,
      satisfaction: 94,
      cost: 80_000,
    }
  })

export default {
  'GET api/v1/training/student/class-teacher/teacher-info': ({ member: { id, fullName, name, headPortraitPath } }) => ({
    member: { id, fullName, name, headPortraitPath },
  }),
  'GET api/v1/aggregation/class/summary': ({ company }) => ({
    classNum: all(company.classes).length,
    studentNum: 64,
    finishClassNum: 1,
  }),
  'GET api/v1/aggregation/detail/class-join/statistics': ({ query }) => ({
    rate: Number(query.range) ? '96%' : '93.4%',
  }),
  'GET api/v1/aggregation/detail/class-graduate/statistics': ({ query }) => ({
    rate: Number(query.range) ? '88%' : '91.5%',
  }),
  'GET api/v1/training/student/class-teacher/my-manage-class-record': ({ company, query }) =>
    page(
      all(company.classes)
        .map(({ id, name, cover }, n) => ({
          id,
          name,
          coverPath: cover,
          status: n ? 3 : 6,
          startTime: Date.now() - (10 + n * 120) * DAY,
          endTime: Date.now() + (20 - n * 100) * DAY,
          studentNum: 32,
          businessType: 1,
        }))
        .filter(({ status }) => !query.status || status === Number(query.status)),
      query,
    ),

  'GET api/v1/training/lecturer/find-center-info-by-member': ({
    member: { id, lecturerId, fullName, name, organization, headPortraitPath },
  }) => ({
    id: lecturerId ?? id,
    headPortraitPath,
    member: { fullName, name, organization },
    lectureLevel: { name: say('金牌讲师', 'Gold lecturer') },
    techDays: 1286,
    content: say(
      '<p>从事现场管理十二年，<strong>精益生产</strong>内训师。</p>',
      '<p>Twelve years on the shop floor, teaches <strong>lean production</strong>.</p>',
    ),
  }),
  'GET api/v1/aggregation/lecturer/summary': ({ company }) => ({
    teachingTimeTotal: 4530,
    teachingTimeYearTotal: 1290,
    teachingNumTotal: 52,
    teachingNumYearTotal: 14,
    teachingCostTotal: 1_250_000,
    teachingCostYearTotal: 320_000,
    satisfactionTotal: 9460,
    satisfactionYearTotal: 9580,
    teachingFaceTotal: 31,
    teachingFaceYearTotal: 8,
    genseeTotal: 21,
    genseeYearTotal: 6,
    courseTotal: all(company.courses).length,
    courseYearTotal: 3,
  }),
  'GET api/v1/training/student/lecture-activity/me-lessons-record-new': (call) => page(lessons(call), call.query),

  // Nobody asks for these yet.
  'GET api/v1/aggregation/lecturer/plan-detail': (call) => page(lessons(call), call.query),
  'GET api/v1/aggregation/business/info': ({ company, query }) =>
    all(company.courses)
      .filter(({ id }) => String(query.ids).split(',').includes(id))
      .map(({ id, name, cover }) => ({ id, name, coverPath: cover })),
  'GET api/v1/bigdata/teacher/course-detail': ({ company, query }) =>
    page(
      all(company.courses).map(({ id, name }) => ({ id, name })),
      query,
    ),
  'GET api/v1/training/class-activity/find-by-ids': (call) =>
    lessons(call).filter(({ id }) => String(call.query.ids).split(',').includes(id)),
} satisfies SiteAnswers
