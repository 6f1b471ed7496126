/*
 * Ties requests for leave to the workflow processes that decide on them, by taskInstId. begin
 * starts a process for a new request; ofProcess goes the other way and makes up the request for a
 * process that has none yet. Records and processes live in shared state, so later calls find what
 * earlier ones added. The outcome is not written back: withDecision works it out from the steps of
 * the process at each reading.
 */
import { bilingual, dayOf, fromNow, makeId, say, type SiteCall } from '~/local/site/types'
import { makeWorkflows, type Process } from '@/pages/tasks/site/workflows'
import { LEAVE } from './leaveIds'
import { makeRecords, type StoredRecord } from './recordBook'

export const LEAVES = 'demo/leave-request'
const DAY = 86_400_000
const bookOf = ({ state }: SiteCall) => state('lowCodeRecords', makeRecords)
const workflowsOf = ({ state }: SiteCall) => state('workflows', makeWorkflows)

/** Who decides: the supervisor, and about the supervisor the training manager. */
const deciderOf = ({ company: { members }, member }: SiteCall) =>
  members.find(({ roles, id }) => roles.includes('director') && id !== member.id) ??
  members.find(({ roles }) => roles.includes('teacher'))!

/** Whoever asks for leave begins a process. */
export function begin(call: SiteCall, leave: StoredRecord): void {
  // A request that already has a process keeps it; ??= then does not even call begin, so saving
  // twice starts no second one.
  leave.taskInstId ??= workflowsOf(call).begin({
    title: ['请假申请', 'Leave request'],
    memberId: deciderOf(call).id,
    initiatorId: call.member.id,
    appPageId: LEAVE.detail,
  }).taskInstId
}

const SAMPLES = [
  { kind: '1', days: 3, reason: ['陪父母去苏州走走。', 'A trip to Suzhou with my parents.'] },
  { kind: '3', days: 1, reason: ['孩子的家长会。', 'An evening for parents at school.'] },
  { kind: '2', days: 2, reason: ['膝盖复查。', 'A check-up of my knee.'] },
] as const

/** The request behind a process that ran before anybody opened the site. */
function ofProcess(call: SiteCall, process: Process): StoredRecord {
  const { taskInstId, initiatorId } = process
  const book = bookOf(call)
  const known = book.of(LEAVES).find((leave) => leave.taskInstId === taskInstId)
  // Makes repeated calls harmless: the request is created once and found by its process
  // afterwards.
  if (known) return known
  const { members, files } = call.company
  const at = members.findIndex(({ id }) => id === initiatorId)
  // The initiator has to be one of the members, since place -1 has no sample.
  const { kind, days, reason } = SAMPLES[at % SAMPLES.length]!
  const colleague = members[(at + 5) % members.length]!.id
  // Place 2 takes the third sample, two days: from is 5 days ahead and to is 6, as the first day
  // counts.
  const start = fromNow((3 + at) * DAY)
  return bilingual(
    book.create(LEAVES, initiatorId, {
      kind,
      days,
      from: dayOf(start),
      to: dayOf(start + (days - 1) * DAY),
      note: kind === '2' ? files.picture.id : '',
      handover: [
        bilingual({ id: `${taskInstId}1`, colleague, hours: 2 }, { what: ['首件检验', 'First-part checks'] }),
        bilingual({ id: `${taskInstId}2`, colleague, hours: 1.5 }, { what: ['周报', 'Weekly report'] }),
      ],
      taskInstId,
    }),
    { reason },
  )
}
export const ofTask = (call: SiteCall, taskInstId: string): StoredRecord | undefined => {
  const process = workflowsOf(call).of(taskInstId)
  // Processes of other applications give undefined. For leave, this reading may create the record.
  return process?.appPageId === LEAVE.detail ? ofProcess(call, process) : undefined
}

const STATES: Record<string, string> = { agree: '2', reject: '3' }
/** With what became of it. */
export function withDecision(call: SiteCall, leave: StoredRecord): StoredRecord {
  const process = workflowsOf(call).of(String(leave.taskInstId))
  // Steps with other actions are passed over; if none decides, the state stays '1'.
  const decision = process?.steps.find(({ action }) => STATES[action])
  // The stored request is spread after state and advice, so values it holds itself win. The
  // earlier leave, which has no process, keeps its state '2' that way.
  return {
    state: decision ? STATES[decision.action] : '1',
    advice: decision?.advice ?? '',
    ...leave,
    length: say(`${leave.days} 天`, Number(leave.days) > 1 ? `${leave.days} days` : `${leave.days} day`),
    applicant: call.company.members.find(({ id }) => id === leave.memberId)?.fullName,
  }
}
/** Who has to decide, or had to, may read it as well. */
export function mayRead(call: SiteCall, { memberId, taskInstId }: StoredRecord): boolean {
  const process = workflowsOf(call).of(String(taskInstId))
  return (
    memberId === call.member.id ||
    Boolean(process && (process.memberId === call.member.id || workflowsOf(call).isDoneBy(process, call.member)))
  )
}

/** What everybody took in spring. */
function addEarlier(call: SiteCall): void {
  const own = bookOf(call).of(LEAVES)
  // Requests made by ofProcess store no state, so a stored one marks the earlier leave as already
  // added.
  if (own.some(({ memberId, state }) => memberId === call.member.id && state)) return
  const from = dayOf(fromNow(-210 * DAY))
  const leave = { kind: '1', days: 2, from, to: dayOf(fromNow(-209 * DAY)), state: '2', advice: '' }
  own.unshift({ ...leave, id: makeId('earlier leave', own.length), memberId: call.member.id })
}

/** The member's own, the last one first. */
export function leavesOf(call: SiteCall): StoredRecord[] {
  // Both steps that add records must come before the list is read below. The earlier leave goes to
  // the front of the book, so reverse puts it last.
  addEarlier(call)
  for (const process of workflowsOf(call).processes)
    if (process.appPageId === LEAVE.detail && process.initiatorId === call.member.id) ofProcess(call, process)
  return bookOf(call)
    .of(LEAVES)
    .filter(({ memberId }) => memberId === call.member.id)
    .map((leave) => withDecision(call, leave))
    .reverse()
}
