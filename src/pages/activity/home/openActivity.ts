/*
 * Takes a tapped row or banner to what it stands for. Each entry point translates its own numeric
 * code through its own table into a shared kind, and `open` then picks the way to go. Codes in
 * neither table do nothing.
 */
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openThing } from '@/common/navigation/openThing'
import { basePointNetRequest } from '@/common/reports/reports'
import type { ActivityBanner, ActivityHomeItem } from './activity.api'
import { gotoEexternalActivity } from './outside'

const note = (business_type: string, itemid: string) =>
  void basePointNetRequest({ action_type: 'view', business_type, itemid })
type Kind = 'live' | 'train' | 'exam' | 'survey' | 'outside'
interface Target {
  id: string
  kind?: Kind
  live: number
  name?: string
  url?: string
}

async function open({ id, kind, live, name, url }: Target): Promise<void> {
  // Returns before the note at the end, so an outside activity leaves none here; `gotoBanner`
  // writes its own. A failed lookup is shown and goes no further.
  if (kind === 'outside') return gotoEexternalActivity({ id, name, url }).catch(showFailure)
  if (!kind) return
  // The raw code goes along: 0 or 7 from a row, 2 or 7 from a banner.
  if (kind === 'live') await openThing(kind, id, { newliveType: live })
  else await openThing(kind === 'train' ? 'class' : kind, id)
  // Comes after the await, so an opening that rejects is not noted.
  note(kind, id)
}

const ROWS: Record<number, Kind | undefined> = {
  0: 'live',
  7: 'live',
  1: 'train',
  2: 'exam',
  3: 'survey',
  4: 'outside',
}
const NOT_IN_APP = 1
export const gotoInfo = async ({ id, dataType, trainType, name }: ActivityHomeItem): Promise<void> => {
  // Has to come before the table lookup, which would open it as any other class.
  if (dataType === 1 && trainType === NOT_IN_APP) return toast(t('mrl.1065670'))
  await open({ id, kind: ROWS[dataType], live: dataType, name })
}

const BANNERS: Record<number, Kind | undefined> = {
  1: 'train',
  12: 'train',
  3: 'exam',
  4: 'survey',
  6: 'outside',
  2: 'live',
  7: 'live',
}
export const gotoBanner = async ({ id, type, targetId, name, url }: ActivityBanner): Promise<void> => {
  const kind = BANNERS[type]
  if (kind === 'outside') note('subject', id)
  await open({ id: targetId, kind, live: type, name, url })
}
