/*
 * Checks the form of a sign-in and returns a message for each field that is wrong. All four keys
 * are there even when nothing is wrong, with undefined as their value, so look at the values and
 * not at the keys.
 */
import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import type { SignForm } from './manage.api'

/**
 * Compared with `length`, so spaces at the ends count too.
 */
const LONGEST = 100
type Errors = Partial<Record<keyof SignForm, string>>

/** A sign-in lies within its class; each field tells what is wrong with it. */
export function checkSign(
  { name, place, startTime, endTime }: SignForm,
  owner: { startTime?: number; endTime?: number },
): Errors {
  const emoji = (text: string) => (formValidators.checkEmoji.fn(text) ? undefined : formValidators.checkEmoji.message)
  return {
    name: !name.trim() || name.length > LONGEST ? `${t('mrl.102921')}${LONGEST}` : emoji(name),
    place: place.length > LONGEST ? t('mrl.102922') : emoji(place),
    endTime:
      startTime >= endTime ? t('mrl.102923') : owner.endTime && endTime >= owner.endTime ? t('mrl.102924') : undefined,
    startTime: owner.startTime && startTime <= owner.startTime ? t('mrl.102660') : undefined,
  }
}
