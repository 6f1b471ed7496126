/*
 * Records the play and opens the live's address, neither waiting for the other; a live without a
 * subject gets the general title.
 */
import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { recordPlay } from '../shared/live.api'
import type { LiveRoom } from '../shared/live.types'

export function openWebPage({ id, url = '', subject }: LiveRoom): void {
  quietly('live record', recordPlay(id))
  quietly('live web page', dispatch('jumpToUrl', { url, title: subject || t('mrl.105059') }))
}
