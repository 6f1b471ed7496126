import { t } from '@/common/i18n/i18n'

/* Built afresh on every call, so that they follow the member's language. */

export const statusMap = (): Record<number, string> => ({ 0: t('mrl.113417'), 1: t('mrl.114257'), 2: t('mrl.105094') })
/** -1: all of them. */
export const tabList = (): { num: number; name: string }[] => [
  { num: -1, name: t('mrl.113322') },
  ...Object.entries(statusMap()).map(([num, name]) => ({ num: Number(num), name })),
]
export const requireMap = (): string[] => [t('mrl.105244'), t('mrl.105106')]
export const businessMap = (): Record<number, string> => ({ 1: t('mrl.113561'), 2: t('mrl.105075') })

/** Some callers encode the title once more than the router takes away; "100%" is a title, too. */
export function readTitle(title?: string): string {
  try {
    return decodeURIComponent(title ?? '')
  } catch {
    return title ?? ''
  }
}
