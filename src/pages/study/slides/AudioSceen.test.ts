import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { dispatch } from '@/common/dispatch'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import AudioSceen from './AudioSceen.vue'

vi.mock('@/common/dispatch', () => ({ dispatch: vi.fn(async () => undefined) }))

test('it commits after 10 seconds, each minute and on leaving', async () => {
  // Has to come before `since` and the mount, so that the page's timers and the player's
  // `Date.now()` run on the same clock.
  vi.useFakeTimers()
  usePlayersStore().SET_PLAYER_OPTIONS({ id: 's', name: 'Talk', src: 'a.mp3' })
  const study = useStudyStore()
  study.SET_ACTIVE_SECTION_DATA({ id: 's' })
  study.SET_STUDY_LOG_ID({ key: 's', val: 'new' })
  const since = Date.now()
  const Player = defineComponent({
    name: 'StudyAudioPlayer',
    setup: (_, { expose }) => (
      expose({
        // The page asks its player for progress through this exposed method, so the stub has to
        // offer it.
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
  // The page may dispatch other actions as well; only the commits are kept.
  const told = () =>
    (vi.mocked(dispatch).mock.calls as unknown as [string, { logId: string; studyTime: number }][])
      .filter(([name]) => name === 'commitVideoProgress')
      .map(([, commit]) => commit)

  // The asynchronous form lets promises settle between timers. By 65 seconds the commits at 10 and
  // 60 are made, and unmounting adds the one at 65.
  await vi.advanceTimersByTimeAsync(65_000)
  page.unmount()
  expect(told().map(({ logId, studyTime }) => [logId, studyTime])).toEqual([
    ['new', 10],
    ['new', 60],
    ['new', 65],
  ])
})
