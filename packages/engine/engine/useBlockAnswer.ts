import { watch } from 'vue'
import { useAnswer, type Answer } from '@/common/answer/useAnswer'
import { useReload } from '@/components/frame/LazyComponent/reload'
import { useForMembers } from './forMembers'

/** `useAnswer` for blocks: it also asks again after a pull, at a new visit and with new settings, once the block is on the screen. */
export function useBlockAnswer<T>(ask: () => Promise<T>, options: Parameters<typeof useAnswer<T>>[1] = {}): Answer<T> {
  const answer = useAnswer(useForMembers(ask), options)
  const reload = useReload()
  // A getter, not the shallow ref itself: with that the watcher runs also where nothing has changed.
  watch([() => reload.value, () => JSON.stringify(options.about?.())], ([, question], [, before]) => {
    // A new question has left by itself.
    if (question === before) void answer.load()
  })
  return answer
}
