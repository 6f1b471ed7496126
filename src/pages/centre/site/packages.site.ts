import type { MemberLearningPackage } from '../shared/centre.api'
import type { LearningPackage, PackageItem, PackageLearner } from '../student/packages/packages.api'
import { makeHomeworkBook } from '@/pages/homework/site/homeworkBook'
import { stateOf } from '@/pages/record/site/studied'
import { studyTasks } from '@/pages/tasks/site/studyTasks'
import { bilingual, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'

const DAY = 86_400_000
const FINISHED = 2
/** `done`: so many of its things were finished before this app. */
const PACKAGES = [
  ['班组长第一周', 'A Team Leader’s First Week', { remainDays: 3 }, 0],
  ['质量月学习包', 'Quality Month', { remainDays: 20 }, 2],
  ['安全复训', 'Safety, Once More', {}, 4],
  ['旧版入职包', 'The Old Welcome Package', { pushStatus: 5 }, 0],
] as const

function contentOf(call: SiteCall, pushId: string, done: number): PackageItem[] {
  const { courses, subjects } = call.company
  const { id: homework, name } = call.state('homework', makeHomeworkBook).homeworks[0]!
  const things = [
    [1, courses.safety.id, courses.safety.name],
    [1, courses.quality.id, courses.quality.name],
    [2, subjects.foreman.id, subjects.foreman.name],
    [4, homework, name],
  ] as const
  return things.map(([businessType, businessId, businessName], n) => ({
    id: makeId(`content ${pushId}`, n),
    pushId,
    businessId,
    businessType,
    businessName,
    isRequired: n < 2 ? 1 : 0,
    finishStatus: n < done ? FINISHED : businessType === 1 ? stateOf(call, businessId) : 0,
  }))
}

function packageAt(call: SiteCall, n: number): LearningPackage & MemberLearningPackage {
  const [zh, en, more, done] = PACKAGES[n]!
  const pushId = makeId('push', n)
  const pushObjects = contentOf(call, pushId, done)
  const taskComplete = pushObjects.filter(({ finishStatus }) => finishStatus === FINISHED).length
  const { pdf, picture } = call.company.files
  return {
    id: pushId,
    pushId,
    name: say(zh, en),
    coverPath: call.company.courses.lean.cover,
    type: n % 2 ? 5 : 1,
    status: 3,
    ...more,
    pushObjects,
    totalTask: pushObjects.length,
    taskComplete,
    taskStatus: taskComplete === pushObjects.length ? 3 : pushObjects.some(({ finishStatus }) => finishStatus) ? 2 : 1,
    startTime: Date.now() - 4 * DAY,
    finishTime: 'remainDays' in more ? Date.now() + more.remainDays * DAY : undefined,
    description: say(
      '周总监为新任班组长挑选的内容：先看两门必修课，再完成作业，最后和师傅聊一聊您的改善点。',
      'Picked by Director Zhou for new team leaders: begin with the two courses, then do the homework and talk your ideas over with your master.',
    ),
    attachments: [pdf, picture].map(({ id, filename }) => ({ attachmentId: id, name: filename })),
  }
}
/** As their supervisor finds them on the centre's page. */
const SENT = [3, 3, 4, 2]
/** Tasks name packages too. */
function find(call: SiteCall): LearningPackage {
  const { id } = call.query
  const n = PACKAGES.findIndex((_, at) => makeId('push', at) === id)
  if (n >= 0) return packageAt(call, n)
  const sent = SENT.findIndex((_, at) => makeId('supervisor package', at) === id)
  if (sent >= 0)
    return {
      ...packageAt(call, sent),
      id: id!,
      status: SENT[sent]!,
      ...(sent === 3 && { name: say('新设备上线', 'The New Machine') }),
    }
  const task =
    studyTasks(call).find(({ businessId }) => businessId === id) ??
    refuse(30117, say('学习包不存在或已撤回', 'There is no such package any more'))
  return {
    ...packageAt(call, 0),
    id: task.businessId,
    name: task.name,
    remainDays: task.remainDays,
    finishTime: task.endTime ?? undefined,
  }
}
const own = ({ taskStatus, taskComplete, totalTask, remainDays }: LearningPackage) => ({
  taskStatus,
  taskComplete,
  totalTask,
  remainDays,
})
function plain(call: SiteCall): LearningPackage {
  const { taskStatus: _, taskComplete: __, totalTask: ___, remainDays: ____, ...detail } = find(call)
  return detail
}

const learners = ({ company, member, query }: SiteCall): PackageLearner[] =>
  company.members
    .filter(({ id }) => id !== member.id)
    .slice(0, 8)
    .map(({ id, fullName, organization }, n) => ({
      memberId: id,
      pushMember: { id, fullName },
      organization,
      finishNum: (n * 3) % 5,
      allNum: 4,
    }))
    .sort((a, b) => (b.finishNum! - a.finishNum!) * (query.order === '1' ? -1 : 1))

export default {
  'GET api/v1/human/learning-package/front/received': (call) =>
    page(
      PACKAGES.map((_, n) => bilingual(packageAt(call, n), { name: [PACKAGES[n]![0], PACKAGES[n]![1]] })).filter(
        ({ taskStatus }) => !call.query.taskStatus || taskStatus === Number(call.query.taskStatus),
      ),
      call.query,
    ),
  'GET api/v1/human/learning-package/detail': plain,
  'GET api/v1/human/learning-package/front/detail': plain,
  'GET api/v1/human/learning-package/front/task-progress': (call) => [
    own(find({ ...call, query: { id: call.query.businessIds! } })),
  ],
  'GET api/v1/human/learning-package/front/member-records': (call) => page(learners(call), call.query),
  'GET api/v1/history/learning-package/front/member-records': ({ query }) => page([], query),
  'GET api/v1/human/learning-package/front/members': (call) => page(learners(call), call.query),
} satisfies SiteAnswers
