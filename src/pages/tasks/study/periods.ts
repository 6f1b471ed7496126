export interface Period {
  year: number
  /** From 1; none: the whole year. */ month?: number
}

const YEARS = 30
export const yearsUntil = (year: number): number[] => Array.from({ length: YEARS }, (_, n) => year - YEARS + 1 + n)

/** The first and the last second, local time, in milliseconds. */
export const spanOf = ({ year, month }: Period): { queryTimeStart: number; queryTimeEnd: number } => ({
  queryTimeStart: new Date(year, (month ?? 1) - 1, 1).getTime(),
  queryTimeEnd: new Date(year, month ?? 12, 0, 23, 59, 59).getTime(),
})
