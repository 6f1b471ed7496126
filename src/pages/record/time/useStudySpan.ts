import { computed, ref, shallowRef } from 'vue'
import { toDate } from '@/common/format/dates'
import { getDate, isLastYearArchived, transformEnd, transformStart } from '@/common/format/studyRange'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Last year, and what lies before or is archived. */
const LAST = 2
const OLD = 3

/** Which service knows about the span; none: all of it went to the archive, which answers for `OLD` alone. */
export type StudySource = 'live' | 'archive' | 'none'

/** The span of time that the page tells about: one of three, or two days that the member has picked. */
export function useStudySpan() {
  const preset = ref(1)
  const isPicked = ref(false)
  const range = shallowRef(getDate(1))
  const hasArchive = () => useSysStore().archiverSwitch === 1

  function choose(next: number): void {
    preset.value = next
    isPicked.value = false
    range.value = getDate(next)
  }
  /** False, and nothing changes, when the span would end before it begins. */
  function pick(end: 'start' | 'end', day: string): boolean {
    const next = end === 'start' ? { ...range.value, startTimeObject: transformStart(day) } : { ...range.value, endTimeObject: transformEnd(day) }
    if (next.startTimeObject.timeString > next.endTimeObject.timeString) return false
    range.value = next
    isPicked.value = true
    return true
  }

  const source = computed<StudySource>(() => (preset.value === OLD && hasArchive() ? 'archive' : preset.value === LAST && !isPicked.value && isLastYearArchived() ? 'none' : 'live'))
  const days = computed(() => ({ start: range.value.startTimeObject.englishTest, end: range.value.endTimeObject.englishTest }))
  /** One service answers for the whole span: archived days and others aren't mixed. */
  const bounds = computed(() => {
    const { englishTest, timeString } = getDate(OLD).endTimeObject
    if (source.value === 'archive') return { min: '1970-01-01', max: englishTest }
    return { min: hasArchive() ? toDate(Number(timeString) + 1) : '1970-01-01', max: toDate(Date.now()) }
  })
  const digits = (day: string) => day.replace(/-/g, '')
  const query = computed(() => ({ startTime: digits(days.value.start), endTime: digits(days.value.end) }))
  /** The choice that stands out; none while picked days count. */
  const chosen = computed(() => (isPicked.value ? undefined : preset.value))
  return { chosen, days, bounds, source, query, choose, pick }
}
