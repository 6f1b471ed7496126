import { computed, ref, watch } from 'vue'
import type { PageComponent } from '@/contracts/lowCode'
import { firstTaps } from '../../core/events/firstTap'
import { useEvents } from '../../core/events/useEvents'
import { useHook } from '../../core/mrlPaaS'
import { usePage } from '../../core/page'
import { isRecord } from '../../core/values/paths'
import type { CardListSettings, CardListValue, CardRecord } from './cardList.types'
import type { useCardRecords } from './useCardRecords'

const isOn = (value: unknown) => value === true || Number(value) === 1 || value === 'true'

/** What is ticked in a card list; the page reads it, with the records and their number, in the value of the list. */
export function useSelection(compData: PageComponent<CardListSettings>, records: ReturnType<typeof useCardRecords>) {
  const page = usePage()
  const { trigFunc } = useEvents()
  const { uid } = compData.compAttr
  const { pages, isOwn, isNested, hasCount, isTurned } = records
  const { list } = pages

  const stored = (): CardListValue => {
    const value = page.saasData[uid]
    return isRecord(value) ? value : {}
  }
  /** A list in a card has no value of its own on the page: all cards would share it. */
  const tell = (value: CardListValue) =>
    void (isNested || page.updateSaasData({ uid, data: { ...stored(), ...value } }))

  const keptIds = (): string[] => {
    const { selectedRowKeys = '', selectedRows = [] } = stored()
    return selectedRowKeys ? selectedRowKeys.split(',').filter(Boolean) : selectedRows.map(({ id }) => String(id))
  }
  const selectedIds = ref<string[]>(isNested ? [] : keptIds())
  const isChecking = ref(isOn(compData.compAttr.isOpenCheckMode))
  const isSelected = ({ id }: CardRecord) => selectedIds.value.includes(id)
  const isAllSelected = computed(() => list.value.length > 0 && list.value.every(isSelected))

  function select(ids: string[]): void {
    const known = [...list.value, ...(stored().selectedRows ?? [])]
    selectedIds.value = [...new Set(ids)]
    const selectedRows = selectedIds.value.map((id) => known.find((record) => record.id === id) ?? { id })
    tell({ selectedRowKeys: selectedIds.value.join(','), selectedRows, selectedDataLength: selectedRows.length })
  }
  const toggleAll = (isAll: boolean) => select(isAll ? list.value.map(({ id }) => id) : [])

  const raise = (eventType: string, record?: CardRecord) =>
    trigFunc(eventType, compData.actionModel, record && { partVariable: record })
  const isFirst = firstTaps()
  let tapped: CardRecord | undefined
  /** Actions read the selection: it stands before they run. */
  async function tap(record: CardRecord): Promise<void> {
    const isSeveral = compData.compAttr.checkType === 'multiple'
    if (!isChecking.value || !isFirst(isSeveral && record.id)) return
    if (!isSeveral) {
      void raise('cardSingleBeforelSelect', record)
      select([record.id])
      tapped = record
      await raise('cardSingleSelected', record)
      // Its actions may have loaded the list anew.
      if (tapped === record) select([record.id])
      return
    }
    const isNow = !isSelected(record)
    select(isNow ? [...selectedIds.value, record.id] : selectedIds.value.filter((id) => id !== record.id))
    await raise(isNow ? 'cardMultiSelected' : 'cardMultiCancelSelected')
  }

  let shown: CardRecord[] = []
  watch(
    list,
    (next) => {
      if (pages.isOld.value) return
      const isMore = next.length > shown.length && shown.length > 0 && next[0] === shown[0]
      shown = next
      tell({ ...(isOwn && { data: next }), loadedDataLength: next.length })
      // Whoever counts begins anew with each further page.
      if (isMore && !isTurned.value && hasCount.value && selectedIds.value.length) select([])
    },
    { immediate: true },
  )
  watch(pages.total, (total) => total !== undefined && tell({ totalDataLength: total }))
  watch(
    () => [records.filterConfig.value, records.groupAt.value, pages.current.value],
    () => selectedIds.value.length && select([]),
  )

  useHook('resetTable', uid, (mode) => {
    if (mode !== 'refreshAll') return void records.reload()
    select([])
    void pages.restart()
  })
  useHook('toggleList', uid, (mode) => toggleAll(mode === 'checkAll'))
  useHook('switchCompMode', uid, (mode) => void (isChecking.value = mode === 'switchToCheckMode'))

  return { isChecking, isSelected, isAllSelected, toggleAll, tap }
}
