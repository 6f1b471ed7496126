/*
 * Mounts the guards in a small component and moves a fake clock while the active player changes
 * between video and sound. The idle rule is put into session storage, and the player's `timeout`
 * shows whether the member was asked.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { reactive, shallowRef } from 'vue'
import { ANTI_IDLE_RULE } from '@/common/session/rules'
import type { CoursePage } from '../coursePage'
import type { DocumentProgress } from './useDocumentProgress'
import { type StudyGuards, useStudyGuards } from './useStudyGuards'

vi.mock('@/common/session/session', async (original) => ({
  ...(await original<object>()),
  // Resolves at once, so that starting the idle timer depends on no request.
  whenRules: async () => ({}),
}))
afterEach(() => void vi.useRealTimers())

test('a sound isn’t asked about by the timer of the video before it', async () => {
  vi.useFakeTimers()
  sessionStorage.setItem(ANTI_IDLE_RULE, JSON.stringify({ appEnableAuti: 1, appPauseTime: 1 }))
  const state = reactive({ activePlayer: 'c-video' })
  const timeout = vi.fn()
  let guards!: StudyGuards
  const page = mount({
    template: '<i />',
    // The guards register clean-up with `onScopeDispose`, which needs the scope of a component.
    setup() {
      guards = useStudyGuards(
        { state, player: shallowRef({ timeout }) } as unknown as CoursePage,
        {} as DocumentProgress,
      )
    },
  })
  const play = async (player: string) => {
    state.activePlayer = player
    guards.watchLearner()
    // The timer starts only after `whenRules` has resolved; the clock must not move before that.
    await flushPromises()
    vi.advanceTimersByTime(50_000)
  }
  await play('c-video')
  await play('c-audio')
  expect(timeout).not.toHaveBeenCalled()
  await play('c-video')
  // 50 seconds of video weren't enough for a call; with these 15 it is 65, and the call comes
  // once.
  vi.advanceTimersByTime(15_000)
  expect(timeout).toHaveBeenCalledOnce()
  page.unmount()
})
