/*
 * Takes a tapped row from report to page. It first tells the service what was tapped, then turns
 * away rows that only a computer can show, and at last picks an opener from a table by the row's
 * category. A category without an opener leads to the mall. The reports go out before the check,
 * so a refused row is still counted. What an opener throws ends in a message and doesn't reach the
 * caller.
 */
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import { quietly } from '@/common/quietly'
import { basePointNetRequest } from '@/common/reports/reports'
import { readStored } from '@/common/stored'
import { FOLLOW, modeCodes } from './columns'
import type { RecommendItem } from './recommend.types'

/** Tells the service that recommends what the member did with a row. */
export function report(
  action_type: 'view' | 'rec_click' | 'dislike',
  { itemid, id, requestId = '' }: RecommendItem,
  type: number,
): void {
  // Not awaited, so opening a row never waits for the report.
  void basePointNetRequest({
    action_type,
    business_type: 'course',
    itemid: itemid ?? id,
    rec_requestid: requestId,
    scene_type: modeCodes[type],
  })
}

const ONLY_COMPUTER = '2'
const DOCUMENT = 4
const ANSWERED = 4

async function openKnowledge({ id, type, resourceId = '', name = '' }: RecommendItem): Promise<void> {
  const homeConfigId = readStored<{ params?: { branchId?: string } }>('pageIndex', {}).params?.branchId
  // Only documents ask for the right first; other knowledge opens at once. An answer without a
  // `url` is what lets the page open.
  if (type === DOCUMENT) {
    const answer = await askHere(() =>
      dispatch('getDownEncodeAuthAction', {
        id: resourceId,
        knowledgeId: id,
        title: name,
        fromZS: true,
        isKnowledge: true,
        needWaterMask: true,
      }),
    )
    // Refused, or already open.
    if (!answer || answer.url) return
  }
  await openThing('knowledge', id, homeConfigId ? { homeConfigId } : {})
}

async function openQuestion(
  { id: rowId, question, type: ownType, businessType }: RecommendItem,
  index: number,
): Promise<void> {
  // A row without `question` is the question itself and gives its own id and type.
  const { id, type } = question ?? { id: rowId, type: ownType }
  // With `businessType` 4 the question's own type counts, otherwise `businessType` itself: 4 with
  // a question of type 2 gives "2", 1 gives "1", and neither gives an empty text.
  await openPage({
    name: 'qDetails',
    params: { id, type: String((businessType === ANSWERED ? type : (businessType ?? type)) ?? '') },
    query: { itemsName: 'askMessageDatasAll', index, isForbidden: 'false', isShowHistory: 'true' },
  })
  quietly('points', dispatch('getJFPower', { id }))
}

const OPENERS: Record<string, (info: RecommendItem, id: string, index: number) => Promise<unknown>> = {
  1: (_, id) => openThing('course', id),
  2: (_, id) => openThing('subject', id),
  3: (_, id) => openThing('live', id),
  4: openKnowledge,
  5: (_, id) => openThing('competition', id),
  6: (_, id) => openThing('exam', id),
  7: (_, id) => openThing('survey', id),
  8: (_, id) => openThing('class', id),
  9: (info, _, index) => openQuestion(info, index),
  10: ({ id }) => openPage({ name: 'directorLearningPackageDetail', query: { id, type: 2 } }),
  11: ({ id }) => openThing('article', id),
}

/** Opens what a row of the tab `type` names. */
export async function openRow(info: RecommendItem, type: number, index: number): Promise<void> {
  // Pinned rows and rows of the followed feed skip the click report, but their view is reported
  // like that of others.
  if (type !== FOLLOW && !info.stick) report('rec_click', info, type)
  report('view', info, type)
  if (String(info.publishClient) === ONLY_COMPUTER || info.clientType === ONLY_COMPUTER)
    return toast(t('mrl.recommend.onlyComputer'))
  // The openers of knowledge, questions, learning packages and articles leave this id aside and
  // take `id` from the row.
  const id = info.itemid ?? info.id
  try {
    await (OPENERS[info.cateid]?.(info, id, index) ?? openPage(`/integral-mall/detail/${id}`))
  } catch (failure) {
    showFailure(failure)
  }
}
