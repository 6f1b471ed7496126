import { serverDay } from '@/common/clock'
import { computed, ref, shallowRef } from 'vue'
import { getDate, isLastYearArchived, transformEnd, transformStart, type StudyDay } from '@/common/format/studyRange'
import { useSysStore } from '@/common/stores/sys/sys.store'

/** Last year, and what lies before or is archived. */
const LAST = 2
const OLD = 3

interface SpanEnd {
  /** Milliseconds. */
  timestamp: number | ''
  /** "2026-05-31" */
  englishTime: string
}
export interface StudySpan {
  selectStartTimeObj: SpanEnd
  selectEndTimeObj: SpanEnd
  /** The archive answers for it. */
  isArchiver: boolean
  /** Last year, all of which is archived: nothing of it is to be found here. */
  fileThisYear: boolean
}

const asEnd = ({ timeString, englishTest }: StudyDay): SpanEnd => ({ timestamp: timeString, englishTime: englishTest })

/** A span of time: one of three, or two days that the member has picked. */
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
    const next =
      end === 'start'
        ? { ...range.value, startTimeObject: transformStart(day) }
        : { ...range.value, endTimeObject: transformEnd(day) }
    if (next.startTimeObject.timeString > next.endTimeObject.timeString) return false
    range.value = next
    isPicked.value = true
    return true
  }

  const span = computed<StudySpan>(() => ({
    selectStartTimeObj: asEnd(range.value.startTimeObject),
    selectEndTimeObj: asEnd(range.value.endTimeObject),
    isArchiver: preset.value === OLD && hasArchive(),
    fileThisYear: preset.value === LAST && !isPicked.value && isLastYearArchived(),
  }))
  /** One service answers for the whole span: archived days and others aren't mixed. */
  const bounds = computed(() => {
    const { englishTest, timeString } = getDate(OLD).endTimeObject
    if (span.value.isArchiver) return { min: '1970-01-01', max: englishTest }
    return { min: hasArchive() ? serverDay(Number(timeString) + 1) : '1970-01-01', max: serverDay() }
  })
  /** The choice that stands out; none while picked days count. */
  const chosen = computed(() => (isPicked.value ? undefined : preset.value))
  return { chosen, span, bounds, choose, pick }
}
