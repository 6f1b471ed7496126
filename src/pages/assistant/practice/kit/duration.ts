import { t } from '@/common/i18n/i18n'

/** A length in seconds with its words; without one what the page shows instead. */
export function durationText(seconds: number | null | undefined, none = ''): string {
  if (!seconds) return none
  const minutes = Math.floor(seconds / 60)
  const rest = Math.floor(seconds % 60)
  return minutes ? t('mrl.527639836312604672', [minutes, rest]) : t('mrl.527640027333791744', [rest])
}
