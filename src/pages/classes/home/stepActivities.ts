/*
 * Fetches one page of a step's activities, then looks up the courses and live classes on it in two
 * requests that run side by side. What they find is matched back to the activities by
 * `businessId`. If either lookup fails, the page goes back as it came, without covers from the
 * other; a failure of the first request reaches the caller.
 */
import { courseFindById, findIdsGenseeInfo } from '@/common/api/course.api'
import type { ListPage } from '@/common/format/paging'
import { getStepChapterActivitys } from '../shared/class.api'
import { businessTypes, type ClassActivity } from '../shared/class.types'

/** The activities of a step; courses and live classes with their covers, which other services keep. */
export async function stepActivities(
  query: Parameters<typeof getStepChapterActivitys>[0],
): Promise<ListPage<ClassActivity>> {
  const answer = await getStepChapterActivitys(query)
  const coversOf = async (type: number, find: typeof courseFindById) => {
    const ids = answer.items.filter(({ businessType }) => businessType === type).map(({ businessId }) => businessId)
    // With no activity of this type on the page, no request is sent.
    return ids.length ? find({ ids: ids.join() }) : []
  }
  try {
    const found = (
      await Promise.all([
        coversOf(businessTypes.COURSE, courseFindById),
        coversOf(businessTypes.LIVE, findIdsGenseeInfo),
      ])
    ).flat()
    return {
      ...answer,
      items: answer.items.map((item) => {
        const record = found.find(({ id }) => id === item.businessId) as
          | { coverPath?: string; cover?: string }
          | undefined
        // A record with neither kind of cover sets null; an activity without a record stays
        // untouched.
        return record ? { ...item, coverPath: record.coverPath ?? record.cover ?? null } : item
      }),
    }
  } catch (failure) {
    console.warn('covers', failure)
    return answer
  }
}
