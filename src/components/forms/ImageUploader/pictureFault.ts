import { t } from '@/common/i18n/i18n'
import './ownTexts'

const MEGABYTE = 1024 * 1024
const NAME = 200

export interface PictureLimits {
  /** MB. */
  limitFileSize?: number
  /** Kinds, as "jpg,png". */
  supportType?: string
}
const kindsOf = (supportType: string) => supportType.split(',')
export const acceptOf = (supportType: string): string =>
  kindsOf(supportType)
    .map((kind) => `image/${kind}`)
    .join()

/** Why a picture isn't taken, if there is a reason. */
export function pictureFault(
  { size, name, type }: File,
  { limitFileSize = 3, supportType = 'jpg,jpeg,png' }: PictureLimits = {},
): string | undefined {
  if (size > limitFileSize * MEGABYTE) return t('mrl.picture.tooBig', [limitFileSize])
  if (name.length > NAME) return t('mrl.picture.longName')
  return kindsOf(supportType).includes(type.split('/')[1] ?? '') ? undefined : t('mrl.picture.type', [supportType])
}
