/*
 * Checks the search: which tabs it shows, how it asks all areas, and how replies and tab names of
 * the voice dialogue are read. Most cases are plain calls with a table of results. `AllAreas`
 * alone is mounted, with a fake transport that counts its requests.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { liveDuration } from '@/common/format/durations'
import { setTransport } from '@/common/request/http'
import { allOff } from './shared/switches'
import { ownAreaOf, tabsOf } from './shared/titles'
import AllAreas from './text/AllAreas.vue'
import type { DialogueReply } from './voice/dialogue.api'
import { readReply } from './voice/readReply'
import { voiceTitles } from './voice/voiceTitles'

test.each([
  [90, '1h30min'],
  [60, '1h'],
  [45, '45min'],
  [0, ''],
  [61, '1h1min'],
])('%i minutes read %s', (minutes, text) => expect(liveDuration(minutes)).toBe(text))

/**
 * Just the keys, in the order of the tabs. Unless a case says otherwise, all switches are off.
 */
const keys = (type: string, titles?: string, switches = allOff) => tabsOf(type, titles, switches).map(({ key }) => key)
test('tabs are those that were named and are switched on, one alone needs no switch; a damaged list of names hides no area', () => {
  // `aiCoach` is named but switched off, and `other` is no known area, so one tab is left.
  expect(keys('all', '{"course":"K","aiCoach":"C","other":"x"}')).toEqual(['course'])
  expect(keys('all', '{"course":"K","aiCoach":"C"}', { ...allOff, coachSwitch: true })).toEqual(['course', 'aiCoach'])
  expect(keys('knowledgeOperation', '{"knowledgeOperation":"K"}')).toEqual(['knowledgeOperation'])
  // The first list is cut off in the middle, the second is valid JSON but holds no names. Both
  // show all areas of their type.
  expect([keys('research', '{"activ'), keys('ask', 'null')]).toEqual([
    ['activity'],
    ['question', 'article', 'topic', 'expert'],
  ])
  expect(keys('all', '[').length).toBeGreaterThan(8)
})

test('a search opened for one area among others begins there', () => {
  // `ask` and `all` stand for several areas, so neither has one to begin with; `x` is unknown.
  expect(['course', 'subject', 'research', 'ask', 'all', 'x'].map(ownAreaOf)).toEqual([
    'course',
    'special',
    'activity',
    undefined,
    undefined,
    undefined,
  ])
})

test('every area is asked, but few at a time: the page that the member opens meanwhile needs connections too', async () => {
  const areas = tabsOf('all', '', allOff)
  // All requests so far, those under way now, and the highest number under way at once.
  let [count, open, most] = [0, 0, 0]
  setTransport(async () => {
    count++
    most = Math.max(most, ++open)
    // Keeps each request open for a turn of the timers. Without this wait it would end before the
    // next began, and `most` would stay at 1.
    await new Promise((resolve) => setTimeout(resolve))
    open--
    return { status: 200, body: { items: [], recordCount: 0 } }
  })
  const page = mount(AllAreas, { props: { areas, keyword: 'x' } })
  await vi.waitFor(() => expect(count).toBe(areas.length))
  // An exact 4: asking one after another would fail as well as asking all at once.
  expect(most).toBe(4)
  page.unmount()
  // The transport is set for the whole module, so the fake one mustn't stay behind for later
  // tests.
  setTransport()
})

type Response = DialogueReply['result']['response_list'][number]
/**
 * The case's own fields are spread last and replace the defaults, as the chat does with its origin
 * '2'.
 */
const reply = (response: Partial<Response> & Pick<Response, 'action_list'>): DialogueReply => ({
  result: { session_id: 's1', response_list: [{ origin: '1', schema: {}, ...response }] },
})
const event = (custom_reply: string) => [{ type: 'event' as const, custom_reply }]
const slots = [
  { name: 'user_resource_item', normalized_word: 'a' },
  { name: 'other', normalized_word: 'b' },
]
// In the first case the slot `user_resource_item` becomes the search text 'a' and the other slot
// the keyword 'b'. An empty list of responses reads as a failure.
test.each([
  [
    '17',
    reply({ schema: { slots }, action_list: event('{"func":"17"}') }),
    { kind: 'search', area: 'activity', keyword: 'b', searchText: 'a' },
  ],
  ['13', reply({ action_list: event('{"func":"13"}') }), { kind: 'collection' }],
  ['a chat', reply({ origin: '2', action_list: [{ type: 'event', say: 'hi' }] }), { kind: 'say', text: 'hi' }],
  [
    'a question back',
    reply({ action_list: [{ type: 'clarify', refine_detail: { option_list: [{ option: 'x' }] } }] }),
    { kind: 'clarify', sessionId: 's1', options: [{ option: 'x' }] },
  ],
  ['no answer', { result: { session_id: '', response_list: [] } }, { kind: 'failure' }],
])('the dialogue’s %s', (_, given, read) => expect(readReply(given, { 2: 'built' })).toEqual(read))

test('after a spoken search the tabs are those of the home; its navigation names them before the footer does', () => {
  const footer = [
    { url: '/home/course', name: 'F' },
    { url: '/home/exam', name: 'E' },
  ]
  // Both sources name the course, and 'N' from the navigation wins over 'F'. The exam is in the
  // footer alone, so its name comes from there.
  expect(voiceTitles([{ moduleCode: 'quick-nav', regionCode: '[{"code":"course","name":"N"}]' }], footer)).toEqual({
    course: 'N',
    exam: 'E',
  })
  // This `regionCode` isn't JSON, so the footer names both.
  expect(voiceTitles([{ moduleCode: 'quick-nav', regionCode: 'quick-nav' }], footer)).toEqual({
    course: 'F',
    exam: 'E',
  })
})
