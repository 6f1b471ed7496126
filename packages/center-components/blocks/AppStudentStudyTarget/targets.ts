/** What the company wants members to study in a period. */
export interface StudyTargetRecord {
  name: string
  startTime: number
  endTime: number
  /** Required and reached amount of each measure. */
  processes?: { type: number; max: number; done: number }[] | null
}

/** Names of the measures. */
export const keyMap: Readonly<Record<number, string>> = {
  1: 'mrl.412533583807385600',
  2: 'mrl.412533634768179200',
  3: 'mrl.412533862846042112',
  4: 'mrl.412533931926228992',
  5: 'mrl.412533745422307328',
  6: 'mrl.412533807061798912',
}

/** Percent of the measures that are reached; nothing done reaches none. */
export function progressOf({ processes }: Pick<StudyTargetRecord, 'processes'>): number {
  if (!processes?.length) return 0
  return Math.floor((100 * processes.filter(({ max, done }) => done && max <= done).length) / processes.length)
}
