import { fromNow, makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { makeExamBook } from '@/pages/exam/site/examBook'
import { isIn, type StudyTask, studyTasks, UNFINISHED } from './studyTasks'
import { todos } from './todos'

const DAY = 86_400_000
/**
 * `[1, 3, 1]` becomes `{ 1: 2, 3: 1 }`; a kind without tasks has no key at all.
 */
const countBy = (kinds: number[]) =>
  kinds.reduce<Record<string, number>>((counts, kind) => ({ ...counts, [kind]: (counts[kind] ?? 0) + 1 }), {})
/**
 * `1,3` gives `[1, 3]`; a missing text gives an empty list, which `isAsked` takes as all kinds.
 */
const codes = (text = '') => text.split(',').filter(Boolean).map(Number)
const unfinished = (call: SiteCall) => studyTasks(call).filter((task) => isIn(task, UNFINISHED))

/** Of the kinds and the period that the member wants to see. */
function isAsked(
  { query: { type, queryTimeStart, queryTimeEnd } }: SiteCall,
  { businessType, pushTime }: StudyTask,
): boolean {
  const kinds = codes(type)
  // Both ends of the period are included, and a missing one leaves that side open.
  return (
    (!kinds.length || kinds.includes(businessType)) &&
    pushTime >= Number(queryTimeStart || 0) &&
    pushTime <= Number(queryTimeEnd || Infinity)
  )
}
const list = (call: SiteCall) => {
  const { completeStatus, orderSort } = call.query
  // A missing `completeStatus` turns into NaN, which equals no status, so the page is empty.
  const rows = studyTasks(call).filter((task) => isAsked(call, task) && isIn(task, Number(completeStatus)))
  // Rows arrive newest first, so order 2 gives the oldest first. Reversing in place is harmless,
  // as `filter` has made a new array.
  return page(orderSort === '2' ? rows.reverse() : rows, call.query)
}
/** Over a year old. */
const archive = (call: SiteCall) => {
  // Takes its kind and remaining fields from the first current task, so a filter by kind treats
  // both alike. `completeStatus` isn't looked at here.
  const old = {
    ...studyTasks(call)[0]!,
    id: makeId('oldTask', 0),
    name: say('消防安全培训（2023）', 'Fire Safety 2023'),
    status: 3,
    rate: 100,
    pushTime: fromNow(-500 * DAY),
  }
  return page(
    [old].filter((task) => isAsked(call, task)),
    call.query,
  )
}

const attemptOf = ({ state, query }: SiteCall) =>
  state('exams', makeExamBook).attempts.find(({ id }) => id === query.examRecordId) ??
  refuse(30149, say('试卷不存在', 'There is no such paper'))
/**
 * Null means not marked yet; a score of 0 is a mark. One such answer is enough to keep the paper
 * open.
 */
const waits = (call: SiteCall) => [...attemptOf(call).answers.values()].some(({ score }) => score === null)

export default {
  'GET api/v1/human/task/front/list': list,
  'GET api/v1/history/task/front/list': archive,
  'GET api/v1/human/task/front/count': (call) => countBy(unfinished(call).map(({ businessType }) => businessType)),
  'GET api/v1/human/task/get-task-notice-count': (call) => ({ noticeCount: unfinished(call).length }),

  'GET api/v1/human/todo-task': (call) => {
    const { status, name = '', businessType } = call.query
    return page(
      todos(call, Number(status)).filter(
        (todo) => (!businessType || todo.businessType === Number(businessType)) && todo.name!.includes(name),
      ),
      call.query,
    )
  },
  'GET api/v1/human/todo-task/count': (call) => ({ recordCount: todos(call, 0).length }),
  'GET api/v1/human/todo-task/count-by-type': (call) => countBy(todos(call, 0).map(({ businessType }) => businessType)),
  'GET api/v1/human/todo-task/approval-exists': (call) =>
    todos(call, 0).some(({ fromBusinessId }) => fromBusinessId === call.query.id),

  'GET api/v1/exam/mark/is-archived': () => ({ status: '0' }),
  'GET api/v1/exam/mark/may-mark': (call) => ({ status: attemptOf(call).submitTime ? '1' : '0' }),
  'GET api/v1/exam/mark/is-open': (call) => ({ status: Number(waits(call)) }),

  'GET api/v1/training/ojt-info/find-company': () => false,
  'GET api/v1/training/ojt-info/front/ojt-task/get-info-by-ids': (call) =>
    studyTasks(call).flatMap(({ businessId, ojtInfo }) => (ojtInfo && businessId === call.query.ids ? [ojtInfo] : [])),
  'GET api/v1/training/student/activity-student-progress/evaluate-satisfaction-new-by-ids': ({ company, query }) => [
    {
      id: query.ids,
      classActivity: {
        businessId: company.surveys.canteen.id,
        ownerId: company.classes.foreman.id,
        startTime: fromNow(-DAY),
        endTime: fromNow(DAY),
      },
    },
  ],
} satisfies SiteAnswers
