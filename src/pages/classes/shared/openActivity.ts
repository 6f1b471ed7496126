import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import {
  type ActivitySection,
  ActivitySectionTypes,
  businessTypes,
  type ClassActivity,
  type ClassInfo,
} from './class.types'

export type Openable = Pick<ClassActivity, 'businessType' | 'businessId' | 'startTime' | 'endTime'> & {
  businessName?: string
}
const { EXAME, EXAM_KH, ASSESSMENT, INVESTIGATE, LIVE, ASSIGNMENT, COURSE, FACETEACH, OTHER } = businessTypes
const SECOND_LIVE = 10
const MENTORING = 11
const homework = (id: string) => openPage(`/workDetails/null/${id}`)
const assess = ({ businessId, startTime, endTime }: Openable, { id, status }: ClassInfo) =>
  openThing('assessment', businessId, { businessId: id, start: startTime, end: endTime, status })

/** In the room, or at the workplace: there is nothing to open. */
export const opensNothing = ({ businessType }: Openable): boolean =>
  [FACETEACH, OTHER, MENTORING].some((kind) => kind === businessType)
export const isExam = ({ businessType }: Openable): boolean => [EXAME, EXAM_KH, 9].some((exam) => exam === businessType)

export async function openActivity(item: Openable, owner: ClassInfo): Promise<void> {
  const { businessType, businessId } = item
  try {
    if (isExam(item)) await openThing('exam', businessId)
    else if (businessType === ASSESSMENT) await assess(item, owner)
    else if (businessType === INVESTIGATE) await openThing('survey', businessId)
    else if (businessType === LIVE || businessType === SECOND_LIVE)
      await openThing('live', businessId, { newliveType: businessType })
    else if (businessType === ASSIGNMENT) await homework(businessId)
    else if (businessType === COURSE) await openThing('course', businessId)
  } catch (failure) {
    showFailure(failure)
  }
}

const KINDS: Record<number, number | undefined> = {
  [ActivitySectionTypes.EXAME]: EXAME,
  [ActivitySectionTypes.ASSIGNMENT]: ASSIGNMENT,
  [ActivitySectionTypes.ASSESSMENT]: ASSESSMENT,
}
/** Sections of an activity number their kinds by themselves. */
export const ofSection = ({
  name,
  ...section
}: Pick<ActivitySection, 'businessType' | 'businessId'> & Partial<ActivitySection>): Openable => ({
  ...section,
  businessName: name,
  businessType: KINDS[section.businessType] ?? OTHER,
})
