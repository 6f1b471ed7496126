/*
 * Loads the activities of a tab, whose kinds come from different services. A single kind is asked
 * for directly and keeps its service's order; several become sources, each row tagged with its
 * kind, that `mergeSources` joins by the order `comparing` gives. The merged list is kept between
 * calls, so later pages must be asked of the same loader that page 1 was.
 */
import { reactive } from 'vue'
import { now } from '@/common/clock'
import { readTime } from '@/common/format/time'
import type { ListPage } from '@/common/format/paging'
import { quietly } from '@/common/quietly'
import type { BlockParams } from '@/contracts/engine'
import {
  getExam,
  getExternalActivity,
  getGenseeInteract,
  getGenseeLive,
  getQuestion,
  getSearchJoinStatus,
  getTrainClass,
  type ActivityListItem,
} from '../../api/activity.api'
import { hasStudyLives } from '../../base/liveService'
import type { ScopeSetting } from '../../base/scopes'
import { ASCENDING, type SortSetting } from '../../base/sorting'
import { mergeSources } from './mergeSources'

/** A tab: the kinds it shows, and the states that count for it. */
export interface ActivityLabel {
  id: string
  name?: string
  i18nKey?: string
  dataRangeOptions: string[]
  sourceState?: string[]
}
/**
 * What the block is set up with. All of it is optional, so readers need their own defaults.
 */
export interface ActivityBlockSettings extends BlockParams {
  /** "1" covers beside the text, "2" above it. */
  layoutStyle?: string
  labelData?: ActivityLabel[]
  sortRules?: SortSetting
  dataSelector?: ScopeSetting
  switchCatalog?: boolean
  checkedCatalog?: { id?: string }
  catalogLevel?: number
  switchShowDisabledTag?: boolean
  switchType?: boolean
  switchPartiNum?: boolean
  switchParticipationStatus?: boolean
  configPageSize?: number
}

/**
 * Goes to the services nearly as it stands; fields not named here are passed on too.
 */
export interface ActivityQuery {
  sortField?: string
  sortRole?: string
  openActivity?: number
  statisticsStatus?: string
  [field: string]: unknown
}

/** All kinds of a tab. */
export const ALL_KINDS = '0'
/**
 * Texts, as the tabs store them; `sourcesOf` sorts and compares them as such.
 */
const [EXAM, CLASS, OTHER_CLASS, LIVE, SURVEY, OUTSIDE] = ['1', '2', '3', '4', '5', '6'] as const
type Page = ListPage<ActivityListItem>

/** Which surveys the member has answered comes later, into the rows that stand. */
function withAnswers(page: Page): Page {
  // The answers are written through these proxies; written to the plain rows, they would change
  // nothing on the screen.
  const items = page.items.map((item) => reactive(item))
  if (items.length)
    quietly(
      'answered surveys',
      getSearchJoinStatus({ ids: items.map(({ id }) => id).join() }).then((records) => {
        // A record without a row here is written into an object that is thrown away.
        for (const { id, joinStatus } of records ?? [])
          Object.assign(items.find((item) => item.id === id) ?? {}, { joinStatus })
      }),
    )
  return { ...page, items }
}

interface Asked {
  page: number
  pageSize: number
  isGuest: boolean
  organizationId?: string
}

/**
 * Takes `isGuest` and `organizationId` out of what is sent. Only a guest's exams and surveys get
 * the organization back, through `own`.
 */
function askKind(kind: string, query: ActivityQuery, { isGuest, organizationId, ...page }: Asked): Promise<Page> {
  // The page comes after the query, so a `page` within the query can't override it.
  const params = { ...query, ...page, currentTime: now() }
  const own = isGuest ? { ...params, organizationId } : params
  switch (kind) {
    case EXAM:
      return getExam(own)
    case CLASS:
      return getTrainClass({ ...params, type: 1 })
    case OTHER_CLASS:
      return getTrainClass({ ...params, type: 2 })
    case LIVE:
      return hasStudyLives() ? getGenseeInteract(params) : getGenseeLive(params)
    case SURVEY:
      // Guests have no answers of their own to ask for.
      return isGuest ? getQuestion(own) : getQuestion(own).then(withAnswers)
    // Outside activities, and any kind that isn't known above.
    default:
      return getExternalActivity(params)
  }
}

