import { counted } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'

/** Whole units that fit, and what is left; exactly one of the larger unit still counts in the smaller. */
const carry = (value: number, size: number): [larger: number, rest: number] =>
  value > size ? [Math.floor(value / size), Math.floor(value % size)] : [0, value]

/** Days, hours and minutes between two times; half a minute counts as one. */
export function calcCountDown(start: number, end: number): string {
  const minute = t('mrl.course.minute')
  const total = (end - start) / 1000
  if (total < 30) return `0 ${minute.trim()}`
  const [allMinutes, seconds] = carry(total, 60)
  const [allHours, minutes] = carry(allMinutes, 60)
  const [days, hours] = allHours === 24 && minutes ? [1, 0] : carry(allHours, 24)
  const units: [number, string][] = [
    [days, t('mrl.common.property.110401')],
    [hours, t('mrl.common.property.unit.01')],
    [minutes + Number(seconds >= 30), minute],
  ]
  return units
    .filter(([count]) => count > 0)
    .map(([count, unit]) => counted(`${count} ${unit.trim()}`))
    .join(' ')
}
