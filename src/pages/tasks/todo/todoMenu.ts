import type { CountsByKind } from '../shared/tasks.api'
import { asMenu, offeredKinds, type MenuEntry, type TaskPageParams } from '../shared/typeMenu'

/** The kinds by name. */
export const KIND = {
  homework: 0,
  exam: 1,
  task: 2,
  classSubmit: 3,
  classManage: 4,
  techSchedule: 5,
  workReview: 6,
  postLearn: 7,
  satisfaction: 8,
  invigilator: 9,
  process: 10,
  evaluation: 11,
  prototal: 12,
} as const
export const ALL = 'all'

export const LABELS: Record<string, string> = {
  [ALL]: 'mrl.226903333384884224',
  0: 'mrl.subject.110625',
  1: 'mrl.exam.110608',
  2: 'mrl.common.110930',
  3: 'mrl.train.manage.110911',
  4: 'mrl.train.manage.110912',
  5: 'mrl.train.110503',
  6: 'mrl.event.01',
  7: 'mrl.job.learning',
  8: 'mrl.107847',
  9: 'mrl.251610684939440128',
  10: 'mrl.425447822301728768',
  11: 'mrl.433030383764901888',
  12: 'mrl.516757407284727808',
}
/**
 * The order here is the order of the menu, and the codes are text, unlike the numbers in `KIND`.
 */
const kinds = { base: [ALL, '0', '1', '2', '5', '4', '3', '6', '7'], optional: ['8', '9', '10', '11', '12'] }
/** Addresses number homework and papers, lessons and classes the other way round. */
const IN_ADDRESS: Record<string, string> = { 0: '1', 1: '0', 4: '5', 5: '4' }

/** `hasWorkflows`: the company uses the low-code training pages. */
export function todoKinds(params: TaskPageParams, hasWorkflows: boolean): string[] {
  const offered = offeredKinds(
    kinds,
    params,
    (code) => IN_ADDRESS[code] ?? code,
    (code) => Number(code) === KIND.process && !hasWorkflows,
  )
  // Watching over an exam stands beside marking it.
  const exam = offered.indexOf(String(KIND.exam))
  const watch = offered.indexOf(String(KIND.invigilator))
  // The inner `splice` removes the entry before the outer one inserts it. In the full menu 1
  // stands at index 2, so 9 moves to index 3; as 9 comes from behind, removing it doesn't shift
  // that place.
  if (exam >= 0 && watch >= 0) offered.splice(exam + 1, 0, ...offered.splice(watch, 1))
  return offered
}
export const todoMenu = (values: readonly string[], counts: CountsByKind): MenuEntry[] => asMenu(values, LABELS, counts)
