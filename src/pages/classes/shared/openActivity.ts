/*
 * Leads from an activity of a class, or from a section of one, to the page where it is done.
 * ofSection first translates a section's kind into that of an activity; openActivity then chooses
 * by kind and adds what the target needs from the class. Failures on the way end in a message, so
 * callers needn't catch them.
 */
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import { askHere } from '@/common/navigation/stillHere'
import {
  type ActivitySection,
  ActivitySectionTypes,
  businessTypes,
  type ClassActivity,
  type ClassInfo,
} from './class.types'
import { memberId } from './member'
import { hasBought } from './openClass'

export type Openable = Pick<ClassActivity, 'businessType' | 'businessId' | 'startTime' | 'endTime'> & {
  businessName?: string
}
/**
 * FACETEACH and OTHER have no branch in openActivity, which then ends without opening anything.
 */
const { EXAME, EXAM_KH, ASSESSMENT, INVESTIGATE, LIVE, ASSIGNMENT, COURSE, FACETEACH, OTHER } = businessTypes
const SECOND_LIVE = 10
const MENTORING = 11
const homework = async (id: string) =>
  openPage({ path: `/workDetails/null/${id}`, query: { memberId: await memberId() } })
async function study(courseId: string, classId: string): Promise<void> {
  // A lost answer rejects here and leaves the course closed; taking it for "not bought" would open
  // the course without its classId.
  const isBought = await askHere(() => hasBought(classId))
  await openThing('course', courseId, isBought ? { classId } : {})
}
/**
 * The class's id travels as businessId beside the activity's own id; the times are the activity's,
 * the status is the class's.
 */
const assess = ({ businessId, startTime, endTime }: Openable, { id, status }: ClassInfo) =>
  openThing('assessment', businessId, { businessId: id, start: startTime, end: endTime, status })

/** In the room, or at the workplace: there is nothing to open. */
export const opensNothing = ({ businessType }: Openable): boolean =>
  [FACETEACH, OTHER, MENTORING].some((kind) => kind === businessType)
export const isExam = ({ businessType }: Openable): boolean => [EXAME, EXAM_KH, 9].some((exam) => exam === businessType)

export async function openActivity(item: Openable, owner: ClassInfo): Promise<void> {
  const { businessType, businessId } = item
  // Each branch is awaited inside the try: a promise that isn't awaited would reject past the
  // catch.
  try {
    if (isExam(item)) await openThing('exam', businessId)
    // An answer counts for the class that asks.
    else if (businessType === ASSESSMENT || businessType === INVESTIGATE) await assess(item, owner)
    // The first service knows what stands on the other one.
    else if (businessType === LIVE || businessType === SECOND_LIVE) await openThing('live', businessId)
    else if (businessType === ASSIGNMENT) await homework(businessId)
    else if (businessType === COURSE) await study(businessId, owner.id)
  } catch (failure) {
    showFailure(failure)
  }
}

/**
 * The two numberings overlap: 2 is homework for a section but an assessment for an activity, so
 * section kind 2 becomes 5 and 3 becomes 2. Unlisted kinds turn into OTHER, which opens nothing.
 */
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
