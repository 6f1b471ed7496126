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
    [classes.foreman.id, [-4, 9]],
    // Who wants to join can still sign up.
    [classes.lecturer.id, [7, 21]],
    [surveys.needs.id, [-3, 20]],
    [surveys.canteen.id, [-3, 10]],
  ])
  const [from, to] = own.get(id) ?? USUAL
  return { startTime: atHour(from, 9), endTime: atHour(to, 17) }
}
