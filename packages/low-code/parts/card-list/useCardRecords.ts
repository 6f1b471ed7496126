import { computed, ref, toRaw, watch } from 'vue'
import { randomId } from '@/common/randomId'
import type { PageComponent } from '@/contracts/lowCode'
import { allComponents, childrenOf } from '../../core/components'
import { bindingsOf } from '../../core/events/bindings'
import { numberIn } from '../../core/field/numbers'
import { defaultValueOf, sendsItself } from '../../core/field/useField'
import {
  askedOf,
  criteriaOf,
  EVERYTHING,
  fixedValues,
  isOfPage,
  pageCriteria,
  type FilterCriterion,
  type SortInfo,
} from '../../core/lists/query'
import { useRecordPages, type LoadRecords } from '../../core/lists/recordPages'
import { useListSource, type ListRow } from '../../core/lists/useListSource'
import { editTypeOf } from '../../core/operators'
import { useHolder, usePlace } from '../../core/place'
import { copy } from '../../core/values/copy'
import { isEmptyValue, isRecord } from '../../core/values/paths'
import type { CardListSettings, CardRecord } from './cardList.types'

/** The page's own row: what is changed in its card goes out with the others. One without an id gets one that stays here. */
function ownCard(row: Record<string, unknown>): CardRecord {
  if (isEmptyValue(row.id))
    Object.defineProperty(toRaw(row), 'id', {
      value: randomId(),
      enumerable: false,
      configurable: true,
      writable: true,
    })
  return row as CardRecord
}

/** Without what stands in the cards of a list inside it. */
const ofCard = (parts: PageComponent[] = []): PageComponent[] =>
  parts.flatMap((part) => [part, ...(part.compName === 'card-list' ? [] : ofCard(childrenOf(part)))])

const listIn = (value: unknown) => (isRecord(value) ? value.data : value)
const rowsIn = (list: unknown) => (Array.isArray(list) ? (list as unknown[]).filter(isRecord) : [])

interface Start {
  uid: string
  value?: unknown
  /** Of the cards in a list inside it. */
  inner?: Start[]
}
/** What the fields of a card begin with. */
const startsOf = (template?: PageComponent[]): Start[] =>
  ofCard(template).flatMap(({ type, compName, compAttr }) => {
    const { uid, childList } = compAttr
    if (compName === 'card-list') return { uid, inner: startsOf(childList?.[0]) }
    // Mere texts belong to the card, not to its record.
    const value = type === 'form' && editTypeOf(compAttr, {}) !== 'showText' ? defaultValueOf(compAttr) : undefined
    return isEmptyValue(value) ? [] : { uid, value: compName === 'number' ? numberIn(String(value)) : value }
  })
/** It is sent with the card, whether anybody has looked at that one or not. A field that the record has, but empty, stays so. */
function begin<Card extends object>(card: Card, starts: Start[]): Card {
  const own = toRaw(card) as Record<string, unknown>
  for (const { uid, value, inner } of starts)
    if (inner) rowsIn(listIn(own[uid])).forEach((row) => begin(row, inner))
    else if (!(uid in own)) own[uid] = value
  return card
}

