import { courseFindById } from '@/common/api/course.api'
import { findExamsByIdsOld, findResearchByIds } from '~/packages/saas-components/api/details.api'
import type { RelatedBusiness } from '../shared/live.types'

type Named = { id: string; name?: string }
/** By kind: exams, questionnaires, assessments, courses. */
const FINDERS: ((ids: string) => Promise<Named[] | null>)[] = [
  findExamsByIdsOld,
  findResearchByIds,
  findResearchByIds,
  (ids) => courseFindById({ ids }),
]

/** The live service knows only ids; what they are called, each kind's own service says. A row can do without. */
export async function namesOf(related: readonly RelatedBusiness[]): Promise<Map<string, string | undefined>> {
  const found = await Promise.all(
    FINDERS.map(async (find, kind) => {
      const ids = related.flatMap(({ genseeBusiness: { businessType, businessId } }) =>
        businessType === kind ? businessId : [],
      )
      if (!ids.length) return []
      const named = await find(ids.join()).catch((failure: unknown) => void console.warn('names', failure))
      // Nothing, for what was deleted.
      return named ?? []
    }),
  )
  return new Map(found.flat().map(({ id, name }) => [id, name]))
}
