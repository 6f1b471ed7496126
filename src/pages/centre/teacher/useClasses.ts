/*
 * Loads the teacher's classes through `useAnswer` and derives from that one answer both the
 * options of a field and a lookup from id to name; an unknown id gives an empty text.
 */
import { computed } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { getClassListApi } from './teacher.api'

const ALL = { page: 1, pageSize: 1000 }

/** The teacher's classes, for a field that picks one. */
export function useClasses() {
  const { face, data, load } = useAnswer(async () => (await getClassListApi(ALL))?.items ?? [], {
    isEmpty: () => false,
  })
  const options = computed(() => (data.value ?? []).map(({ id, className = '' }) => ({ value: id, text: className })))
  const nameOf = (id: string): string => data.value?.find((own) => own.id === id)?.className ?? ''
  return { face, load, options, nameOf }
}
