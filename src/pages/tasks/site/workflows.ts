/*
 * Holds a company's workflow processes in memory and the operations that change them. Each process
 * begins with a 'start' step by its initiator; `handle` then appends steps and moves `memberId` on
 * until it is empty and the process is over. The book hands out its own array and objects, not
 * copies, so a change made through one caller is seen by the others that share the state.
 */
import type { ApproveAction, WorkflowStep } from '../shared/workflow.api'
import { fromNow, bilingual, type Company, makeId, type Member } from '~/local/site/types'
import { LEAVE } from '~/packages/low-code/site/leaveIds'

const HOUR = 3_600_000

/**
 * Keeps the id of whoever acted in place of the two display fields, which are filled in when a
 * trace is read.
 */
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
  /**
   * The draft of the member who handles it; `saveTask` replaces both fields together.
   */
  saved: { advice: string; attachmentId: string }
  steps: Step[]
}

/**
 * The title comes as a pair of languages, and the two members must be named; whatever else is
 * given replaces a default of `makeProcess`.
 */
type Start = Partial<Process> &
  Pick<Process, 'memberId' | 'initiatorId'> & {
    title: readonly [zh: string, en: string]
    /** Files that came with the request. */
    attachmentId?: string
  }
/**
 * `createTime` is taken out of the rest because the first step carries the same time. `more` is
 * spread after the defaults so that given fields win.
 */
const makeProcess = (id: number, { title, attachmentId = '', createTime = Date.now(), ...more }: Start): Process =>
  bilingual(
    {
      taskInstId: makeId('workflowTask', id),
      procInstId: makeId('workflow', id),
      procInstTitle: '',
      createTime,
      appPageId: '',
      commentRequired: false,
      hasAttachments: false,
      saved: { advice: '', attachmentId: '' },
      steps: [
        bilingual(
          {
            id: makeId('workflowStep', id),
            nodeName: '',
            memberId: more.initiatorId,
            action: 'start' as const,
            time: createTime,
            attachmentId,
          },
          { nodeName: ['发起申请', 'Request'] },
        ),
      ],
      ...more,
    },
    { procInstTitle: title },
  )

/** The company's running processes. Tests read it with `site.state('workflows', makeWorkflows)`. */
export function makeWorkflows({ members, files }: Company) {
  const titles = [
    ['外部培训申请：激光切割进阶', 'Training outside: advanced laser cutting'],
    ['讲师课酬结算（上月）', "Lecturers' fees for last month"],
    ['教室借用：培训楼 302', 'Room 302 for a workshop'],
    ['请假申请', 'Leave request'],
  ] as const
  // Numbers run on across members: with four titles, the member at 2 and title 1 get 2 * 4 + 1 =
  // 9. The initiator is found further along the list, wrapping at its end: with 10 members, the
  // member at 8 and title 1 give (8 + 3 + 1) % 10 = 2. The titles date from 7, 14, 21 and 28 hours
  // ago.
  const processes = members.flatMap((member, at) =>
    titles.map((title, n) =>
      makeProcess(at * titles.length + n, {
        title,
        memberId: member.id,
        initiatorId: members[(at + 3 + n) % members.length]!.id,
        createTime: fromNow(-(n + 1) * 7 * HOUR),
        appPageId: [makeId('workflowForm', 0), makeId('workflowForm', 1), '', LEAVE.detail][n]!,
        commentRequired: n === 0,
        hasAttachments: n < 2,
        attachmentId: n ? '' : [files.pdf.id, files.picture.id].join(),
      }),
    ),
  )
  /** A member's request, which waits for somebody from now on. */
  function begin(start: Start): Process {
    // The number of processes serves as the next id: after 40 made at the start, the first new one
    // gets 40. This holds as long as none is removed from the array. New ones go in front, so
    // position and id don't match.
    const process = makeProcess(processes.length, start)
    processes.unshift(process)
    return process
  }
  const of = (taskInstId: string) => processes.find((one) => one.taskInstId === taskInstId)

  // Doesn't check that the process waits for `member`; the caller has to do so first.
  function handle(
    process: Process,
    member: Member,
    action: ApproveAction,
    { advice = '', attachmentId = '', memberId = '' }: Record<string, string>,
  ): void {
    // Leaves before a step is added, so a saved draft neither moves the process on nor makes it
    // count as done.
    if (action === 'saveTask') return void (process.saved = { advice, attachmentId })
    // The step's id is 900 plus the number of steps in all processes, counted before this one is
    // added: 40 processes with one step each give 940.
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
    // A forwarded process waits for the new member, who can act on it in turn; agreeing or
    // rejecting ends it.
    process.memberId = action === 'forward' ? memberId : ''
  }
  // The 'start' step is left out, since asking for something isn't handling it.
  const isDoneBy = ({ steps }: Process, { id }: Member) =>
    steps.some(({ memberId, action }) => memberId === id && action !== 'start')
  return { processes, of, begin, handle, isDoneBy }
}
