import { reactive, watch } from 'vue'
import { formatFilePath, type FileData } from '@/bridge/preview/fileAddresses'
import { dispatch } from '@/common/dispatch'
import { usePage } from '../../core/page'
import type { ActivityRow } from './activityList.types'

/** Addresses of the rows' pictures, by what the rows hold of them; the rows stand before those are known. */
export function useRowPictures(rows: () => readonly ActivityRow[], code: string | undefined) {
  const page = usePage()
  const addresses = reactive<Record<string, string>>({})
  const valueOf = (row: ActivityRow) => (code ? String(row[code] ?? '') : '')

  async function look(ids: string[]): Promise<void> {
    // Asked for once, also while it is on its way.
    for (const id of ids) addresses[id] = ''
    const entries = await dispatch('getFilePreviewList', ids.join(','), page.pageId)
    for (const { source } of entries as { source: FileData }[]) {
      const known = [source.businessId, source.id].map(String)
      for (const id of ids) if (known.includes(id.split('_')[0]!)) addresses[id] = formatFilePath(source)
    }
  }
  watch(
    rows,
    (list) => {
      const ids = list.map(valueOf).filter((value) => value && !value.includes('/') && !(value in addresses))
      if (ids.length) void look([...new Set(ids)])
    },
    { immediate: true },
  )
  return (row: ActivityRow): string => {
    const value = valueOf(row)
    return value.includes('/') ? formatFilePath({ path: value }) : (addresses[value] ?? '')
  }
}