/** Outside activities alone understand less. */
const onlyOutside = ({ sortField, sortRole, openActivity, statisticsStatus }: ActivityQuery): ActivityQuery => ({
  sortField,
  sortRole,
  openActivity,
  searchType: statisticsStatus,
})

/**
 * How to read each sort field as a number. Missing times and counts are 0, so they come first when
 * ascending and last when descending.
 */
const FIELDS: Record<string, (item: ActivityListItem) => number> = {
  1: ({ startTime }) => readTime(startTime)?.getTime() ?? 0,
  2: ({ endTime }) => readTime(endTime)?.getTime() ?? 0,
  3: ({ joinNumber }) => joinNumber ?? 0,
}
export function comparing({
  sortField = '',
  sortRole,
}: Pick<ActivityQuery, 'sortField' | 'sortRole'>): (one: ActivityListItem, other: ActivityListItem) => number {
  // An unknown field makes all rows equal, and a stable sort then leaves them as they came.
  const read = FIELDS[sortField] ?? (() => 0)
  // Whatever isn't "asc" counts as descending, a missing direction too.
  return sortRole === ASCENDING ? (one, other) => read(one) - read(other) : (one, other) => read(other) - read(one)
}

type Context = Pick<Asked, 'isGuest' | 'organizationId'>

/** Both types of class come with one request. */
function sourcesOf(
  kinds: readonly string[],
  query: ActivityQuery,
  pageSize: number,
  context: Context,
): ((page: number) => Promise<Page>)[] {
  const areAllClasses = kinds.includes(CLASS) && kinds.includes(OTHER_CLASS)
  // Marks the rows themselves instead of copies: a survey's row must stay the reactive one that
  // `withAnswers` fills in later.
  const tagged = (rows: Promise<Page>, kindOf: (item: ActivityListItem) => string) =>
    rows.then((page) => ({
      ...page,
      items: (page.items ?? []).map((item) => Object.assign(item, { businessType: kindOf(item) })),
    }))
  // Sorts a copy, as the caller's list must not change. Kinds 6, 3, 2 become 2, 3, 6: 2 yields the
  // shared class source, 3 nothing, 6 its own, so two sources in all.
  return [...kinds].sort().flatMap((kind) => {
    if (!areAllClasses || ![CLASS, OTHER_CLASS].includes(kind as '2'))
      return (page: number) => tagged(askKind(kind, query, { ...context, page, pageSize }), () => kind)
    if (kind === OTHER_CLASS) return []
    return (page: number) =>
      tagged(getTrainClass({ ...query, page, pageSize, currentTime: now(), type: '' }), ({ classTypeFlag }) =>
        classTypeFlag === 1 ? CLASS : OTHER_CLASS,
      )
  })
}

/** Loads a tab's list page by page. Page 1 begins a new list, whatever is still on its way for the old one. */
export function activityList(
  context: () => Context,
): (kinds: readonly string[], query: ActivityQuery, page: { page: number; pageSize: number }) => Promise<Page> {
  // Belongs to one loader; two blocks that each call `activityList` don't disturb each other.
  let merged: ((page: number) => Promise<Page>) | undefined
  return (kinds, query, { page, pageSize }) => {
    // These rows get no `businessType`; the caller knows the kind already.
    if (kinds.length === 1)
      return askKind(kinds[0]!, kinds[0] === OUTSIDE ? onlyOutside(query) : query, { ...context(), page, pageSize })
    // Query and context are fixed here for all pages of the merged list. A changed filter takes
    // effect only once page 1 is asked for again.
    if (page === 1 || !merged)
      merged = mergeSources(sourcesOf(kinds, query, pageSize, context()), pageSize, comparing(query))
    return merged(page)
  }
}
