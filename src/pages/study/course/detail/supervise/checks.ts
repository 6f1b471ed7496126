import type { CheckKind, SuperviseCheckPlan, SuperviseSettings } from './supervise.types'

export interface PendingChecks {
  /** Seconds at which a code or a face is still due. */
  points: readonly number[]
  /** What is asked for there. */
  kind?: CheckKind
  recordPoint?: number
  /** A face comes first of all. */
  needsStartFace: boolean
}

const CODES = 1
const FACES = 2
const RECORD = 3
const SOME = 0

/** The checks of a section that are still open. */
export function calcVideoSuperviseTime(settings: Partial<SuperviseSettings>, plan: SuperviseCheckPlan): PendingChecks {
  const { triggerType, triggerValue = 0 } = settings
  const [kind, hasStartFace] = [Number(settings.videoOnHook), Number(settings.videoStartFace) === 1]
  const config = plan.config ?? []
  const faces = Number(plan.faceTimes) || 0
  // The face before the start is none of the plan's.
  const done = kind === CODES ? Number(plan.codeTimes) || 0 : Math.max(0, faces - Number(hasStartFace))
  const left = Math.max(0, triggerValue - done)
  const isAll = [1, 2].includes(Number(triggerType))
  const points = isAll ? config.slice(done) : Number(triggerType) === SOME && left ? config.slice(-left) : []
  return {
    ...(kind === CODES || kind === FACES ? { points, kind } : { points: [] }),
    recordPoint:
      Number(settings.videoPlayRecord) === 1 && !plan.hasFaceRecord ? Number(plan.videoStartPoint) || 0 : undefined,
    needsStartFace: hasStartFace && faces === 0,
  }
}

export const isPending = ({ points, recordPoint }: PendingChecks): boolean =>
  points.length > 0 || recordPoint !== undefined

/** What has to be shown at this second, one check at a time. */
export function dueCheck(
  { points, kind, recordPoint, needsStartFace }: PendingChecks,
  second: number,
): CheckKind | undefined {
  if (needsStartFace) return FACES
  if (points.length && points[0]! <= second) return kind
  return recordPoint !== undefined && recordPoint <= second ? RECORD : undefined
}
