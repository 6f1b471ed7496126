import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { basePointNetRequest } from '@/common/reports/reports'
import type { ActivityBanner, ActivityHomeItem } from './activity.api'

const note = (business_type: string, itemid: string) => void basePointNetRequest({ action_type: 'view', business_type, itemid })
type Kind = 'live' | 'train' | 'exam' | 'survey' | 'outside'
interface Target { id: string; kind?: Kind; live?: number; record: object }

async function open({ id, kind, live, record }: Target): Promise<void> {
  try {
    if (kind === 'live') await dispatch('goGenseeInspect', { id, newliveType: live })
    else if (kind === 'train') await dispatch('before_goto_class', { key: { ...record, id } })
    else if (kind === 'exam') await dispatch('before_exam', { id })
    else if (kind === 'survey') await dispatch('research_activity_access', { researchQuestionaryId: id })
    else if (kind === 'outside') await dispatch('gotoEexternalActivity', { ...record, id, isOutSubject: 1 })
  } catch (failure) {
    showFailure(failure)
  }
  if (kind && kind !== 'outside') note(kind, id)
}

const ROWS: Record<number, Kind | undefined> = { 0: 'live', 7: 'live', 1: 'train', 2: 'exam', 3: 'survey', 4: 'outside' }
const NOT_IN_APP = 1
export const gotoInfo = async (row: ActivityHomeItem): Promise<void> => {
  if (row.dataType === 1 && row.trainType === NOT_IN_APP) return toast(t('mrl.1065670'))
  await open({ id: row.id, kind: ROWS[row.dataType], live: row.dataType, record: row })
}

const BANNERS: Record<number, Kind | undefined> = { 1: 'train', 12: 'train', 3: 'exam', 4: 'survey', 6: 'outside', 2: 'live', 7: 'live' }
export const gotoBanner = async (banner: ActivityBanner): Promise<void> => {
  const kind = BANNERS[banner.type]
  if (kind === 'outside') note('subject', banner.id)
  await open({ id: banner.targetId, kind, live: banner.type, record: kind === 'outside' ? { ...banner, subjectType: 3 } : banner })
}
