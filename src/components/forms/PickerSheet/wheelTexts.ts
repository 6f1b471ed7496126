import { currentLanguage, t } from '@/common/i18n/i18n'
import { twoDigits } from '@/common/format/time'
import type { PickOption, Unit } from './wheels'

const months = new Intl.DateTimeFormat('en', { month: 'short' })

/** The numbers as they are read: with their units in Chinese, bare in other languages, where the month has a name. */
export function wheelTexts(units: Unit[], wheels: number[][]): PickOption[][] {
  const isChinese = currentLanguage().startsWith('zh')
  return wheels.map((wheel, at) =>
    wheel.map((value) => {
      const unit = units[at]!
      const digits = unit === 'hour' || unit === 'minute' ? twoDigits(value) : String(value)
      return {
        value,
        text: isChinese
          ? digits + t(`mrl.picker.${unit}`)
          : unit === 'month'
            ? months.format(new Date(2000, value - 1, 1))
            : digits,
      }
    }),
  )
}
