import { atHour } from './clock'
import type { Company } from './company'

export interface Period {
  startTime: number
  endTime: number
}
const USUAL = [-7, 30] as const

/** When an exam, a questionnaire or a class is open: every page that names it tells the same days. */
export function periodOf({ classes, surveys }: Company, id: string): Period {
  const own = new Map<string, readonly [from: number, to: number]>([
    ...Object.values(classes).map((one) => [one.id, [-4, 9]] as const),
    [surveys.needs.id, [-1, 20]],
    [surveys.canteen.id, [-3, 10]],
  ])
  const [from, to] = own.get(id) ?? USUAL
  return { startTime: atHour(from, 9), endTime: atHour(to, 17) }
}
