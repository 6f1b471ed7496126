/*
 * Mounts the rule popup and the chapter catalogue against real stores and checks what they show
 * and emit. The route and the tap guard are replaced, while rules and course data are put into the
 * stores before each mount. The catalogue is driven in two ways, by a change of the current
 * resource in the store and by clicks on its rows.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { mergeLocaleMessage } from '@/common/i18n/i18n'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { CourseSection } from '@/contracts/course'
import ChapterCatalog from './ChapterCatalog.vue'
import RulePopup from './RulePopup.vue'

vi.mock('@/common/navigation/pageParams', () => ({
  usePageParams: () => ({ value: {} }),
  usePageRoute: () => ({ value: { name: 'course-detail-index' } }),
}))
// The real guard drops a tap that comes within a second of the last one. The two clicks below
// follow each other at once, so here each tap is taken.
vi.mock('./catalogTaps', () => ({ forgetTap: () => undefined, takesTap: () => true, openedAttachments: new Set() }))

const section = (id: string, more: Partial<CourseSection> = {}): CourseSection => ({
  id,
  resourceId: id,
  chapterId: '1',
  courseId: 'c',
  name: id,
  sectionType: 1,
  ...more,
})
const chapters = (...sections: CourseSection[]) => [
  { id: '1', name: 'One', learnSequence: 1, courseChapterSections: sections },
]

test('the rule popup tells the company’s thresholds', () => {
  mergeLocaleMessage('zh_cn', {
    'mrl.study.rule.mediaTime': 'time ',
    'mrl.study.rule.mediaPlace': 'place ',
    'mrl.study.rule.documentTime': 'read ',
    'mrl.202414': 's',
    'mrl.comma': '，',
  })
  // The thresholds are strings here, and the popup puts them between the words set above.
  usePersistenceStore().courseRule = {
    processRule: { ruleSwitch: 0, VIDEO_PALY_THRESHOLD: '80', VIDEO_PROCESS_THRESHOLD: '90' },
    courseTime: { courseCompletionRules: '300' },
  }
  mount(RulePopup, {
    props: { value: true, courseInfo: { addType: 1 }, courseChapters: chapters() },
    attachTo: document.body,
  })
  const lines = [...document.querySelectorAll('dd')].map(({ textContent }) => textContent)
  expect(lines).toContain('time 80%，\nplace 90%')
  expect(lines).toContain('read 300s')
})

test('the catalogue starts a current medium by itself, and asks for money before anything else', async () => {
  const study = useStudyStore()
  usePersistenceStore().courseRule = { processRule: { ruleSwitch: 1 } }
  study.$patch({
    courseInfo: { addType: 1 },
    courseChapters: chapters(
      section('pdf'),
      section('video', { sectionType: 6 }),
      section('trial', { isTrialWatch: true }),
    ),
  })
  const catalog = mount(ChapterCatalog, { props: { needPay: true }, global: { directives: { simplify: {} } } })
  // A document only becomes the active section; the video set after it also emits `beginLearning`,
  // though nobody has tapped.
  study.SET_CURRENT_RESOURCEID('pdf')
  await flushPromises()
  expect([study.activeSection, catalog.emitted('beginLearning')]).toEqual(['pdf', undefined])
  study.SET_CURRENT_RESOURCEID('video')
  await flushPromises()
  expect(catalog.emitted('beginLearning')![0]).toMatchObject([null, { id: '1' }, { id: 'video' }])

  await catalog.get('[data-section=pdf] button').trigger('click')
  await catalog.get('[data-section=trial] button').trigger('click')
  // The click on `pdf` asks for the fee and starts nothing. The trial section may start unpaid, so
  // `beginLearning` stands at two: the video and the trial.
  expect([
    catalog.emitted('showFeeModal')?.length,
    catalog.emitted('updatePlayStatus'),
    catalog.emitted('beginLearning')!.length,
  ]).toEqual([1, [[true]], 2])
  // The course has a single chapter, and its name gets no heading.
  expect(catalog.find('h3').exists()).toBe(false)
})
