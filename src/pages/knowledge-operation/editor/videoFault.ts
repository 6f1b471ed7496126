/*
 * Checks the ending of the name before the size and returns the first fault as translated text.
 */
import { t } from '@/common/i18n/i18n'

const MEGABYTE = 1024 * 1024
const MOST = 200 * MEGABYTE

/** Why a video can't be taken. */
export function videoFault({ name, size }: Pick<File, 'name' | 'size'>, most = MOST): string | undefined {
  if (!/\.(mp4|mov)$/i.test(name)) return t('mrl.article.videoKinds')
  // Exactly `most` still passes; the default limit is shown as 200.0M.
  return size > most ? `${t('mrl.319262337167134720')} ${(most / MEGABYTE).toFixed(1)}M` : undefined
}