/** The records of a card list: from its service, or handed in by the page or the card around it. */
export function useCardRecords(compData: PageComponent<CardListSettings>) {
  const attr = computed(() => compData.compAttr as CardListSettings)
  const { uid } = compData.compAttr
  const holder = useHolder()
  const place = usePlace()
  const source = useListSource(() => attr.value)
  const isOwn = Boolean(attr.value.openInterfaceBind || attr.value.dataObjectConfig?.mainCode)

  const isPaged = computed(() => Number(attr.value.paginationType) !== 3)
  const isTurned = computed(() => isPaged.value && Number(attr.value.pageStyle) !== 2)
  const pageSize = computed(() => (isPaged.value ? Number(attr.value.pageSize) || 10 : EVERYTHING))
  const hasCount = computed(() => isPaged.value && attr.value.getTotalCount !== false)

  const groups = computed(() => (attr.value.setGroup ? (attr.value.groupList ?? []) : []))
  const groupAt = ref(0)
  const filterConfig = ref<Record<string, unknown>>({})
  const sortInfo = ref<SortInfo>({ key: '', value: '' })

  const conditions = (): FilterCriterion[] => {
    const {
      useCustomFilter,
      customFileterConfig,
      useLinkTable,
      linkTableConfig = [],
    } = attr.value.dataObjectConfig ?? {}
    const linked = linkTableConfig
      .flatMap(({ customCriterion = [] }) => customCriterion)
      .filter(({ leftType, leftFieldId }) => Number(leftType) === 3 && isOfPage(leftFieldId))
      .map(({ leftFieldId, operator, leftFieldCode }) => ({
        rightFieldPath: leftFieldId,
        operator,
        code: leftFieldCode,
      }))
    return [...(useCustomFilter ? pageCriteria(criteriaOf(customFileterConfig)) : []), ...(useLinkTable ? linked : [])]
  }
  const groupValues = () => {
    const criteria = criteriaOf(groups.value[groupAt.value]?.customFileterConfig)
    return fixedValues(criteria.filter(({ rightValue }) => rightValue !== undefined))
  }
  const asked = () =>
    askedOf({
      filter: filterConfig.value,
      sort: sortInfo.value,
      isDataObject: source.isObject(),
      conditions: conditions(),
      context: source.context(),
      own: groupValues(),
    })

  const parts = allComponents(attr.value.childList?.[0])
  const starts = startsOf(attr.value.childList?.[0])
  /** What such a field has sent is stored, or refused: its record says which. One that reads the answer may only have asked. */
  const storesItself = (part: PageComponent) =>
    sendsItself(part) && !/"outputParams":\[\{/.test(JSON.stringify(bindingsOf(part.actionModel)))
  /** Cards whose entries nobody has sent yet, with what was worked out from them, by the ids of their records. */
  let unsent = new Map<CardRecord['id'], CardRecord>()
  /** The cards as they came: what differs in them has been entered since, also in lists inside them. */
  const firstOf = new WeakMap<CardRecord, CardRecord>()
  /** By the uids of the components that show its fields; its other fields go along. */
  function toCard(row: ListRow): CardRecord {
    const card: CardRecord = { ...row, id: String(row.id ?? randomId()) }
    if (source.isObject())
      for (const { code, rightValue } of attr.value.fieldList ?? []) if (rightValue) card[rightValue] = row[code]
    firstOf.set(begin(card, starts), copy(card))
    const old = unsent.get(card.id)
    const first = old && firstOf.get(toRaw(old))
    if (first)
      for (const part of parts) {
        const { uid } = part.compAttr
        if (!storesItself(part) && JSON.stringify(old[uid]) !== JSON.stringify(first[uid])) card[uid] = old[uid]
      }
    return card
  }
  /** Records may have come or gone since they were counted. */
  let isCountOld = false
  const loadOwn: LoadRecords<CardRecord> = async ({ page, pageSize: size }) => {
    const query = { partVariable: asked(), pagination: { current: page, pageSize: size } }
    const isCounted = hasCount.value && (page === 1 || isCountOld)
    isCountOld = false
    const [loaded, counted] = await Promise.all([source.load(query), isCounted ? source.count(query) : undefined])
    return { rows: loaded.rows.map(toCard), total: counted ?? loaded.total }
  }

  /** Records that stand in the card around this list, or that actions of the page have put here. */
  const handedIn = computed(() => (isOwn ? undefined : listIn(holder.read(uid))))
  const given = computed((): CardRecord[] => rowsIn(handedIn.value).map((row) => begin(ownCard(row), starts)))
  const loadGiven: LoadRecords<CardRecord> = ({ page, pageSize: size }) =>
    Promise.resolve({ rows: given.value.slice((page - 1) * size, page * size), total: given.value.length })

  const pages = useRecordPages<CardRecord>({
    load: () => (isOwn ? loadOwn : loadGiven),
    pageSize: () => pageSize.value,
    mode: () => (isTurned.value ? 'turn' : isPaged.value ? 'more' : 'all'),
    // Conditions are read when the list asks: a page whose values change says itself when the list is to follow.
    about: () => [filterConfig.value, sortInfo.value, groupAt.value],
  })
  void pages.ask()
  // Only other records count: what is ticked stands beside them in the same value.
  watch(handedIn, () => void pages.reload())

  return {
    pages,
    /** The same records once more, in place. `from`: the record whose card has sent something; the others keep what was entered there. */
    reload(from?: unknown) {
      isCountOld = true
      const others = isRecord(from) ? pages.list.value.filter(({ id }) => id !== from.id) : []
      const own = (unsent = new Map(others.map((record) => [record.id, record])))
      return pages.reload().finally(() => own.clear())
    },
    isOwn,
    isPaged,
    isTurned,
    hasCount,
    groups,
    groupAt,
    filterConfig,
    sortInfo,
    isNested: Boolean(place.isCardList),
  }
}
