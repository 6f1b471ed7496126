/*
 * Opens the page or action that fits a task's numeric kind. `openTask` looks the kind up in
 * `openers` and waits for the result; low-code pages, assessments and plans need an answer from
 * elsewhere first, which they get through `askHere`. What fails on the way reaches `showFailure`
 * instead of the caller.
 */
import { getEvaluteIds, getUsingTrainOjt2 } from '@/common/api/teaching.api'
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import { getOJTIds, type TaskStudyItem } from '../shared/tasks.api'

type Opener = (task: TaskStudyItem) => unknown

const OJT_PLAN = '1570296840219344897'
/** The newer set of the company's low-code pages has one for each of these. */
const NEWER = 2
/**
 * The page's id differs by company, so the key is exchanged for it before the path can be built.
 */
async function openLowCode(key: string, query: Record<string, string>): Promise<void> {
  const page = await askHere(() => dispatch('getPaasPageId', key, NEWER))
  await openPage({ path: `/paasrend/${page}`, query })
}

const exam: Opener = ({ businessId }) => openThing('exam', businessId)
const trainingClass: Opener = ({ businessId }) => openPage(`/classdetails/${businessId}`)
/**
 * Kinds 6 and 12 share this opener; passing the kind on keeps them apart.
 */
const live: Opener = ({ businessId, businessType }) => openThing('live', businessId, { newliveType: businessType })
const push: Opener = ({ businessId }) =>
  openPage({ name: 'directorLearningPackageDetail', query: { id: businessId, type: 2 } })

const NOT_STARTED = 2
const ENDED = 4
/**
 * The status is checked before the request, so a task that can't be opened costs none. An empty
 * answer leaves `record` undefined and ends in a message.
 */
async function assessment({ businessId, status }: TaskStudyItem): Promise<void> {
  if (status === NOT_STARTED || status === ENDED)
    return toast(t(status === ENDED ? 'mrl.239622746160631808' : 'mrl.239622991695187968'))
  const [record] = await askHere(() => getEvaluteIds({ ids: businessId }))
  const activity = record?.classActivity
  if (!activity) return toast(t('mrl.tasks.gone'))
  // The activity is what gets opened, and its owner travels as `businessId`; the task's own id
  // served only to find them.
  await openThing('assessment', activity.businessId, {
    businessId: activity.ownerId,
    start: activity.startTime,
    end: activity.endTime,
  })
}

async function ojt({ businessId, name, ojtInfo }: TaskStudyItem): Promise<void> {
  // Without the newer plans, the detail page is opened with the task's own id and name, and no
  // plan is looked up.
  if (!(await askHere(getUsingTrainOjt2))) return openLowCode('ojtDetail', { formId: businessId, name })
  // Only the list of tasks brings the plan along.
  const plan = ojtInfo ?? (await askHere(() => getOJTIds({ ids: businessId })))?.[0]
  // Covers a missing answer as well as an empty list.
  if (!plan) return toast(t('mrl.tasks.gone'))
  const { ojtId: planId, ojtType, ojtName } = plan
  await openPage({ path: `/paasrend/${OJT_PLAN}`, query: { planId, ojtType, ojtName, fromOjtList: 0 } })
}

/**
 * A kind without an entry, such as 11, is skipped by the optional call in `openTask`: nothing
 * opens and no message appears.
 */
const openers: Partial<Record<number, Opener>> = {
  1: ({ businessId }) => openThing('course', businessId),
  2: ({ businessId }) => openThing('subject', businessId),
  3: exam,
  4: ({ businessId }) => openThing('survey', businessId),
  5: trainingClass,
  6: live,
  7: exam,
  8: push,
  9: assessment,
  12: live,
  13: push,
  14: () => toast(t('mrl.254492024860971008')),
  15: ojt,
  16: ({ businessId }) => openPage(`/branch-post-learning-detail/${businessId}`),
  17: ({ businessId }) => openLowCode('hourCreditDetail', { formId: businessId }),
  18: trainingClass,
  19: () => openPage({ name: 'talent-duty-study', query: { routeTitle: t('mrl.440777394794663936') } }),
  // The name is part of the path here, so it must be encoded: 'A & B' becomes 'A%20%26%20B'. A
  // slash in it would otherwise split the path.
  20: ({ businessId, name }) =>
    openPage(`/profile/talent/group-study-detail/${businessId}/${encodeURIComponent(name)}`),
}

/** Opens what a task names, or tells the member why not. */
export async function openTask(task: TaskStudyItem): Promise<void> {
  try {
    // The `await` keeps a rejected promise inside the `try`; returning it unawaited would bypass
    // the `catch`.
    await openers[task.businessType]?.(task)
  } catch (failure) {
    showFailure(failure)
  }
}
