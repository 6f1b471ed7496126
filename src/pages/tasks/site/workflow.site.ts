import type { ApproveAction } from '../shared/workflow.api'
import { tell } from '~/local/site/tell'
import { inBoth, type Text } from '~/local/site/texts'
import { makeId, page, refuse, say, type SiteAnswers, type SiteCall } from '~/local/site/types'
import { staffCount, staffPage } from '~/packages/low-code/site/people.site'
import { staffOf } from '~/packages/low-code/site/staff'
import { makeWorkflows, type Process } from './workflows'

const bookOf = ({ state }: Pick<SiteCall, 'state'>) => state('workflows', makeWorkflows)
const isOn = ({ settings }: SiteCall) => Number(settings.paasTrainSwitch) === 1
const waiting = (call: SiteCall) =>
  isOn(call) ? bookOf(call).processes.filter(({ memberId }) => memberId === call.member.id) : []
const nameOf = (call: SiteCall, id: string) => staffOf(call).find((member) => member.id === id)

/**
 * The title is filtered before the page is cut, so `total` counts the matches and not the whole
 * list. Without a search text the default '' is contained in every title and nothing is dropped.
 */
const listed = (call: SiteCall, processes: Process[]) => {
  const { current, size, procInstTitle = '' } = call.query
  const { items, recordCount } = page(
    processes.filter((process) => process.procInstTitle.includes(procInstTitle)),
    { page: current, pageSize: size },
  )
  return {
    data: {
      total: recordCount,
      records: items.map(({ taskInstId, procInstId, procInstTitle: title, createTime, initiatorId }) => ({
        taskInstId,
        procInstId,
        procInstTitle: title,
        createTime,
        submitName: nameOf(call, initiatorId)?.fullName,
      })),
    },
  }
}
/**
 * A function, so that the refusal happens only where it is called, such as behind a `??` that
 * found no process.
 */
const gone = () => refuse(30117, say('该流程不存在或已被处理', 'This task is gone or has been dealt with'))

/**
 * Three kinds of reader pass: the member it waits for, the one who asked for it, and anyone who
 * has acted on it. Somebody who forwarded a task can therefore still open it, since `handle`
 * recorded a step of theirs.
 */
function checkReader(call: SiteCall, process: Process): void {
  const { memberId, initiatorId } = process
  if (![memberId, initiatorId].includes(call.member.id) && !bookOf(call).isDoneBy(process, call.member))
    refuse(30120, say('您没有查看该流程的权限', 'You may not see this process'), 403)
}

/** Whoever asked hears of it. */
const DECISIONS: Partial<Record<ApproveAction, Text>> = {
  agree: ['您的申请已同意', 'Your request was agreed to'],
  reject: ['您的申请被驳回', 'Your request was turned down'],
}
const audit = (action: ApproveAction) => (call: SiteCall) => {
  const process = bookOf(call).of(call.body.taskInstId)
  // An unknown task gives undefined here, so it meets the same refusal as one that waits for
  // somebody else. A second agree or reject ends here too, because the first one cleared
  // `memberId`.
  if (process?.memberId !== call.member.id) return gone()
  // Has to come before `handle`, which stores the given `memberId` without looking it up; an
  // unknown id would leave the process waiting for nobody who could act on it.
  if (action === 'forward' && !nameOf(call, call.body.memberId))
    refuse(30001, say('请选择转交对象', 'Please choose a colleague'))
  bookOf(call).handle(process, call.member, action, call.body)
  // Forwarding and saving have no entry, so the initiator gets no message about them.
  const decision = DECISIONS[action]
  if (decision)
    tell(
      call,
      process.initiatorId,
      'address',
      '',
      decision,
      inBoth(() => process.procInstTitle),
      `/website/workflow?taskInstId=${process.taskInstId}`,
    )
  return { data: true }
}

/**
 * Finished work is listed whatever `paasTrainSwitch` says; the count and page of waiting work go
 * through `waiting` and are empty unless it is 1.
 */
export default {
  'GET gwapi/v1/workflow/workflow/task-inst/todo-work/count': (call) => ({ count: waiting(call).length }),
  'GET gwapi/v1/workflow/workflow/task-inst/todo-work/page': (call) => listed(call, waiting(call)),
  'GET gwapi/v1/workflow/workflow/task-inst/finished-work/page': (call) =>
    listed(
      call,
      bookOf(call).processes.filter((process) => bookOf(call).isDoneBy(process, call.member)),
    ),
  'GET gwapi/v1/workflow/workflow/task-inst/detail': (call) => {
    // A request without an id finds nothing and ends in `gone` like an unknown one.
    const process = bookOf(call).of(call.query.taskInstId!) ?? gone()
    checkReader(call, process)
    const { taskInstId, procInstId, procInstTitle, appPageId, commentRequired, hasAttachments, saved } = process
    // `status` is 0 while the process waits for the reader and 1 for other readers, for instance
    // the initiator. The advice and attachment come from the last `saveTask`, so a draft can be
    // taken up again.
    return {
      data: {
        taskInstId,
        procInstId,
        procInstTitle,
        status: Number(process.memberId !== call.member.id),
        appPageId,
        handleButton: ['agree', 'reject', 'forward', 'saveTask'],
        approveConfig: { commentRequired, hasAttachments, attachmentsRequired: false },
        handleAdvice: saved.advice,
        attachmentId: saved.attachmentId,
      },
    }
  },
  'GET gwapi/v1/workflow/workflow/task-inst/trace': (call) => {
    // Looked up by the process id, unlike the detail, which goes by the task id.
    const process = bookOf(call).processes.find(({ procInstId }) => procInstId === call.query.procInstId) ?? gone()
    checkReader(call, process)
    // An open process gets one more row for the member it waits for. Forwarded once, it shows
    // three rows: start, forward, wait. Agreed to at once, it shows two: start and agree.
    const next = process.memberId
      ? [{ id: 'next', nodeName: say('部门审批', 'Department'), memberId: process.memberId, action: 'wait' }]
      : []
    // Steps store a member id alone; name and portrait are looked up on reading and are undefined
    // for an id that isn't among the staff.
    return {
      data: [...process.steps, ...next].map(({ memberId, ...step }) => ({
        ...step,
        handler: nameOf(call, memberId)?.fullName,
        portrait: nameOf(call, memberId)?.headPortraitPath,
      })),
    }
  },
  'POST gwapi/v1/workflow/workflow/task-audit/agree': audit('agree'),
  'POST gwapi/v1/workflow/workflow/task-audit/reject': audit('reject'),
  'POST gwapi/v1/workflow/workflow/task-audit/forward': audit('forward'),
  'POST gwapi/v1/workflow/workflow/task-audit/saveTask': audit('saveTask'),
  'GET api/v1/human/member/members-picker-for-train': (call) =>
    staffPage(call).map(({ id, name, fullName, sex, organizationId, organization, memberDetail }) => ({
      id,
      name,
      fullName,
      sex,
      organizationId,
      organization,
      memberDetail,
    })),
  'GET api/v1/human/member/members-count-picker-for-train': staffCount,
  'GET gwapi/v1/saas/portal/page-template/1/1': () => ({
    data: [{ id: makeId('template', 0), label: say('讲师中心', "Lecturers' centre"), extra_param: '{}', client: 1 }],
  }),
} satisfies SiteAnswers
