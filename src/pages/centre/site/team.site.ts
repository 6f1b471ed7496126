/*
 * Answers a supervisor's requests about a team: who belongs to it, what its members were given,
 * reminders and test reports. The object at the end maps a method and path to a function, and each
 * of these passes leads, directly or through memberOfTeam, before it reads team data. Tasks come
 * from team.ts with one common set of status numbers; statesOf translates them for the list of a
 * single member. Reminders of one task or of one member both go through remind, which keeps what
 * it sent in call.state.
 */
import { makeExamBook } from '@/pages/exam/site/examBook'
import { tell } from '~/local/site/tell'
import { fromNow, makeId, type Member, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { packageLink } from './packageBook'
import {
  atLevel,
  type GivenTask,
  inDepartment,
  leads,
  memberOfTeam,
  tasksOfAll,
  type TeamTask,
  teamOf,
  teamTasks,
} from './team'

const DAY = 86_400_000
const [EXAM, CLASS, SURVEY, STUDY, LIVES] = [[3, 7], [5], [4], [1, 2], [6, 12]]
/**
 * These have to agree with the status of a GivenTask, whose finished and ended values team.ts
 * takes from studyTasks.
 */
const [NOT_STARTED, FINISHED, ENDED] = [2, 3, 4]

/** Each kind numbers the state of a task, and that of its member, in its own way. */
function statesOf({ businessType: kind, status, rate, endTime }: Omit<GivenTask, 'name'>): {
  taskStatus: number
  finishStatus: number
} {
  // A missing or zero endTime never runs out. Being over and being done are independent: a task of
  // kind 3 with status 3 and an endTime already past gets taskStatus 6 and finishStatus 6.
  const isOver = status === ENDED || Boolean(endTime && endTime < Date.now())
  const isDone = status === FINISHED
  if (EXAM!.includes(kind)) return { taskStatus: isOver ? 6 : 5, finishStatus: isDone ? 6 : 2 }
  if (CLASS!.includes(kind)) return { taskStatus: isOver ? 7 : 5, finishStatus: isDone ? 3 : rate ? 1 : 0 }
  if (SURVEY!.includes(kind)) return { taskStatus: isOver ? 4 : 3, finishStatus: isDone ? 1 : 0 }
  // The end is checked before the start, so a task of kind 6 with status 2 whose endTime has
  // passed gets 2, not 0.
  if (LIVES!.includes(kind))
    return { taskStatus: isOver ? 2 : status === NOT_STARTED ? 0 : 1, finishStatus: isDone ? 3 : 1 }
  if (STUDY!.includes(kind)) return { taskStatus: isOver ? 2 : 1, finishStatus: isDone ? 2 : rate ? 1 : 0 }
  // Kinds in none of the lists, such as 8 and 13, land here. Unfinished with a rate of 40 they get
  // finishStatus 2, where kind 1 gets 1.
  return { taskStatus: isOver ? 2 : 1, finishStatus: isDone ? 3 : rate ? 2 : 1 }
}

function examOf({ state }: SiteCall, { id }: Member, examId: string) {
  const book = state('exams', makeExamBook)
  // The attempt with the highest score, a missing score counting as 0. Without attempts this is
  // undefined, and so is examRegist below.
  const best = book
    .attemptsOf(examId, id)
    .map(book.recordOf)
    .sort((one, other) => Number(other.score ?? 0) - Number(one.score ?? 0))[0]
  return {
    paperClass: { totalScore: 10_000 },
    passScore: 60,
    credit: 200,
    examRegist: best && { topScore: best.score ?? 0, credit: best.status === 6 ? 200 : 0 },
  }
}

/** A member's own tasks. */
function tasksOf(call: SiteCall, member: Member) {
  // An absent filter keeps everything. A finished value of '1' keeps status 3 only, and any other
  // non-empty value keeps the rest, ended tasks included.
  const { name = '', businessType, finished } = call.query
  return tasksOfAll(call)(member)
    .filter((task) => task.name.includes(name) && (!businessType || task.businessType === Number(businessType)))
    .filter((task) => !finished || (finished === '1') === (task.status === FINISHED))
    .map(({ name: own, ...task }) => ({
      ...task,
      aggBusinessInfo: { name: own },
      id: `${task.businessId}-${member.id}`,
      ...statesOf(task),
      lastStudyTime: task.rate ? fromNow(-DAY) : undefined,
      ...(EXAM!.includes(task.businessType) && examOf(call, member, task.businessId)),
    }))
}

const OPEN = 1
/**
 * The comparison with 0 binds tighter than ===, so this matches "somebody is waited for" against
 * "taskType is 1". An ended task has nobody waiting, so it comes with the other taskType even if
 * members never finished it.
 */
const ofStatus = (call: SiteCall) =>
  teamTasks(leads(call), call.query.department).filter(
    ({ waiting }) => !call.query.taskType || waiting.length > 0 === (Number(call.query.taskType) === OPEN),
  )
/**
 * Two tasks of kind 3 and one of kind 8 give { 3: 2, 8: 1 }; a kind without tasks has no entry.
 */
const counts = (tasks: readonly { businessType: number }[]) => {
  const found: Record<string, number> = {}
  for (const { businessType } of tasks) found[businessType] = (found[businessType] ?? 0) + 1
  return found
}
/**
 * Kept apart from ofStatus so that the summaries still count all kinds while a detail list shows
 * the chosen one.
 */
const ofKind = (call: SiteCall, tasks: ReturnType<typeof ofStatus>) =>
  tasks.filter(({ businessType }) => !call.query.businessType || businessType === Number(call.query.businessType))
const rowOf = ({ businessId, businessType, name, startTime, endTime }: TeamTask) => ({
  businessId,
  businessType,
  endTime,
  aggBusinessInfo: { name, startTime },
})
/** Only the list of what is still to do names who hasn't finished it. */
const todoOf = (task: TeamTask) => ({
  ...rowOf(task),
  memberName: task.waiting.map(({ fullName }) => fullName).join(),
})
const isWaitedFor = ({ waiting }: { waiting: unknown[] }) => waiting.length > 0

/** What supervisors reminded members of. Tests read it with `site.state('reminders', reminders)`. */
export const reminders = (): { memberId: string; name: string; content: string }[] => []
const PAGES: Record<number, ((id: string) => string) | undefined> = {
  1: (id) => `/study/course/detail/${id}`,
  2: (id) => `/study/subject/detail/${id}`,
  8: packageLink,
  13: packageLink,
}
/** One reminder, however often its answer gets lost. It opens its task; several stand in the member's list. */
function remind(
  call: SiteCall,
  requestId: string | undefined,
  members: readonly Member[],
  tasks: readonly GivenTask[],
  content: string,
) {
  const name = tasks.map((task) => task.name).join()
  const [first, ...others] = tasks
  // Only a single task whose kind has an entry in PAGES gets its own page. Two tasks, or one of
  // kind 3, lead to the task list.
  const link = (!others.length && first && PAGES[first.businessType]?.(first.businessId)) || '/task/study'
  const sent = call.state('sent reminders', () => new Set<string>())
  // Refusing comes before the request id is stored, so an empty reminder doesn't use up its id and
  // can be sent again with text.
  if (!content) refuse(30152, say('请填写提醒内容', 'The reminder is empty'))
  // The key holds the sender too, so equal ids from two supervisors don't collide. A repeat
  // returns quietly like the first call; without a requestId nothing is held back.
  if (requestId && sent.has(`${call.member.id} ${requestId}`)) return
  if (requestId) sent.add(`${call.member.id} ${requestId}`)
  for (const { id } of members) {
    call.state('reminders', reminders).push({ memberId: id, name, content })
    // The pairs are Chinese and English. The supervisor's own words aren't translated, so both
    // places hold the same text.
    tell(call, id, 'address', '', ['主管提醒您学习', 'Your supervisor reminds you'], [content, content], link)
  }
}
function remindOne(call: SiteCall): void {
  // Takes one taskId or several taskIds, as a comma list or an array, since String joins an array
  // with commas. Ids that aren't among the member's tasks drop out below.
  const { memberId, taskId = '', taskIds = taskId, content, requestId } = call.body
  const member = memberOfTeam(call, memberId)
  const ids = String(taskIds).split(',')
  const tasks = tasksOfAll(call)(member).filter(({ businessId }) => ids.includes(businessId))
  remind(call, requestId, [member], tasks, content)
}

const REPORTS = [
  ['沟通风格测评', 'How You Communicate'],
  ['领导力潜质测评', 'Potential to Lead'],
  ['职业倾向测评', 'What Suits You'],
] as const
function reportsOf(call: SiteCall, member: Member) {
  // Needs the very object from company.members, as memberOfTeam returns it. For a copy indexOf
  // gives -1, and slice(-1) would leave just the last report.
  const place = call.company.members.indexOf(member)
  // Members at odd places miss the first report. As n counts after the slice, their first one also
  // gets n = 0: started 20 days ago, ended 13 days ago; the next has 60 and 53.
  return REPORTS.slice(place % 2).map(([zh, en], n) => ({
    evaluationPersonId: `${makeId('test report', n)}-${member.id}`,
    activityName: say(zh, en),
    coverIdPath: '',
    startTime: fromNow(-(n * 40 + 20) * DAY),
    endTime: fromNow(-(n * 40 + 13) * DAY),
  }))
}
/**
 * The groups reach the answer as nested lists without names, so their order is all that tells them
 * apart.
 */
const AREAS = [
  [
    ['倾听', 'Listening'],
    ['表达清楚', 'Speaks clearly'],
    ['耐心', 'Patience'],
    ['条理', 'Order'],
    ['守时', 'Punctual'],
    ['乐于助人', 'Helps others'],
    ['注重细节', 'Sees details'],
  ],
  [
    ['跨部门协作', 'Works across departments'],
    ['演讲', 'Speaks to many'],
  ],
  [
    ['授权', 'Hands on work'],
    ['反馈', 'Gives feedback'],
  ],
  [['应对冲突', 'Handles conflict']],
] as const

export default {
  'GET api/v1/bigdata/superior/team-org-tree': (call) => {
    const team = teamOf(leads(call)).filter(inDepartment(call, call.query.department))
    return call.company.organizations.flatMap(({ id, name }) => {
      const memberNum = team.filter(({ organization }) => organization.id === id).length
      // A count of 0 yields an empty list, which flatMap drops: organizations without a matching
      // member don't appear.
      return memberNum ? { organizationId: id, organizationName: name, memberNum } : []
    })
  },
  'GET api/v1/human/member-superior': (call) => {
    const { orgId, name = '', selectIds = '', type, department } = leads(call).query
    // Whoever is listed in selectIds is left out of the answer.
    const left = new Set(selectIds.split(','))
    return page(
      teamOf(call)
        .filter(inDepartment(call, department))
        .filter(atLevel(type))
        .filter(
          ({ id, fullName, organization }) =>
            !left.has(id) && fullName.includes(name) && (!orgId || organization.id === orgId),
        )
        .map(({ id, fullName, headPortraitPath, organization }) => ({
          memberId: id,
          memberFullName: fullName,
          headPortraitPath,
          organizationName: organization.name,
        })),
      call.query,
    )
  },

  'GET api/v1/bigdata/superior/team-task/summary': (call) => counts(ofStatus(call)),
  'GET api/v1/bigdata/superior/team-tdtask/summary': (call) => counts(ofStatus(call).filter(isWaitedFor)),
  'GET api/v1/bigdata/superior/team-task/detail': (call) => page(ofKind(call, ofStatus(call)).map(rowOf), call.query),
  'GET api/v1/bigdata/superior/team-todo-task/detail': (call) =>
    page(ofKind(call, ofStatus(call).filter(isWaitedFor)).map(todoOf), call.query),
  'GET api/v1/human/task/find-task-detail': (call) =>
    page(tasksOf(call, memberOfTeam(call, call.query.memberId)), call.query),
  'GET api/v1/human/task/study-push-user': (call) => {
    const director = leads(call).company.members.find(({ roles }) => roles.includes('director'))
    return { member: { fullName: director?.fullName } }
  },

  'GET api/v1/system/operation/message-template/content': (call) => {
    const { templateCode, contentParams = '' } = leads(call).query
    const isEncoded = templateCode !== 'study_reminder'
    // Splitting comes before decoding, so an encoded comma inside a name doesn't cut it in two.
    // The code study_reminder sends its parts plain.
    const [name = '', ...rest] = contentParams.split(',').map((part) => (isEncoded ? decodeURIComponent(part) : part))
    // Read from the end because the kind is optional: "Li,Course,Safety" gives about Safety and
    // kind Course, "Li,Safety" gives about Safety and no kind. The English text then drops "the
    // course" as well.
    const [about = '', kind = ''] = rest.reverse()
    const content = say(
      `${name}提醒您尽快完成${kind}“${about}”。`,
      `${name} asks you to finish ${kind && `the ${kind.toLowerCase()} `}“${about}” soon.`,
    )
    // The answer is encoded exactly when the parameters were.
    return { content: isEncoded ? encodeURIComponent(content) : content }
  },
  'GET api/v1/human/task/study-reminder': (call) => {
    const { businessId, department, content = '', requestId } = call.query
    const task =
      teamTasks(leads(call), department).find((one) => one.businessId === businessId) ??
      refuse(30153, say('该任务已不在团队任务中', 'The team has no such task any more'))
    // The department already narrowed the tasks, so waiting holds only its members who haven't
    // finished. If there are none, nobody is reminded.
    remind(call, requestId, task.waiting, [task], content)
  },
  'POST api/v1/human/task/one-urge-study': remindOne,
  'POST api/v1/human/task/batch-urge-study': remindOne,

  'GET api/v1/exam/evaluation/front/report-list': (call) => {
    const reports = reportsOf(call, memberOfTeam(call, call.query.memberId))
    return page(
      reports.filter(({ activityName }) => activityName.includes(call.query.name ?? '')),
      call.query,
    )
  },
  'GET api/v1/exam/evaluation/front/report': (call) => {
    // Takes apart the id that reportsOf builds, which works only while neither half contains a
    // hyphen. The whole id is compared again below, because a valid member alone doesn't prove
    // that the report exists.
    const [, memberId] = (call.query.evaluationPersonId ?? '').split('-')
    const member = memberOfTeam(call, memberId)
    const report =
      reportsOf(call, member).find(({ evaluationPersonId }) => evaluationPersonId === call.query.evaluationPersonId) ??
      refuse(30154, say('测评报告不存在', 'There is no such report'))
    const words = [
      ['沟通', 'Talking'],
      ['合作', 'Working together'],
      ['执行', 'Getting things done'],
      ['学习', 'Learning'],
      ['创新', 'New ideas'],
    ] as const
    // Scores are computed, so a report reads the same each time. The remainder keeps them from 52
    // to 94: n = 3 and term = 6 give 51 + 66 = 117, remainder 31, score 83.
    return {
      activityName: report.activityName,
      memberFullName: member.fullName,
      endTime: report.endTime,
      dimensions: words.map(([zh, en], n) => ({
        name: say(zh, en),
        // Nobody has rated the last one yet.
        ...(n < words.length - 1 && {
          scores: [1, 2, 3, 4, 5, 6].map((term) => ({ term, score: 52 + ((n * 17 + term * 11) % 43) })),
        }),
      })),
      areas: AREAS.map((names) => names.map(([zh, en]) => ({ name: say(zh, en) }))),
    }
  },
} satisfies SiteAnswers
