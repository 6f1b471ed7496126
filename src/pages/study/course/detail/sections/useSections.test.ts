import { flushPromises } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { effectScope, reactive, ref, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setRouter } from '@/common/navigation/navigation'
import type { CourseChapter, CourseSection } from '@/contracts/course'
import type { CoursePage } from '../coursePage'
import { useSections } from './useSections'

const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:page*', component: {} }] })
setRouter(router, async () => undefined)

test('a document opens once its log is there, unless the member has gone elsewhere', async () => {
  const toPDF = vi.fn(async () => undefined)
  let opened = () => undefined as void
  const openLog = () => new Promise<void>((resolve) => (opened = resolve))
  const state = reactive({ activePlayer: 'c-default', canPlay: true })
  const page = {
    state,
    courseId: 'c',
    params: ref({}),
    player: shallowRef(null),
    routeName: 'course-detail-index',
  } as unknown as CoursePage
  const { beginLearning } = effectScope().run(() =>
    useSections(page, { toPDF, log: { openLog }, whenPlayers: async () => undefined } as unknown as Parameters<
      typeof useSections
    >[1]),
  )!
  const section = { id: 's', resourceId: 'r', sectionType: 1 } as CourseSection
  const chapter = { id: '1', courseChapterSections: [section] } as unknown as CourseChapter

  await router.push('/course')
  for (const [next, calls] of [
    ['/course', 1],
    ['/elsewhere', 1],
  ] as const) {
    void beginLearning('tap', chapter, section)
    await flushPromises()
    await router.push(next)
    opened()
    await flushPromises()
    expect([toPDF.mock.calls.length, state.activePlayer]).toEqual([calls, 'c-default'])
  }
})
