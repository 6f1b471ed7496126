/*
 * Mounts the study list against a fake transport and reads from the recorded requests what the
 * block asked for. answers maps the end of a path to a body, and a test may change it before
 * drawing. draw waits until the sample row is visible, listQuery then gives the parameters of the
 * latest list request, and tapIn presses a button by its text. Requests, answers and login are set
 * up again before each test, so no test depends on the one before.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import AppStudyList from './AppStudyList.vue'
import type { StudyListSettings } from './studyList'

let asked: URL[] = []
const answers: Record<string, unknown> = {}
beforeEach(() => {
  asked = []
  root.initLoading = true
  useLoginStore().isLogin = true
  // Assigning puts back the keys listed here, including one that a test has set to undefined.
  Object.assign(answers, {
    'course/front': { items: [{ id: '7', name: 'Safety', resourceType: '1', credit: 0, visits: 3 }], recordCount: 1 },
    'course-info-progress': [{ courseId: '7', finishStatus: 4 }],
    'member-company': [
      { id: 'own', name: 'Own' },
      { id: 'other', name: 'otherCourse' },
    ],
    'rule-config/getkeys': { KNOWLEDGE_OPERATION_PAY_CONFIG: { value: '{"paySwitch":"1"}' } },
    'table-category': [{ id: 'c1', name: 'Welding' }],
  })
  setTransport(async ({ url }) => {
    const address = new URL(url, 'http://site')
    asked.push(address)
    // The match is by the end of the path, and the first key that fits wins, so a new key must not
    // be the ending of another one's path.
    const key = Object.keys(answers).find((path) => address.pathname.endsWith(path))
    // A key that is present but undefined answers 500, which is how a test makes one service fail.
    // A path without a key gets 200 and an empty body, so requests a test does not care about do
    // no harm.
    return answers[key ?? ''] === undefined
      ? { status: key ? 500 : 200, body: {} }
      : { status: 200, body: answers[key!] }
  })
})
afterEach(() => setTransport())

async function draw(params: StudyListSettings) {
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: { render: () => null } }],
  })
  await router.push('/')
  const block = mount(AppStudyList, {
    props: {
      params,
      compData: { extraParam: params, compAttr: params, options: { name: 'AppStudyList' } },
      options: { name: 'AppStudyList' },
      preview: false,
    },
    global: { plugins: [router] },
  })
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
  return block
}
/**
 * The block may ask more than once; the last request counts. It throws when no list was asked for.
 */
const listQuery = () =>
  Object.fromEntries(asked.filter(({ pathname }) => pathname.endsWith('course/front')).slice(-1)[0]!.searchParams)

// Both kinds together become type 0, while a single one is sent as itself. Sorting by 3 or 4 is
// not passed on: the first case goes on to the 0 behind the 3, and a lone 4 ends at 0 too. With
// switchCatalog off even a checked category is not sent.
test.each([
  [
    { dataRange: { value: ['1', '2'] }, sortRules: { value: ['3', '0', '2', '1'] } },
    { type: '0', order: '2', orderBy: '0', categoryId: '' },
  ],
  [
    { dataRange: { value: ['2'] }, sortRules: { value: ['1'] }, checkedCatalog: { id: 'c9' } },
    { type: '2', order: '2', orderBy: '1', categoryId: 'c9' },
  ],
  [
    { sortRules: { value: ['4'] }, switchCatalog: false, checkedCatalog: { id: 'c9' } },
    { type: '0', order: '2', orderBy: '0', categoryId: undefined },
  ],
])('the settings %o ask for %o', async (settings, query) => {
  await draw(settings)
  const sent = listQuery()
  // Goes over the expected keys, so an expected undefined means that the parameter was left out,
  // while extra parameters are ignored.
  expect(Object.fromEntries(Object.keys(query).map((key) => [key, sent[key]]))).toEqual(query)
})

test('rows stand without their state when that can’t be asked; a credit of 0 is one, a missing hour is none', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const block = await draw({})
  expect(block.text()).toMatch(/mrl\.113421 0 · mrl\.113523 -/)
  expect(block.find('.ui-tag.success').exists()).toBe(true)
  // The service now fails with 500. loadStudyPage catches that, warns and returns the rows without
  // a finishStatus, so the row is still drawn but its tag is gone. The warning is silenced above
  // for this reason.
  answers['course-info-progress'] = undefined
  expect((await draw({})).find('.ui-tag').exists()).toBe(false)
})

/**
 * The button is looked up at the moment of the tap, and the promises are flushed afterwards, so
 * the next tap finds what this one has drawn. A text that no button has makes it throw.
 */
async function tapIn(block: Awaited<ReturnType<typeof draw>>, text: string): Promise<void> {
  await block
    .findAll('button')
    .find((button) => button.text() === text)!
    .trigger('click')
  await flushPromises()
}

test('what was chosen among several filters stands below them, and a tap takes it back', async () => {
  const block = await draw({ sortRules: { value: ['1'] } })
  // The taps have to run one after the other, as each may bring up the button that the next one
  // needs.
  for (const text of ['mrl.engine.filter', 'mrl.214177318367793152', 'mrl.113326']) await tapIn(block, text)
  expect(listQuery()).toMatchObject({ order: '1', orderBy: '1' })
  await block.get('.chosen-chips button').trigger('click')
  await flushPromises()
  // Taking the chip away returns order to 2 but leaves orderBy at 1, which came from the settings
  // and not from the filter.
  expect(listQuery()).toMatchObject({ order: '2', orderBy: '1' })
  expect(block.find('.chosen-chips').exists()).toBe(false)
})

test('another company begins without the category of the last one', async () => {
  const block = await draw({ switchCatalog: true })
  const tap = (text: string) => tapIn(block, text)
  // Run before each choice, so the second tap does not rely on the menu having stayed open.
  const openMenu = async () => {
    await block.get('.filter-bar button').trigger('click')
    await flushPromises()
  }
  await openMenu()
  await tap('Welding')
  expect(listQuery()).toMatchObject({ categoryId: 'c1', organizationId: '' })
  await openMenu()
  await tap('mrl.215722433683001344')
  // The category c1 belongs to the first company: it must leave both the query and the visible
  // text once organizationId changes.
  expect(listQuery()).toMatchObject({ categoryId: '', organizationId: 'other' })
  expect(block.text()).not.toContain('Welding')
})

test('a company that sells is asked for what costs something, also when nobody has loaded its rules', async () => {
  await draw({})
  // The rules may arrive after the list was first asked for. Since listQuery reads the latest
  // request, waiting also covers a list that is asked again once paySwitch is known.
  await vi.waitFor(() => expect(listQuery().knowledgePaymentEnable).toBe('true'))
})
