import { computed, ref, watch } from 'vue'
import type { BelongInfo, EventExtraData, PageComponent } from '@/contracts/lowCode'
import { firstTaps } from '../../core/events/firstTap'
import { useEvents } from '../../core/events/useEvents'
import { useHook } from '../../core/mrlPaaS'
import { usePage } from '../../core/page'
import { useHolder } from '../../core/place'
import { isRecord } from '../../core/values/paths'
import type { CardListSettings, CardListValue, CardRecord } from './cardList.types'
import type { useCardRecords } from './useCardRecords'

const idOf = ({ id }: Pick<CardRecord, 'id'>) => String(id)
const isOn = (value: unknown) => value === true || Number(value) === 1 || value === 'true'

/** What is ticked in a card list; the page reads it, with the records and their number, in the value of the list. */
export function useSelection(compData: PageComponent<CardListSettings>, records: ReturnType<typeof useCardRecords>) {
  const page = usePage()
  const { trigFunc } = useEvents()
  const { uid } = compData.compAttr
  const { pages, isOwn, isNested, hasCount, isTurned } = records
  const { list } = pages

  const holder = useHolder()
  const stored = (): CardListValue => {
    const value = isNested ? holder.read(uid) : page.saasData[uid]
    if (Array.isArray(value)) return { data: value as CardRecord[] }
    return isRecord(value) ? value : {}
  }
  /** A list in a card tells the card's record what is ticked: on the page all cards would share one value. */
  function tell(value: CardListValue): void {
    if (!isNested) page.updateSaasData({ uid, data: { ...stored(), ...value } })
    else if ('selectedRowKeys' in value) holder.write(uid, { ...stored(), ...value })
  }

  /** Actions of the page may put a number there, or a list. */
  const idsIn = (keys: unknown) =>
    String(keys ?? '')
      .split(',')
      .filter(Boolean)
  const keptIds = (): string[] => {
    const { selectedRowKeys, selectedRows = [] } = stored()
    return selectedRowKeys ? idsIn(selectedRowKeys) : selectedRows.map(idOf)
  }
  const selectedIds = ref(keptIds())
  const isChecking = ref(isOn(compData.compAttr.isOpenCheckMode))
  const isSelected = (record: CardRecord) => selectedIds.value.includes(idOf(record))
  const isAllSelected = computed(() => list.value.length > 0 && list.value.every(isSelected))

  function select(ids: string[]): void {
    const known = [...list.value, ...(stored().selectedRows ?? [])]
    selectedIds.value = [...new Set(ids)]
    const selectedRows = selectedIds.value.map((id) => known.find((record) => idOf(record) === id) ?? { id })
    tell({ selectedRowKeys: selectedIds.value.join(','), selectedRows, selectedDataLength: selectedRows.length })
  }

  /** They tick as well: by the ids, or by the records. */
  watch([() => stored().selectedRowKeys, () => stored().selectedRows], ([keys, rows], [keysBefore]) => {
    const ids = keys === keysBefore ? rows?.map(idOf) : keys !== undefined && idsIn(keys)
    if (ids && ids.join() !== selectedIds.value.join()) select(ids)
  })

  const raise = (eventType: string, extraData?: EventExtraData) => trigFunc(eventType, compData.actionModel, extraData)
  const isSeveral = compData.compAttr.checkType === 'multiple'
  /** Several at once: one event for all of them. */
  function selectTogether(ids: string[]): void {
    const before = selectedIds.value.length
    if (!before && !ids.length) return
    select(ids)
    if (isSeveral && ids.length !== before)
      void raise(ids.length > before ? 'cardMultiSelected' : 'cardMultiCancelSelected')
  }
  const toggleAll = (isAll: boolean) => selectTogether(isAll ? list.value.map(idOf) : [])

  const isFirst = firstTaps()
  let tapped: CardRecord | undefined
  /** Actions read the selection: it stands before they run. */
  async function tap(record: CardRecord, belongInfo: BelongInfo): Promise<void> {
    const id = idOf(record)
    if (!isChecking.value || !isFirst(isSeveral && id)) return
    if (!isSeveral) {
      const extraData = { partVariable: record, belongInfo }
      void raise('cardSingleBeforelSelect', extraData)
      select([id])
      tapped = record
      await raise('cardSingleSelected', extraData)
      // Its actions may have loaded the list anew.
      if (tapped === record) select([id])
      return
    }
    const isNow = !isSelected(record)
    select(isNow ? [...selectedIds.value, id] : selectedIds.value.filter((one) => one !== id))
    await raise(isNow ? 'cardMultiSelected' : 'cardMultiCancelSelected')
  }

  /** Also before the list was hidden for a while: it begins with its first page again. */
  let shown = stored().loadedDataLength === undefined ? [] : (stored().data ?? [])
  const tellLoaded = (data: CardRecord[]) => tell({ ...(isOwn && { data }), loadedDataLength: data.length })
  tellLoaded([])
  watch(list, (next) => {
    if (pages.isOld.value) return
    const isMore = next.length > shown.length && shown.length > 0 && next[0] === shown[0]
    const now = new Set(next.map(idOf))
    const gone = new Set(shown.map(idOf).filter((id) => !now.has(id)))
    shown = next
    tellLoaded(next)
    // Whoever counts begins anew with each further page.
    if (isMore && !isTurned.value && hasCount.value) selectTogether([])
    // Nobody sees any more that the others are ticked; what stays is known as it is now.
    else selectTogether(selectedIds.value.filter((id) => !gone.has(id)))
  })
  watch(pages.total, (total) => total !== undefined && tell({ totalDataLength: total }))
  watch(
    () => [records.filterConfig.value, records.groupAt.value, pages.current.value],
    () => selectTogether([]),
  )

  useHook('resetTable', uid, (mode, from) => {
    if (mode !== 'refreshAll') return void records.reload(from)
    selectTogether([])
    void pages.restart()
  })
  useHook('toggleList', uid, (mode) => toggleAll(mode === 'checkAll'))
  useHook('switchCompMode', uid, (mode) => void (isChecking.value = mode === 'switchToCheckMode'))

  return { isChecking, isSelected, isAllSelected, toggleAll, tap }
}
