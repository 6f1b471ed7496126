/*
 * Draws each block that has a sample, except those whose first sample says "face": "none", against
 * the in-memory sample company. Each block passes three stages: an answer without rows, a failing
 * service, and a second try by its own button once the service works again. The transport is
 * swapped between the stages, so their order matters. The sample itself says which role has to be
 * signed in.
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

/** What a block's sample says about itself, beside its settings. */
interface Sample {
  /** "none": icons, chosen pictures or the head of a centre, which stand there also without an answer. */
  face?: 'none'
  /** The role whose own centre it belongs to: its service answers nobody else. */
  as?: string
}
const samples = import.meta.glob<Sample | Sample[]>('./*/blocks/*/site/sample.json', { eager: true, import: 'default' })
/**
 * The path "./engine/blocks/AppNews/site/sample.json" splits into ".", "engine", "blocks",
 * "AppNews", so place 3 is the block's name. Of a list of samples only the first is tried.
 */
const all = Object.entries(samples)
  .map(([file, sample]) => [file.split('/')[3]!, [sample].flat()[0]!] as const)
  .filter(([, { face }]) => face !== 'none')

const memory = makeMemory(() => undefined)
const { members } = memory.company
/**
 * Without a role the first member reads; with one, the first member who has it, so the sample
 * company needs somebody in every role that a sample names.
 */
const readerOf = ({ as }: Sample) => members.find(({ roles }) => !as || roles.some((role) => role === as))!
/**
 * Read at each request, not when connecting, so every test can set its reader before it draws.
 */
let authorization = ''
/** As the sample company answers. */
const connect = (change = (body: unknown) => body) =>
  setTransport(async ({ url, method, headers, body }) => {
    const asked = {
      method,
      url: new URL(url, 'http://site.test'),
      headers: { authorization, 'content-type': headers['Content-Type'] },
      bytes: Buffer.from(String(body ?? '')),
    }
    // The company's answer runs in this process; an empty content becomes null before change sees
    // it.
    const { status, content } = await answer(memory, asked)
    return { status, body: change(JSON.parse(String(content) || 'null')) }
  })
/**
 * Empties the two shapes a list comes in, a bare array or an object with items; anything else
 * passes as it is.
 */
const withoutRows = (body: unknown) =>
  Array.isArray(body) ? [] : typeof body === 'object' && body && 'items' in body ? { items: [], recordCount: 0 } : body

beforeEach(async () => {
  await textsFor('')
  useLoginStore().isLogin = root.initLoading = true
  // The consoles are muted, so a block that fails tells of it only through the assertions.
  for (const kind of ['warn', 'error'] as const) vi.spyOn(console, kind).mockImplementation(() => undefined)
})
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
})
enableAutoUnmount(afterEach)

// The code of the first blocks has to load first.
vi.setConfig({ testTimeout: 20_000 })
test.each(all)('%s says that it is empty or has failed, and is there at the second try', async (name, settings) => {
  authorization = `Bearer__${makeToken(readerOf(settings)).access_token}`
  const block = blockNamed(name)!
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:all(.*)', component: {} }] })
  // Some answers are kept for a while: each drawing has a module of its own.
  const draw = (module: string) => {
    const own = { ...settings, moduleUniqeId: name + module, dataRange: module === 'empty' ? 1 : 2 }
    const compData = { name, extraParam: own, compAttr: own, options: { name } }
    return mount(
      {
        // The comma runs provideWidgetHome during setup, where provide works, and then returns the
        // render function.
        setup: () => (
          provideWidgetHome({ branch: { id: 'home' }, organization: { id: '1' } }),
          () => h(block, { compData, params: own, options: { name }, preview: false })
        ),
      },
      { global: { plugins: [router] } },
    )
  }
  // Status and shape stay those of a good answer, only the rows are gone: this has to read as
  // empty, not as failed.
  connect(withoutRows)
  const empty = draw('empty')
  const hint = `${name} has to say that there is nothing; a block without a list says "face": "none" in its sample.json`
  await vi.waitFor(() => expect(empty.text(), hint).toMatch(/暂无|还没有|没有符合/), { timeout: 15_000 })

  setTransport(async () => ({ status: 500, body: {} }))
  const shown = draw('full')
  // Searches anew at each call, as the buttons appear only after the failure has been drawn.
  const again = () => shown.findAll('button').filter((button) => button.text() === '重新加载')
  await vi.waitFor(() => expect(again()).not.toHaveLength(0))
  // The service has to work again before the clicks, or the second try would fail like the first.
  connect()
  for (const button of again()) await button.trigger('click')
  await vi.waitFor(() => {
    expect(shown.text()).not.toMatch(/加载失败|暂无/)
    // The missing error text alone would also fit a blank block, so something of its content has
    // to be there.
    expect(shown.findAll('li, img, .todo, .rows, article').length).toBeGreaterThan(0)
  })
})
