/*
 * Answers the requests by which form pages read, store and change records, out of one record book
 * kept in the site's state. The application and object in the route name the list to look in.
 * Plain records pass through find, which ties them to their maker, while leave requests go by the
 * functions imported from leaves. An agreement carries the member's own id as its request mark, so
 * agreeing twice returns the first record.
 */
import { say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { begin, LEAVES, leavesOf, mayRead, ofTask, withDecision } from './leaves'
import { makeRecords } from './recordBook'

const bookOf = ({ state }: SiteCall) => state('lowCodeRecords', makeRecords)
const objectOf = ({ params }: SiteCall) => `${params.app}/${params.object}`
const gone = () => ({ code: 404, message: say('这条记录不存在，或已删除。', 'This record is gone.') })

/** Whoever has made a record may read and change it. */
function find(call: SiteCall, id: string) {
  // Another member's record comes back as undefined just like a missing one, so the 404 doesn't
  // tell the two apart.
  const record = bookOf(call).get(objectOf(call), id)
  return record?.memberId === call.member.id ? record : undefined
}

/** What forms of low-code pages read and store. */
export default {
  'GET gwapi/v1/saas-stu/app/lastest/:app/:object/:id': (call) => {
    const data = find(call, call.params.id!)
    return data ? { code: 0, data } : gone()
  },
  'GET gwapi/v1/saas-stu/app/lastest/demo/leave-request/:id': (call) => {
    const leave = bookOf(call).get(LEAVES, call.params.id!)
    return leave && mayRead(call, leave) ? { code: 0, data: withDecision(call, leave) } : gone()
  },
  'POST gwapi/v1/saas-stu/app/lastest/:app/:object': (call) => {
    const record = bookOf(call).create(objectOf(call), call.member.id, call.body)
    if (objectOf(call) === LEAVES) begin(call, record)
    return { code: 0, data: record.id }
  },
  'PUT gwapi/v1/saas-stu/app/lastest/:app/:object': (call) => {
    const record = find(call, String(call.body.id))
    if (!record) return gone()
    // Fields the body leaves out keep their values. The stored object itself changes, so a test
    // that holds it sees the new values.
    Object.assign(record, call.body)
    return { code: 0, data: record.id }
  },
  'POST gwapi/v1/saas/demo/leave-request/list': (call) => {
    // Pages count from 1: current 2 with size 10 takes indexes 10 to 19, and a page past the end
    // is empty.
    const { current = 1, size = 10 } = call.body
    return { code: 0, datas: leavesOf(call).slice((current - 1) * size, current * size) }
  },
  'POST gwapi/v1/saas/demo/leave-request/list/count': (call) => ({ code: 0, data: leavesOf(call).length }),
  'GET gwapi/v1/saas/demo/leave-left': (call) => {
    const taken = leavesOf(call).filter(({ kind, state }) => kind === '1' && state === '2')
    // Number lets days be stored as text: leaves of 2 and 3 days give 12 - 5 = 7.
    const left = 12 - taken.reduce((days, leave) => days + Number(leave.days), 0)
    return { code: 0, data: say(`今年还有 ${left} 天年假`, `Annual leave left this year: ${left} days`) }
  },
  'GET gwapi/v1/saas/demo/leave-of-task/:taskInstId': (call) => ({
    code: 0,
    data: { id: ofTask(call, call.params.taskInstId!)?.id ?? '' },
  }),
  'GET gwapi/v1/saas/demo/handover-of-task/:taskInstId': (call) => {
    const leaves = bookOf(call).of('demo/leave')
    const own = leaves.find(
      ({ taskInstId, memberId }) => taskInstId === call.params.taskInstId && memberId === call.member.id,
    )
    return { code: 0, data: { id: own?.id ?? '', taskInstId: call.params.taskInstId } }
  },
  'POST gwapi/v1/saas/demo/agreement': (call) => ({
    code: 0,
    data: bookOf(call).create('demo/agreement', call.member.id, { requestId: call.member.id }).id,
  }),
  'GET gwapi/v1/saas/auto-number/:app/:object/:field': (call) => ({
    code: 0,
    data: `QJ-${String(bookOf(call).of(objectOf(call)).length + 1).padStart(4, '0')}`,
  }),
} satisfies SiteAnswers
