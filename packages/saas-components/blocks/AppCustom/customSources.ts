/*
 * Tells for each `dataType` how an item's details are fetched and which default cover and label
 * its kind has. Kinds may share a part: 1 and 8 use the same request under different labels, as do
 * 9 and 10, while 2 and 7 look alike but ask different services. A number without an entry, such
 * as 5, gives undefined, so a lookup has to allow for that.
 */
import {
  findCourseInfoByIds,
  findExamsByIdsOld,
  findGenseeByIds,
  findHomeCompetitionsByIds,
  findNewLivesByIds,
  findResearchByIds,
  getActivitySourceByIds,
  getTrainingSourceByIds,
  type BusinessDetail,
} from '../../api/details.api'

interface CustomSource {
  fetch: (ids: string) => Promise<BusinessDetail[]>
  /** Kind of the default cover. */
  cover: string
  /** Label of the kind. */
  title: string
}

/** The kinds of item, by `dataType`. */
export const customSourceTable: Record<number, CustomSource> = {
  1: { fetch: getTrainingSourceByIds, cover: 'class', title: 'mrl.124847' },
  2: { fetch: findGenseeByIds, cover: 'gensee', title: 'mrl.113471' },
  3: { fetch: findExamsByIdsOld, cover: 'exam', title: 'mrl.113378' },
  4: { fetch: findResearchByIds, cover: 'research', title: 'mrl.113431' },
  6: { fetch: getActivitySourceByIds, cover: 'cover_external', title: 'mrl.124779' },
  7: { fetch: findNewLivesByIds, cover: 'gensee', title: 'mrl.113471' },
  8: { fetch: getTrainingSourceByIds, cover: 'class', title: 'mrl.118101' },
  9: { fetch: findCourseInfoByIds, cover: 'course', title: 'mrl.113561' },
  10: { fetch: findCourseInfoByIds, cover: 'subject', title: 'mrl.113625' },
  13: { fetch: findHomeCompetitionsByIds, cover: 'match', title: 'mrl.125011' },
}
