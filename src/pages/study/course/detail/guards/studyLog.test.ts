/*
 * Runs the study log without a component, on one plain reactive state and one fake player that all
 * the tests share. Registration and the opening of a log go through the real dispatch to mocked
 * actions, so a test decides which attempt fails. The outcome is read from the number of alert
 * boxes, the player's `needCommit` and the state.
 */
import { flushPromises } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { reactive, ref, shallowRef } from 'vue'
import { serveActions } from '@/common/dispatch'
import { root } from '@/common/root'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CoursePage, SectionCalls } from '../coursePage'
import { useStudyLog } from './useStudyLog'

/**
 * `vi.mock` is moved above the imports, so the function its factory uses has to be hoisted too.
 */
const told = vi.hoisted(() => vi.fn(async () => undefined))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), alertBox: told }))
const startProgress = vi.fn()
const registerStudy = vi.fn()
serveActions({ startProgress: async () => ({ startProgress }), registerStudy: async () => ({ registerStudy }) })
const { course } = useStudyStore()

const state = reactive({ activePlayer: 'c-video', selectedSection: { id: 's' }, hasFailed: false, canPlay: true })
const player = { needCommit: true, pause: vi.fn(), doPlay: vi.fn(), resetLearnTime: vi.fn() }
const log = useStudyLog({
  state,
  player: shallowRef(player as SectionCalls),
  source: ref({ courseId: 'c' }),
  params: ref({}),
  stay: {},
  isOpenPreview: false,
} as unknown as CoursePage)
beforeEach(() => {
  Object.assign(state, { activePlayer: 'c-video', hasFailed: false })
  told.mockClear()
  // A reset rather than a clear: the lasting rejection set in one test would otherwise make the
  // next one fail.
  startProgress.mockReset()
  player.doPlay.mockClear()
  course.isRegisterCourse = true
})

test('a registration that failed is told like a missing log, and made up for', async () => {
  course.isRegisterCourse = false
  registerStudy.mockRejectedValueOnce(new Error('lost'))
  await log.registerCourse(true)
  // The first attempt stops at the registration, so `startProgress` isn't reached. After one box
  // the second attempt registers and opens the log: two registrations, one start.
  expect([
    told.mock.calls.length,
    registerStudy.mock.calls.length,
    startProgress.mock.calls,
    course.isRegisterCourse,
  ]).toEqual([1, 2, [['s']], true])
})

test('without a study log the member is asked to try again, and in the end to open the section anew', async () => {
  startProgress.mockRejectedValueOnce(new Error('lost')).mockResolvedValueOnce(undefined)
  await log.restartLog()
  // A box that is followed by a success turns commits on again and resumes the player, once.
  expect([told.mock.calls.length, player.needCommit, player.doPlay.mock.calls.length, state.hasFailed]).toEqual([
    1,
    true,
    1,
    false,
  ])

  startProgress.mockRejectedValue(new Error('lost'))
  // Both calls ask for section `s` and share one pending start. That adds three boxes to the one
  // from above, four in all; two separate starts would add six.
  await Promise.all([log.registerCourse(true), log.restartLog()])
  expect([told.mock.calls.length, player.needCommit, state.activePlayer, state.hasFailed]).toEqual([
    4,
    false,
    'c-default',
    true,
  ])
})

test('a video from the phone plays without a network; its log opens as soon as there is one', async () => {
  root.isConnectNetwork = false
  const opening = log.restartLog()
  await flushPromises()
  // Being offline isn't a failed attempt: nothing is sent and no box is shown until the network is
  // back.
  expect([startProgress.mock.calls.length, told.mock.calls.length]).toEqual([0, 0])
  root.isConnectNetwork = true
  await opening
  expect(startProgress).toHaveBeenCalledWith('s')
})
