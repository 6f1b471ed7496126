import { computed } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { now } from '@/common/clock'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useTime } from '@/common/useTime'
import { prepareSpeaker } from '../dialogue/speaker'
import type { BegunPractice } from '../run/usePracticeRun'
import type { SparringTaskInfo } from '../sparring.types'

/** `isOpen`: an attempt was broken off. It goes on, also when it was the last or its time is over: what was said is judged only once it has ended. */
export type StartableTask = SparringTaskInfo & { isOpen?: boolean }

/** Why a task can't be practised now; nothing, when it can. */
export function hindranceOf({ startTime, endTime, remainCount, isOpen }: StartableTask, time = now()): string {
  if (startTime && time < startTime) return 'mrl.practice.tooEarly'
  if (endTime && time > endTime && !isOpen) return 'mrl.practice.tooLate'
  return remainCount != null && remainCount <= 0 && !isOpen ? 'mrl.practice.noneLeft' : ''
}

export function useStart(id: () => string, task: () => StartableTask | undefined) {
  const time = useTime(() => [task()?.startTime, task()?.endTime])
  const hindrance = computed(() => task() && hindranceOf(task()!, time.value))
  /** A task with a digital person is practised before it. */
  async function start(): Promise<void> {
    // Its time may have come, or gone, since the page was opened.
    const reason = hindranceOf(task()!)
    if (reason) return toast(t(reason))
    prepareSpeaker()
    const name = task()!.digitalWaitUrl ? 'aigc-digital-practice' : 'aigc-voice-practice'
    await openPage({ name, params: { taskId: id(), begunBy: memberId() } satisfies BegunPractice & { taskId: string } })
  }
  return { hindrance, start }
}
