/*
 * Holds what a member has chosen in an activity list and turns it into the query for one page of
 * records. Visible criteria yield the fields, and the fields decide which filter values may stay.
 * The filter, sort and tab are refs that the caller changes; queryOf reads them at the moment it
 * is called, so it has to be called again after a change.
 */
import { computed, reactive, ref, watch } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { checkShowRules } from '../../core/conditions'
import { askedOf, criteriaOf, pageCriteria, tabValues, type SortInfo } from '../../core/lists/query'
import { useListSource, type ListQuery } from '../../core/lists/useListSource'
import { contextOf, usePage } from '../../core/page'
import { askRecords } from '../../core/lists/listRequest'
import { isRecord, type Pagination } from '../../core/values/paths'
import type { ActivityListSettings, SearchCriterion } from './activityList.types'
import { codesOf, getDefaultSearch, searchFields, type OptionCounts } from './searchFields'

/** What a list of activities is asked about: search, sort, tab, and conditions on the page's values. */
export function useActivityQuery(compData: PageComponent<ActivityListSettings>) {
  const page = usePage()
  const attr = compData.compAttr
  const source = useListSource(() => attr)
  const isObject = source.isObject()

  // A criterion marked as dynamic but without any rules is shown.
  const isShown = ({ dynamicShow, dynamicShowRules }: SearchCriterion) =>
    !dynamicShow || !dynamicShowRules?.items?.length || checkShowRules({ ...contextOf(page), rules: dynamicShowRules })
  const criteria = computed(() => (attr.searchCriteria ?? []).filter(isShown))

  const counts = reactive<Record<string, OptionCounts>>({})
  // Goes through all configured criteria, hidden ones included, once at setup. A criterion that
  // appears later therefore has its numbers already, but they don't follow later changes of the
  // page.
  for (const { id, isCount, interfaceInfo, paramsConfig, countQuery = '' } of attr.searchCriteria ?? [])
    if (isCount && interfaceInfo)
      // The options stand without their numbers, too.
      void askRecords(interfaceInfo, { ...contextOf(page), paramsConfig }, page)
        .then((reply) => isRecord(reply[countQuery]) && (counts[id] = reply[countQuery]))
        .catch((failure: unknown) => console.warn('counts of a filter', failure))
  const fields = computed(() =>
    criteria.value.flatMap((criterion) => searchFields(criterion, isObject, counts[criterion.id])),
  )

  const filterConfig = ref(getDefaultSearch(criteria.value, isObject))
  // A filter that goes takes its value along, one that comes brings its own.
  watch(
    () => criteria.value.map(({ id }) => id).join(),
    (_ids, before) => {
      const known = before.split(',')
      const fresh = criteria.value.filter(({ id }) => !known.includes(id))
      // Includes the codes that options set, not just the fields' keys. Otherwise the conditions
      // of a chosen option would be thrown out whenever some other filter comes or goes.
      const codes = fields.value.flatMap(codesOf)
      // Present values are spread last, so the default of a new filter never replaces something
      // already entered under the same code.
      const values = { ...getDefaultSearch(fresh, isObject), ...filterConfig.value }
      filterConfig.value = Object.fromEntries(Object.entries(values).filter(([code]) => codes.includes(code)))
    },
  )

  const sortInfo = ref<SortInfo>({ key: '', value: '' })
  // Without tabs the list stays empty, and queryOf then finds no tab and adds no conditions of
  // one.
  const tabs = Number(attr.isDataClustering) === 1 ? (attr.dataClustering ?? []) : []
  const tabAt = ref(0)

  const conditions = pageCriteria(criteriaOf(attr.dataObjectConfig?.customFileterConfig))
  function queryOf(pagination: Pagination, at = tabAt.value, more: Record<string, unknown> = {}): ListQuery {
    const tab = tabs[at]
    const context = source.context()
    // A tab's conditions come from two settings, joined here. In the query, values passed as
    // "more" win over the tab's for the same code.
    const own = [...criteriaOf(tab?.customFileterConfig), ...(tab?.searchCriteria ?? [])]
    return {
      pagination,
      paramsConfig: tab?.paramsConfig,
      partVariable: askedOf({
        filter: filterConfig.value,
        sort: sortInfo.value,
        isDataObject: isObject,
        conditions,
        context,
        own: { ...tabValues(own, context), ...more },
      }),
    }
  }
  // 0 and false count as a search; empty text, null and undefined don't.
  const isSearching = computed(() => Object.values(filterConfig.value).some((value) => value !== '' && value != null))
  // Goes back to the defaults rather than to nothing, so isSearching may still be true afterwards.
  const clearSearch = () => (filterConfig.value = getDefaultSearch(criteria.value, isObject))
  return { source, fields, filterConfig, isSearching, clearSearch, sortInfo, tabs, tabAt, queryOf }
}
export type ActivityQuery = ReturnType<typeof useActivityQuery>
