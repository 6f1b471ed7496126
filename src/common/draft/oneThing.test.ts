import { flushPromises } from '@vue/test-utils'
import fc from 'fast-check'
import { expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { forgetMember } from '@/common/identity/forget'
import { setTransport } from '@/common/request/http'
import { sendOnce } from '@/common/request/sendOnce.api'
import { root } from '@/common/root'
import { useDraft } from './useDraft'

const phone = vi.hoisted(() => ({ hasRoom: true }))
vi.mock('@/common/stored', async (load) => {
  const own = await load<typeof import('@/common/stored')>()
  return { ...own, keepStored: (key: string, value: unknown) => phone.hasRoom && own.keepStored(key, value) }
})

/** Others are drawn with `SEED=7 RUNS=20000`. */
const { SEED = '1', RUNS = '500' } = process.env
/** What members do. Of what they send the answer comes, gets lost or is late; or the service is down, or refuses it. */
const ACTS = [
  ...['write', 'write', 'write', 'empty', 'choose', 'leave', 'leave', 'leave', 'reload', 'open another'],
  ...['send: late', 'send: late', 'late answer', 'late answer', 'send: lost', 'send: down', 'send: refused', 'send'],
  ...['another member', 'room or none'],
]
/** One from its first word until it stands, or no word of it is left; however often it is changed, left and sent. */
interface Thing {
  stored?: string
}
/** No two words are the same. */
let count = 0

async function live(acts: string[]): Promise<void> {
  localStorage.clear()
  phone.hasRoom = true
  const things: Thing[] = []
  /** What the next visit has to find, by member and form. */
  const kept = new Map<string, { thing?: Thing; text: string; topic: number }>()
  const service = new Map<string, string>()
  const late: (() => void)[] = []
  let [member, name, way] = ['1', 'a', '']
  let page: ReturnType<typeof open> | undefined

  setTransport(async ({ body }) => {
    const { requestId, text } = JSON.parse(body as string) as Record<string, string>
    if (way === 'refused') return { status: 422, body: '{}' }
    if (way !== 'down') service.set(requestId!, text!)
    if (way === 'down' || way === 'lost') throw new Error(way)
    if (way === 'late') await new Promise<void>((answer) => late.push(answer))
    return { status: 200, body: '{}' }
  })

  function open() {
    root.global.currentUser = { id: member } as typeof root.global.currentUser
    const [scope, form, key] = [effectScope(), reactive({ text: '', topic: 0 }), member + name]
    const draft = scope.run(() => useDraft('post', name, 1, form, () => form.text))!
    const { thing, ...found } = kept.get(key) ?? { text: '', topic: 0 }
    expect(form).toEqual(found)
    return { scope, form, draft, key, thing, isSending: false }
  }
  function leave(): void {
    page?.scope.stop()
    page = undefined
  }
  function write(own: NonNullable<typeof page>, change: { text: string } | { topic: number }): void {
    if (own.isSending) return
    const { text, topic } = Object.assign(own.form, change)
    if (!text) own.thing = undefined
    else if (!own.thing) things.push((own.thing = {}))
    if (!text && !topic) kept.delete(own.key)
    else if (phone.hasRoom) kept.set(own.key, { thing: own.thing, text, topic })
  }
  async function send(own: NonNullable<typeof page>): Promise<void> {
    const { thing, form, draft, key } = own
    if (!thing || own.isSending) return
    const [{ text }, sent] = [form, kept.get(key)]
    own.isSending = true
    try {
      if (way !== 'refused' && way !== 'down') thing.stored = text
      await sendOnce('api/v1/posts', { text }, undefined, form)
      draft.clear()
      if (kept.get(key) === sent) kept.delete(key)
      if (page === own) leave()
    } catch {
      own.isSending = false
    }
  }
  async function act(what: string): Promise<void> {
    const verb = what.split(': ')[0]!
    way = what.split(': ')[1] ?? ''
    if (['leave', 'reload', 'open another', 'another member'].includes(verb)) leave()
    if (verb === 'reload') late.length = 0
    if (verb === 'open another') name = name === 'a' ? 'b' : 'a'
    if (verb === 'another member') forgetMember()
    if (verb === 'another member') member = member === '1' ? '2' : '1'
    if (verb === 'room or none') phone.hasRoom = !phone.hasRoom
    if (verb === 'late answer') late.shift()?.()
    if (['write', 'empty', 'choose', 'send'].includes(verb)) page ??= open()
    if (verb === 'write') write(page!, { text: `${page!.form.text}${++count} ` })
    if (verb === 'empty' && page!.form.text) write(page!, { text: '' })
    if (verb === 'choose') write(page!, { topic: ++count })
    if (verb === 'send') void send(page!)
    await flushPromises()
  }

  // In the end everybody sends what is left.
  for (const what of [...acts, 'leave']) await act(what)
  phone.hasRoom = true
  for (const key of [...kept.keys()]) {
    ;[member, name] = [key[0]!, key[1]!]
    for (const what of ['send', 'leave']) await act(what)
  }
  expect([...service.values()].sort()).toEqual(things.flatMap(({ stored }) => stored ?? []).sort())
}

test('whatever is written stands once, with its last words, and none of them is lost', async () => {
  // The first request waits for code of its own.
  await sendOnce('api/v1/posts', {}).catch(() => undefined)
  const acts = fc.array(fc.constantFrom(...ACTS), { maxLength: 25, size: 'max' })
  await fc.assert(fc.asyncProperty(acts, live), { seed: Number(SEED), numRuns: Number(RUNS) })
}, 600_000)
