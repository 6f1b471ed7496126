import { reactive, watch } from 'vue'
import { formatFilePath } from '@/bridge/files/fileAddresses'
import { fillListImageUrls } from '@/bridge/files/lowCodeFiles.api'
import type { ActivityRow } from './activityList.types'

/** Addresses of the rows' pictures, by what the rows hold of them; the rows stand before those are known. */
export function useRowPictures(rows: () => readonly ActivityRow[], code: string | undefined) {
  const addresses = reactive<Record<string, string>>({})
  const valueOf = (row: ActivityRow) => (code ? String(row[code] ?? '') : '')

  /** Of all rows in one request. */
  async function look(ids: string[]): Promise<void> {
    const pictures = ids.map((id): { id: string; img: string; imgUrl?: string } => ({
      id,
      img: JSON.stringify({ id }),
    }))
    for (const id of ids) addresses[id] = ''
    try {
      await fillListImageUrls(pictures)
      for (const { id, imgUrl = '' } of pictures) addresses[id] = imgUrl
    } catch (failure) {
      // The next rows ask for them, too.
      for (const id of ids) delete addresses[id]
      console.warn('pictures of a list', failure)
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
