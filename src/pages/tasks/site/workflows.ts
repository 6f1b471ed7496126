import type { ApproveAction, WorkflowStep } from '../shared/workflow.api'
import { fromNow, bilingual, type Company, makeId, type Member } from '~/local/site/types'

const HOUR = 3_600_000

interface Step extends Omit<WorkflowStep, 'handler' | 'portrait'> {
  memberId: string
}
export interface Process {
  taskInstId: string
  procInstId: string
  procInstTitle: string
  /** Whom it waits for; nobody once it is over. */
  memberId: string
  initiatorId: string
  createTime: number
  appPageId: string
  commentRequired: boolean
  hasAttachments: boolean
  saved: { advice: string; attachmentId: string }
  steps: Step[]
}

/** The company's running processes. Tests read it with `site.state('workflows', makeWorkflows)`. */
export function makeWorkflows({ members, files }: Company) {
  const titles = [
    ['外部培训申请：激光切割进阶', 'Training outside: advanced laser cutting'],
    ['讲师课酬结算（九月）', 'Lecturers’ fees for September'],
    ['教室借用：培训楼 302', 'Room 302 for a workshop'],
    ['请假申请', 'Leave request'],
  ] as const
  const processes = members.flatMap((member, at) =>
    titles.map((title, n): Process => {
      const id = at * titles.length + n
      const initiator = members[(at + 3 + n) % members.length]!
      const createTime = fromNow(-(n + 1) * 7 * HOUR)
      return bilingual(
        {
          taskInstId: makeId('workflowTask', id),
          procInstId: makeId('workflow', id),
          procInstTitle: '',
          memberId: member.id,
          initiatorId: initiator.id,
          createTime,
          appPageId: [makeId('workflowForm', 0), makeId('workflowForm', 1), '', makeId('lowCodeLeave', 0)][n]!,
          commentRequired: n === 0,
          hasAttachments: n < 2,
          saved: { advice: '', attachmentId: '' },
          steps: [
            bilingual(
              {
                id: makeId('workflowStep', id),
                nodeName: '',
                memberId: initiator.id,
                action: 'start' as const,
                time: createTime,
                attachmentId: n ? '' : [files.pdf.id, files.picture.id].join(),
              },
              { nodeName: ['发起申请', 'Request'] },
            ),
          ],
        },
        { procInstTitle: title },
      )
    }),
  )
  const of = (taskInstId: string) => processes.find((one) => one.taskInstId === taskInstId)

  function handle(
    process: Process,
    member: Member,
    action: ApproveAction,
    { advice = '', attachmentId = '', memberId = '' }: Record<string, string>,
  ): void {
    if (action === 'saveTask') return void (process.saved = { advice, attachmentId })
    process.steps.push(
      bilingual(
        {
          id: makeId('workflowStep', 900 + processes.flatMap(({ steps }) => steps).length),
          nodeName: '',
          memberId: member.id,
          action,
          advice,
          attachmentId,
          time: Date.now(),
        },
        { nodeName: ['部门审批', 'Department'] },
      ),
    )
    process.memberId = action === 'forward' ? memberId : ''
  }
  const isDoneBy = ({ steps }: Process, { id }: Member) =>
    steps.some(({ memberId, action }) => memberId === id && action !== 'start')
  return { processes, of, handle, isDoneBy }
}
