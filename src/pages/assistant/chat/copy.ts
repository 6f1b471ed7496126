/*
 * Copies a text through `dispatch` and reports by toast; a failure is logged and doesn't reach the
 * caller.
 */
import { dispatch } from '@/common/dispatch'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'

export async function copyAnswer(text: string): Promise<void> {
  try {
    await dispatch('copyText', text)
    toast(t('mrl.105172'))
  } catch (error) {
    console.warn('copy', error)
    toast(t('mrl.255530916359835648'))
  }
}
