import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { dispatch } from '@/common/dispatch'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { keptKeys } from '@/components/study/learned/keptTime'
import AudioSceen from './AudioSceen.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))

test('it commits after 10 seconds, each minute and on leaving, never in the log of an earlier visit, and keeps what failed', async () => {
  vi.useFakeTimers()
  Object.assign(root.global, { currentUser: { id: '7' } })
  usePlayersStore().SET_PLAYER_OPTIONS({ id: 's', name: 'Talk', src: 'a.mp3' })
  const study = useStudyStore()
  study.SET_ACTIVE_SECTION_DATA({ id: 's' })
  study.SET_STUDY_LOG_ID({ key: 's', val: 'old' })
  const since = Date.now()
  const Player = defineComponent({
    name: 'StudyAudioPlayer',
    setup: (_, { expose }) => (
      expose({
        progressAPI: () => {
          const studyTime = Math.floor((Date.now() - since) / 1000)
          return { studyTime, currentTime: studyTime, duration: 200 }
        },
      }),
      () => h('div')
    ),
  })
  const page = mount(AudioSceen, {
    global: { stubs: { StudyAudioPlayer: Player, ViewKit: { template: '<div><slot /></div>' } } },
  })
  const told = () =>
    (vi.mocked(dispatch).mock.calls as unknown as [string, { logId: string; studyTime: number }][])
      .filter(([name]) => name === 'commitVideoProgress')
      .map(([, commit]) => commit)

  await vi.advanceTimersByTimeAsync(10_000)
  expect([told(), keptKeys('7').length]).toEqual([[], 1])
  study.SET_STUDY_LOG_ID({ key: 's', val: 'new' })
  await vi.advanceTimersByTimeAsync(50_000)
  expect(keptKeys('7')).toEqual([])
  vi.mocked(dispatch).mockRejectedValue({ status: 0 })
  await vi.advanceTimersByTimeAsync(5000)
  page.unmount()
  await flushPromises()
  expect(told().map(({ logId, studyTime }) => [logId, studyTime])).toEqual([
    ['new', 60],
    ['new', 65],
  ])
  expect(keptKeys('7')).toHaveLength(1)
})
