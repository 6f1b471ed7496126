/*
 * Decides what happens when a to-do is tapped. `openTodo` picks an opener by the item's
 * `businessType`; that opener asks the server where its kind needs it, then opens a page or shows
 * why it stays closed. Questions go through `askHere`, so that a member who has left meanwhile is
 * neither taken elsewhere nor told of a failure. Errors from the openers end in `openTodo`, which
 * hands them to `showFailure`.
 */
import { now } from '@/common/clock'
import { findIdsLiveInfo } from '@/common/api/course.api'
import { alertBox, showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import {
  type TodoItem,
  validateArchiverApi,
  validateExist,
  validatePaperApi,
  validateRemarkPaperApi,
} from '../shared/tasks.api'
import { KIND } from './todoMenu'

/** The tabs of the list. */
export const TO_HANDLE = 0
export const HANDLED = 1
export const ENDED = 2

/**
 * The answers carry the status as number or as text, so both 1 and '1' are yes; a null answer is
 * no.
 */
const isYes = (answer: { status?: number | string } | null) => String(answer?.status) === '1'

async function toExamDtail({ businessId: examRecordId, todoType }: TodoItem, tab: number): Promise<void> {
  // The switch is looked at first, so no archive question is sent where it is off.
  if (useSysStore().archiverSwitch === 1 && isYes(await askHere(() => validateArchiverApi({ examRecordId }))))
    return alertBox({
      title: t('mrl.105057'),
      message: t('mrl.309475951371227136'),
      confirmButtonText: t('mrl.105052'),
    })
  if (tab === ENDED) return
  // Asked only for papers still to handle, and the second question only after a yes to the first.
  // On the handled tab this is false without any request.
  const isOpen =
    tab === TO_HANDLE &&
    (await askHere(
      async () =>
        isYes(await validateRemarkPaperApi({ examRecordId })) && isYes(await validatePaperApi({ examRecordId })),
    ))
  if (!isOpen) return toast(t('mrl.1067830'))
  await openPage({ name: 'exam-markpaper', params: { id: examRecordId, remark: Number(todoType === 2) } })
}

/**
 * Turns the origin into the number the address carries: 'gensee' becomes `type` 2, and without an
 * origin `type` stays undefined.
 */
const ORIGINS = { course: 1, gensee: 2, live: 3 } as const
const ON_COMPUTER = 14
async function toApprovalDtail(item: TodoItem): Promise<void> {
  // An item without `approvalType` is refused before anything is asked.
  if (!item.approvalType || !(await askHere(() => validateExist(item)))) return toast(t('mrl.330955935067541504'))
  if (item.fromType === ON_COMPUTER) return toast(t('mrl.331684081203023872'))
  await openPage({
    name: 'profile-myApproval-detail',
    params: { id: item.fromBusinessId },
    query: { flag: 'message', type: item.approvalOriginType && ORIGINS[item.approvalOriginType] },
  })
}

const OF_CLASS = [11, 12]
const LIVE_ROOM = 4
async function toLessons({ businessId: id, fromType = 0, fromBusinessId }: TodoItem): Promise<void> {
  if (OF_CLASS.includes(fromType))
    return useSysStore().paasTrainSwitch === 1
      ? toast(t('mrl.333903738177720320'))
      : openPage(`/classdetails/${fromBusinessId}`)
  // The catch sits inside `askHere`: a failed look-up is only logged, and the lesson still opens,
  // with an empty `newliveType`.
  const rooms = await askHere(() =>
    findIdsLiveInfo({ ids: id }).catch((failure: unknown) => void console.warn('live room', failure)),
  )
  await openThing('live', id, { newliveType: rooms?.length ? LIVE_ROOM : '' })
}

async function toBeforeResearch({ classActivity }: TodoItem, tab: number): Promise<void> {
  if (tab === ENDED || !classActivity) return toast(t('mrl.239622746160631808'), { position: 'middle' })
  const { businessId, ownerId, startTime: start, endTime: end } = classActivity
  // A missing or zero start counts as already begun.
  if (start && start > now()) return toast(t('mrl.239622991695187968'))
  // The activity's own id names the thing to open, while its `ownerId` travels as `businessId`.
  await openThing('assessment', businessId, { businessId: ownerId, start, end })
}

async function clickTestTask(
  { accessInfo, businessId, fromBusinessId, extParams, recordInfo, submitMemberId }: TodoItem,
  tab: number,
): Promise<void> {
  if (accessInfo?.isViewPaper === 0) return toast(t('mrl.468278148706996224'))
  if (tab === ENDED) return toast(t('mrl.433030224914026496'))
  if (tab === TO_HANDLE) return openPage({ path: '/paasrend/1767136291917479937', query: { formId: extParams } })
  // Only the handled tab gets this far, so `status` is 1.
  await openPage({
    path: '/activity/talent-test-answer',
    query: { businessId, fromBusinessId, status: tab, recordId: recordInfo?.id, submitMemberId },
  })
}

/**
 * The ids change names on the way: the item's `businessId` goes out as `formId`, its `extParams`
 * as `id`.
 */
const toPrototal = ({ businessId: formId, extParams: id }: TodoItem, tab: number) =>
  openPage({
    path: `/paasrend/${tab === TO_HANDLE ? '1775399493869662209' : '1775458470958039041'}`,
    query: { titleName: '协议签订', formId, id, memberId: root.global.currentUser?.id },
  })

/**
 * An empty `fromBusinessId` falls back to `businessId` too, not just a missing one.
 */
const classOf = ({ fromBusinessId, businessId }: TodoItem) => fromBusinessId || businessId

const openers: Record<number, (item: TodoItem, tab: number) => unknown> = {
  [KIND.homework]: ({ businessId, submitMemberId }) =>
    openPage({ path: `/workDetails/null/${businessId}`, query: { memberId: submitMemberId } }),
  [KIND.exam]: toExamDtail,
  [KIND.task]: toApprovalDtail,
  [KIND.classSubmit]: (item) => openPage(`/profile/train/trainees/${classOf(item)}/report`),
  [KIND.classManage]: (item) => openPage(`/profile/train/class/${classOf(item)}`),
  [KIND.techSchedule]: toLessons,
  [KIND.workReview]: ({ businessId: id }) =>
    openPage({ name: 'match-worksDetail', params: { id }, query: { isJudges: 1 } }),
  [KIND.postLearn]: ({ businessId }) => openPage({ name: 'position-audit', params: { id: businessId } }),
  [KIND.satisfaction]: toBeforeResearch,
  [KIND.invigilator]: ({ businessId }) => openThing('exam', businessId, { toBasic: true }),
  [KIND.process]: ({ taskInstId, businessId }) =>
    openPage({ name: 'taskWorkflow', query: { taskInstId: taskInstId || businessId } }),
  [KIND.evaluation]: clickTestTask,
  [KIND.prototal]: toPrototal,
}

/** Opens what waits for the member, or tells why not. `tab`: where in the list it stands. */
export async function openTodo(item: TodoItem, tab: number): Promise<void> {
  try {
    // A kind without an opener does nothing. The `await` is needed for a rejected opener to reach
    // the catch.
    await openers[item.businessType]?.(item, tab)
  } catch (failure) {
    showFailure(failure)
  }
}
