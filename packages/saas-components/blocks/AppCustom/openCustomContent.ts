import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import type { DetailKind } from '@/common/guests/guests'
import { openPage } from '@/common/navigation/navigation'
import type { SaasData } from '../../base/saasData'
import type { CustomContentItem } from './customContent.types'

/** Details that a tenant may open to guests. */
const GUEST_KINDS: Record<number, DetailKind> = { 9: 1, 10: 2, 1: 3, 8: 3 }

type Open = (item: CustomContentItem, home: { id: string; branchId: string }) => unknown

const openLive: Open = (item, { branchId }) => {
  item.viewNumber = (item.viewNumber ?? 0) + 1
  return dispatch('goGenseeInspect', { id: item.dataId, newliveType: item.dataType, branchId })
}
const openClass: Open = ({ dataId }, { branchId }) => dispatch('before_goto_class', { key: { id: dataId }, branchId })

async function openActivity({ dataId }: CustomContentItem): Promise<void> {
  const [activity] = await dispatch('getExternalActivityIds', { ids: dataId })
  if (activity) await dispatch('gotoEexternalActivity', { isOutSubject: 1, subjectType: 3, ...activity })
}

const OPENERS: Record<number, Open> = {
  1: openClass,
  2: openLive,
  3: ({ dataId }, { branchId }) => dispatch('before_exam', { id: dataId, homeConfigId: branchId }),
  4: (item, { branchId }) => {
    item.viewNumber = (item.viewNumber ?? 0) + 1
    return dispatch('research_activity_access', { researchQuestionaryId: item.dataId, branchId })
  },
  6: openActivity,
  7: openLive,
  8: openClass,
  9: (item, { id }) => {
    item.visits = (item.visits ?? 0) + 1
    return dispatch('validateCourseInfo', { courseId: item.dataId, entrance: 4, homeConfigId: id })
  },
  10: (item, { id }) => {
    if (item.subjectType === 3) return dispatch('gotoEexternalActivity', { ...item, id: item.dataId })
    item.visits = (item.visits ?? 0) + 1
    return openPage({ path: `/study/subject/detail/${item.dataId}`, query: { homeConfigId: id } })
  },
  13: ({ dataId }, { branchId }) => openPage(`/match/detail/${dataId}?homeConfigId=${branchId}`),
}

export async function openCustomContent(item: CustomContentItem, saasData: SaasData): Promise<void> {
  if (saasData.browseDetailApp(GUEST_KINDS[item.dataType])) return
  if (!saasData.ifEnablePage()) saasData.basePointNetRequest({ action_type: 'view', business_type: 'subject', itemid: item.dataId })
  const open = OPENERS[item.dataType]
  if (!open) return console.info('not thing to do')
  const { id } = saasData.branch
  try {
    await open(item, { id, branchId: saasData.branchMark ? id : '' })
  } catch (failure) {
    void showFailure(failure)
  }
}
