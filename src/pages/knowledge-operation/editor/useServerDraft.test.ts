/*
 * Runs the composable on fake time against drafts held in memory under the sharer's id, which
 * `write` sets to '3'. `write` starts it in a scope that `afterEach` stops, so no interval
 * outlives its test. `minute` moves the clock by one sending interval and lets the promises in
 * between settle. The tests then compare what lies in `server.drafts` with what the form holds.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { emptyArticle } from '../shared/knowledgeOperation.store'
import { useServerDraft } from './useServerDraft'

/**
 * `vi.mock` is moved above the imports, so the object its factory uses has to be hoisted as well.
 */
const server = vi.hoisted(() => ({ drafts: {} as Record<string, Record<string, string>>, isDown: false }))
vi.mock('../shared/community.api', () => ({
  getDraft: async ({ shareId }: { shareId: string }) => {
    if (server.isDown) throw new Error('down')
    return server.drafts[shareId] ?? null
  },
  // The id makes it count as a stored draft: one without an id is neither offered nor deleted.
  saveDraft: async (draft: Record<string, string>) =>
    (server.drafts[draft.shareId!] = { ...draft, id: '1', topics: undefined as never }),
  deleteDraft: async () => (server.drafts = {}),
}))

const MINUTE = 60_000
let scope = effectScope()
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  Object.assign(server, { drafts: {}, isDown: false })
  scope = effectScope()
})
afterEach(() => {
  scope.stop()
  vi.useRealTimers()
})
function write(title = '') {
  const form = reactive({ ...emptyArticle(), title, sharer: { id: '3' } })
  return { form, draft: scope.run(() => useServerDraft(form, () => undefined))! }
}
const minute = () => vi.advanceTimersByTimeAsync(MINUTE)

test('an empty article sends nothing; what changed goes out once, also where another phone goes on with it', async () => {
  const { form, draft } = write()
  await minute()
  expect(server.drafts).toEqual({})
  form.title = 'a'
  await minute()
  expect(server.drafts['3']).toMatchObject({ title: 'a' })
  // Another phone's words. The form still equals what was last sent, so neither the timer nor
  // `save` may write over them.
  server.drafts['3'] = { title: 'ab' }
  await minute()
  await draft.save()
  expect(server.drafts['3']).toEqual({ title: 'ab' })
})

test.each([
  ['was left waiting', false],
  ['could not be read', true],
])('a stored draft that %s is neither replaced nor deleted before the member has chosen', async (_, isDown) => {
  server.drafts = { 3: { id: '7', title: 'old', content: 'old' } }
  server.isDown = isDown
  const { form, draft } = write()
  // Lets the first look settle without reaching the minute timer.
  await vi.advanceTimersByTimeAsync(0)
  Object.assign(form, { title: 'new', content: 'new' })
  await minute()
  // Both cases leave `keptUnder` empty, one with an offer open and one with a failed look, and
  // `save` throws on that.
  await expect(draft.save()).rejects.toThrow()
  server.isDown = false
  // With `keptUnder` empty it deletes nothing, but it stops the first timer: what is sent later
  // comes from `again`.
  await draft.clear()
  const again = scope.run(() => useServerDraft(form, () => undefined))!
  await minute()
  expect([again.offer.value?.title, server.drafts['3']!.title]).toEqual(['old', 'old'])
  again.takeOffer()
  // The offer replaces the title, while the typed content is put behind the stored one: 'old' +
  // 'new'.
  expect(form).toMatchObject({ title: 'old', content: 'oldnew' })
  form.title = 'newer'
  await minute()
  expect(server.drafts['3']).toMatchObject({ title: 'newer' })
})

test('whoever finds their words on the phone is offered no others; published, nothing is left of them', async () => {
  const first = write('a')
  await minute()
  const again = scope.run(() => useServerDraft(first.form, () => undefined))!
  await vi.advanceTimersByTimeAsync(0)
  // The form was already kept under '3', so the second look returns before it asks the server.
  expect(again.offer.value).toBeUndefined()
  await again.clear()
  // Its page may be kept for an earlier step of the history.
  await minute()
  // The first timer still runs, but its text equals what it sent before, so the deleted draft
  // stays away.
  expect(server.drafts).toEqual({})
})
