/*
 * Checks that a redraw scheduled by a child during its own unmounting is dropped with the parent.
 * Fake timers run the delay at once.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, onBeforeUnmount } from 'vue'
import { bus } from '@/common/bus'
import { useStudyBar } from './useStudyBar'

test('a player that turns upright as it goes draws nothing under the next one', () => {
  vi.useFakeTimers()
  const drawn = vi.fn()
  const Player = defineComponent({
    emits: ['turn'],
    setup(_, { emit }) {
      onBeforeUnmount(() => emit('turn'))
      return () => h('i')
    },
  })
  const Section = defineComponent(() => {
    const bar = useStudyBar({
      box: () => null,
      watched: () => [1, 1, 1],
      totalTime: () => 3,
      isFullscreen: () => false,
      drawn,
    })
    return () => h(Player, { onTurn: bar.turn })
  })
  const stop = bus.on('clearRect', drawn)
  const section = mount(Section)
  section.findComponent(Player).vm.$emit('turn')
  vi.runAllTimers()
  // One turn counts twice: the spy hears clearRect, then is called as the drawn callback.
  expect(drawn).toHaveBeenCalledTimes(2)
  section.unmount()
  // The child's last turn starts a timer, which the parent's later unmounted hook clears.
  vi.runAllTimers()
  expect(drawn).toHaveBeenCalledTimes(2)
  stop()
  vi.useRealTimers()
})
