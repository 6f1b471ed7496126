/** Milliseconds (also as text, as ids and big numbers arrive), a date text with "-" or "/", or a date. */
export type TimeValue = number | string | Date | null | undefined

/** Safari reads "2024-05-01 10:00" only with slashes; texts with a "T" are standard and keep their form. */
export function readTime(time: TimeValue): Date | undefined {
  if (time === null || time === undefined || time === '') return undefined
  const value =
    typeof time === 'string'
      ? /^-?\d{5,}$/.test(time)
        ? Number(time)
        : /\dT\d/.test(time)
          ? time
          : time.replace(/-/g, '/')
      : time
  const date = new Date(value)
  return Number.isNaN(date.getTime()) ? undefined : date
}

export const twoDigits = (value: number): string => String(value).padStart(2, '0')

const PLACES = {
  YYYY: (date: Date) => String(date.getFullYear()),
  MM: (date: Date) => twoDigits(date.getMonth() + 1),
  DD: (date: Date) => twoDigits(date.getDate()),
  HH: (date: Date) => twoDigits(date.getHours()),
  hh: (date: Date) => twoDigits(date.getHours()),
  mm: (date: Date) => twoDigits(date.getMinutes()),
  ss: (date: Date) => twoDigits(date.getSeconds()),
}

/** Fills a form such as "YYYY-MM-DD hh:mm:ss" (24 hours). */
export const writeTime = (date: Date, form: string): string =>
  form.replace(/YYYY|MM|DD|HH|hh|mm|ss/g, (place) => PLACES[place as keyof typeof PLACES](date))

/** Whole calendar days from one moment to another, whatever the clock says on either. */
export function daysBetween(from: Date, to: Date): number {
  const day = (date: Date) => Date.UTC(date.getFullYear(), date.getMonth(), date.getDate())
  return (day(to) - day(from)) / 86_400_000
}
