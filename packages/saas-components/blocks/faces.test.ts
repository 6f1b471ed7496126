/*
 * Mounts each block that has sample settings and notes its text in three situations: when all
 * requests fail, after a retry with the sample company's answers, and when those answers hold no
 * items. Requests go to the local backend in memory, so no server is needed. The transport is
 * swapped between the steps while the first block stays mounted.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { Component } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import { useLoginStore } from '@/common/stores/login/login.store'
import { textsFor } from '@/common/i18n/i18n'
import { answer, makeMemory, makeToken } from '~/local/site/backend'
import '../ownTexts'

const files = import.meta.glob<{ default: Component }>('./*/*.vue')
/**
 * Samples are loaded at once because the table of tests is built from them; the blocks themselves
 * load only inside their test.
 */
const samples = import.meta.glob<object | object[]>('./*/site/sample.json', { eager: true, import: 'default' })
/**
 * A sample file holds one settings object or a list of them. Each becomes a row with the folder's
 * name and a number from 1.
 */
const all = Object.entries(samples).flatMap(([file, sample]) => [sample].flat().map((settings, at) => [file.split('/')[1]!, at + 1, settings] as const))

const memory = makeMemory(() => undefined)
const authorization = `Bearer__${makeToken(memory.company.members[0]!).access_token}`

/** What the sample company answers, or the same with nothing in it. */
function connect(isEmpty = false): void {
  setTransport(async ({ url, method, body }) => {
    const wire = await answer(memory, { method, url: new URL(url, 'http://site.test'), headers: { authorization, 'content-type': 'application/json' }, bytes: Buffer.from(typeof body === 'string' ? body : JSON.stringify(body ?? '')) })
    const found = JSON.parse(String(wire.content) || 'null') as unknown
    const hasItems = typeof found === 'object' && found && 'items' in found
    // Lists and pages are emptied, while other objects pass unchanged, so a block still gets the
    // single records that it relies on.
    return { status: wire.status, body: !isEmpty ? found : Array.isArray(found) ? [] : hasItems ? { items: [], recordCount: 0 } : found }
  })
}
beforeEach(async () => {
  await textsFor('')
  useLoginStore().isLogin = true
  root.initLoading = true
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
})
afterEach(() => {
  setTransport()
  vi.restoreAllMocks()
})
enableAutoUnmount(afterEach)

test.each(all)('%s, sample %i', async (name, _at, settings) => {
  const { default: block } = await files[`./${name}/${name}.vue`]!()
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/:all(.*)', component: {} }] })
  const draw = () => mount(block, { props: { compData: { name, extraParam: settings, compAttr: settings, options: { name } } }, global: { plugins: [router] } })
  // Has to come before the block is drawn, so that its first requests already fail.
  setTransport(async () => ({ status: 500, body: {} }))
  const shown = draw()
  const out: string[] = []
  const seen = async (w: { text: () => string; html: () => string }, what: string) => {
    // Waits a fixed time, as the blocks share no sign of having finished.
    await new Promise((done) => setTimeout(done, 150))
    out.push(`${what}: ${w.text().slice(0, 110)}`)
  }
  await seen(shown, 'FAILED')
  connect()
  // The button is found by its Chinese label, so it depends on the texts loaded before each test.
  const again = shown.findAll('button').find((b) => b.text().includes('重新加载'))
  out.push(again ? 'has retry' : 'NO RETRY')
  await again?.trigger('click')
  await seen(shown, 'CONTENT')
  connect(true)
  // Draws a second block, since the first already holds content.
  const e = draw()
  await seen(e, 'EMPTY')
  console.log(name, _at, '\n  ' + out.join('\n  '))
  expect(1).toBe(2)
})
