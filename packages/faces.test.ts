/*
 * Draws the blocks that have samples and checks that they tell an empty list from a failed one and
 * recover when asked again. Which blocks are left out and who is signed in is decided here by
 * patterns on the block's name, not by the samples. For each block the transport first gives lists
 * without rows, then status 500, then the sample company's full answers, while two separate
 * drawings are watched.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { h } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { textsFor } from '@/common/i18n/i18n'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { answer, makeMemory, makeToken } from '~/local/site/backend'
import { blockNamed } from './engine/engine/registry'
import { provideWidgetHome } from './saas-components/base/saasData'

const samples = import.meta.glob<object | object[]>('./*/blocks/*/site/sample.json', { eager: true, import: 'default' })
/** Icons, chosen pictures and the heads of the centres stand there also without an answer. */
const WITHOUT_LIST =
  /AppQuickNav|Application|Recommend|PostLearningBanner|FastFunction|InfoPanel|TeacherInfo|ExpertInfo/
/**
 * The name is the folder after "blocks" in the path. A file holding several samples counts with
 * its first one, so each block is tested once.
 */
const all = Object.entries(samples)
  .map(([file, sample]) => [file.split('/')[3]!, [sample].flat()[0]!] as const)
  .filter(([name]) => !WITHOUT_LIST.test(name))

const memory = makeMemory(() => undefined)
const { members } = memory.company
/** Blocks of a role's own centre answer nobody else. */
const ROLES = [
  [/AppDirector/, 'director'],
  [/AppLecturer(Info|Online|Schedule)/, 'lecturer'],
  [/AppTeacher/, 'teacher'],
  [/AppExpertList|(Follow|Manage)Topic/, 'expert'],
] as const
/**
 * The first matching pattern wins. "AppLecturerInfo" is read by a lecturer, while plain
 * "AppLecturer" matches none and gets the first member. A new block for a role's centre needs a
 * pattern above, or it is asked for by the wrong reader.
 */
const readerOf = (block: string) => {
  const role = ROLES.find(([blocks]) => blocks.test(block))?.[1]
  return role ? members.find(({ roles }) => roles.includes(role))! : members[0]!
}
/**
 * Set by each test before it draws; the transport looks it up at every request.
 */
let authorization = ''
/** As the sample company answers. */
const connect = (change = (body: unknown) => body) =>
  setTransport(async ({ url, method, headers, body }) => {
    // Turns the app's request into what the backend takes: a full URL, since a relative one cannot
    // be parsed without a base, header names in small letters, and the body as bytes.
    const asked = {
      method,
      url: new URL(url, 'http://site.test'),
      headers: { authorization, 'content-type': headers['Content-Type'] },
      bytes: Buffer.from(String(body ?? '')),
    }
    const { status, content } = await answer(memory, asked)
    return { status, body: change(JSON.parse(String(content) || 'null')) }
  })
/**
 * An object with items also gets a recordCount of 0, so the count cannot contradict the empty
 * list. Bodies of other shapes are left alone.
 */
const withoutRows = (body: unknown) =>
  Array.isArray(body) ? [] : typeof body === 'object' && body && 'items' in body ? { items: [], recordCount: 0 } : body

beforeEach(async () => {
  await textsFor('')
  // Both flags become true in one go, before anything is mounted.
  useLoginStore().isLogin = root.initLoading = true
  for (const kind of ['warn', 'error'] as const) vi.spyOn(console, kind).mockImplementation(() => undefined)
})
// The transport is module state that outlives a test, so it is set back here together with the
// console spies.
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
})
enableAutoUnmount(afterEach)

test.each(all)('%s says that it is empty or has failed, and is there at the second try', async (name, settings) => {
  authorization = `Bearer__${makeToken(readerOf(name)).access_token}`
  const block = blockNamed(name)!
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:all(.*)', component: {} }] })
  // Some answers are kept for a while: each drawing has a module of its own.
  const draw = (module: string) => {
    // The name with "empty" or "full" behind it keeps the two drawings apart, so the second cannot
    // be served what was kept for the first.
    const own = { ...settings, moduleUniqeId: name + module, dataRange: module === 'empty' ? 1 : 2 }
    const compData = { name, extraParam: own, compAttr: own, options: { name } }
    return mount(
      {
        // provideWidgetHome has to run inside setup, before the block below it is created and can
        // inject what it provides.
        setup: () => (
          provideWidgetHome({ branch: { id: 'home' }, organization: { id: '1' } }),
          () => h(block, { compData, params: own, options: { name }, preview: false })
        ),
      },
      { global: { plugins: [router] } },
    )
  }
  // Has to be in place before the drawing, as the block asks once it is mounted.
  connect(withoutRows)
  const empty = draw('empty')
  await vi.waitFor(() => expect(empty.text()).toMatch(/暂无|还没有|没有符合/), { timeout: 4000 }) // Its code has to load first.

  setTransport(async () => ({ status: 500, body: {} }))
  const shown = draw('full')
  const again = () => shown.findAll('button').filter((button) => button.text() === '重新加载')
  // Waiting for the button proves that the failure was shown; without it the loop below might find
  // nothing to click.
  await vi.waitFor(() => expect(again()).not.toHaveLength(0))
  connect()
  // A block may show several of these buttons, one for each part that failed, and each has to be
  // pressed.
  for (const button of again()) await button.trigger('click')
  await vi.waitFor(() => {
    // Neither the failure nor the empty hint may remain, and at least one element of real content
    // must have come.
    expect(shown.text()).not.toMatch(/加载失败|暂无/)
    expect(shown.findAll('li, img, .todo, .rows, article').length).toBeGreaterThan(0)
  })
})
