import { reactive, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import type { CustomContentItem } from './customContent.types'

/** Kinds of item that a tutor can belong to, as the assistant numbers them. */
const KINDS: Partial<Record<number, 2 | 3 | 4>> = { 9: 2, 1: 3, 3: 4 }

/** Tells which of the shown items have a tutor. Each is asked about once. */
export function useAiMarks(items: () => readonly CustomContentItem[]): (item: CustomContentItem) => boolean {
  const marks = reactive(new Map<string, boolean>())
  const keyOf = ({ dataType, dataId }: CustomContentItem) => `${dataType} ${dataId}`

  watch(
    items,
    (shown) => {
      for (const item of shown) {
        if (!KINDS[item.dataType] || marks.has(keyOf(item))) continue
        marks.set(keyOf(item), false)
        quietly(
          'AI mark',
          dispatch('getAiMarker', KINDS[item.dataType]!, item.dataId).then((isMarked) =>
            marks.set(keyOf(item), isMarked),
          ),
        )
      }
    },
    { immediate: true },
  )
  return (item) => marks.get(keyOf(item)) ?? false
}
