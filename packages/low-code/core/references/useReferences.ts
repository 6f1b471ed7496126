import { computed, onScopeDispose, shallowRef, watch, type ComputedRef } from 'vue'
import { t } from '@/common/i18n/i18n'
import { usePage } from '../page'
import { isRecord } from '../values/paths'
import { findReferences, type Target } from './lookups'
import type { Reference, SelectorValue } from './memberRecords'

/** The references in a value, each with its id; what else is known of them stands beside it. */
export function referencesOf(value: unknown): Reference[] {
  if (!isRecord(value))
    return value
      ? String(value)
          .split(',')
          .map((id) => ({ id }))
      : []
  const { detail, ids } = value as { detail?: Reference | Reference[]; ids?: unknown }
  const details = (Array.isArray(detail) ? detail : [detail]).filter(isRecord) as Reference[]
  if (ids === undefined) return details.filter(({ id }) => id)
  const listed = Array.isArray(ids) ? ids : String(ids ?? '').split(',')
  return listed.filter(Boolean).map((id) => details.find((one) => String(one.id) === String(id)) ?? { id: String(id) })
}

/** How records go into a value: one, or several with their ids. */
export const toSelectorValue = (records: Reference[], isSeveral: boolean): SelectorValue =>
  isSeveral ? { detail: records, ids: records.map(({ id }) => id).join(',') } : { detail: records[0] ?? {} }

const isBare = (record: Reference, nameField: string) => {
  const name = record[nameField]
  return name === undefined || name === null || name === ''
}

/** On a train the line comes back; a service that refuses is left alone after that. */
const AGAIN_AFTER = [2000, 8000, 30_000]

/**
 * Finds what the references of a part are called, those of all its rows together. What is found is only shown: the values
 * stay as they are stored, also those that nobody finds any more.
 */
export function useNames(wanted: () => { target: Target; nameField: string; records: Reference[] }[]): {
  textOf: (record: Reference, nameField: string) => string
  records: ComputedRef<Record<string, Reference>>
} {
  const page = usePage()
  const found = shallowRef<Record<string, Reference>>({})
  const asked = new Set<string>()
  const missing = shallowRef<Record<string, boolean>>({})
  let isOver = false
  onScopeDispose(() => (isOver = true))

  async function look(one: ReturnType<typeof wanted>[number], attempt = 0): Promise<void> {
    if (isOver) return
    const { target, nameField, records } = one
    const ids = records
      .filter((record) => isBare(record, nameField))
      .map(({ id }) => String(id))
      .filter((id) => !asked.has(id))
    ids.forEach((id) => asked.add(id))
    if (!ids.length) return
    try {
      const known = await findReferences(target, ids, page)
      if (isOver) return
      found.value = { ...found.value, ...known }
      missing.value = { ...missing.value, ...Object.fromEntries(ids.map((id) => [id, !known[id]])) }
    } catch (failure) {
      // One column that fails holds no other up.
      ids.forEach((id) => asked.delete(id))
      console.warn('names of references', failure)
      if (AGAIN_AFTER[attempt]) setTimeout(() => void look(one, attempt + 1), AGAIN_AFTER[attempt])
    }
  }
  watch(wanted, (list) => list.forEach((one) => void look(one)), { immediate: true })

  function textOf(record: Reference, nameField: string): string {
    const known = isBare(record, nameField) ? found.value[String(record.id)] : record
    const name = known?.[nameField] ?? known?.name ?? known?.fullName
    if (name !== undefined && name !== null) return String(name)
    return missing.value[String(record.id)] ? t('mrl.lowCode.notFound') : '…'
  }
  return { textOf, records: computed(() => found.value) }
}

/** What a field shows of the records that it points at, and what its picker opens with. They stay stored as they were. */
export function useChosen(wanted: () => { target: Target; nameField: string; records: Reference[] }) {
  const { textOf, records: known } = useNames(() => [wanted()])
  const text = computed(() => {
    const { records, nameField } = wanted()
    return records.map((record) => textOf(record, nameField)).join(t('mrl.comma'))
  })
  const picked = computed(() => wanted().records.map((record) => ({ ...known.value[String(record.id)], ...record })))
  return { text, picked }
}
