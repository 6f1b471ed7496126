import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { effectScope, reactive } from 'vue'
import { emptyArticle } from '../shared/knowledgeOperation.store'
import { useServerDraft } from './useServerDraft'

const server = vi.hoisted(() => ({
  drafts: {} as Record<string, Record<string, string>>,
  isDown: false,
  answer: async <T>(work: () => T) => {
    if (server.isDown) throw new Error('down')
    return work()
  },
}))
vi.mock('../shared/community.api', () => ({
  getDraft: ({ shareId }: { shareId: string }) => server.answer(() => server.drafts[shareId] ?? null),
  saveDraft: (draft: Record<string, string>) =>
    server.answer(() => (server.drafts[draft.shareId!] = { ...draft, id: '1', topics: undefined as never })),
  deleteDraft: () => server.answer(() => (server.drafts = {})),
}))

const MINUTE = 60_000
let scope = effectScope()
beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  server.drafts = {}
  server.isDown = false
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

test('an empty article sends nothing; what changed goes out once a minute', async () => {
  const { form } = write()
  await minute()
  expect(server.drafts).toEqual({})
  form.title = 'a'
  await minute()
  expect(server.drafts['3']).toMatchObject({ title: 'a' })
})

test('a stored draft is never replaced before the member has chosen, nor after it could not be read', async () => {
  server.drafts = { 3: { id: '7', title: 'old', content: '<p>old</p>' } }
  server.isDown = true
  const { form, draft } = write('new')
  await minute()
  server.isDown = false
  await minute()
  await minute()
  expect([draft.offer.value?.title, server.drafts['3']!.title]).toEqual(['old', 'old'])
  await expect(draft.save()).rejects.toThrow()
  draft.takeOffer()
  expect([form.title, form.content]).toEqual(['new', '<p><strong>old</strong></p><p>old</p>'])
  await minute()
  expect(server.drafts['3']).toMatchObject({ title: 'new' })
})

test('the words that this phone sent itself are not offered to it again; published, nothing is left of them', async () => {
  const first = write('a')
  await minute()
  // The answer got lost, and more was written since.
  first.form.title = 'ab'
  const again = scope.run(() => useServerDraft(first.form, () => undefined))!
  await vi.advanceTimersByTimeAsync(0)
  expect(again.offer.value).toBeUndefined()
  await again.clear()
  expect(server.drafts).toEqual({})
})
