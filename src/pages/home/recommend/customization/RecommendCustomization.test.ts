/*
 * Opens the layer in which members choose interests and columns, and checks that it saves only
 * what was loaded and chosen. A small server in the transport answers by the last part of the
 * path, can be told to fail one request, and records what was posted. The two handlers show what
 * the page is told.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { addTexts } from '@/common/i18n/i18n'
import { RequestFailure } from '@/common/request/failure'
import { setTransport } from '@/common/request/http'
import { root } from '@/common/root'
import shared from '@/common/texts/zh_cn.json'
import texts from '../texts/zh_cn.json'
import RecommendCustomization from './RecommendCustomization.vue'

// The tests find buttons and messages by their Chinese words, so the texts must be there before
// the layer is mounted.
addTexts({ zh_cn: { ...shared, ...texts }, en: {} })

const TAGS = [
  { id: '1', name: 'safety', typeId: 'x' },
  { id: '2', name: 'lean', typeId: 'x' },
]
let stored: Record<string, unknown>
/**
 * Method and last part of the path, such as "POST column"; empty when everything succeeds.
 */
let failing = ''
let saved: [path: string, body: unknown][]
const [onClosed, onChangeUser] = [vi.fn(), vi.fn()]
setTransport(async ({ url, method = 'GET', body }) => {
  const path = url.split('?')[0]!.split('/').pop()!
  // Comes before the recording, so a request that fails never counts as saved.
  if (failing === `${method} ${path}`) throw new RequestFailure(500, {}, 'broken')
  if (method === 'POST') saved.push([path, body])
  return { status: 200, body: method === 'GET' ? stored[path] : null }
})
beforeEach(() => {
  vi.clearAllMocks()
  Object.assign(root, { initLoading: true, loaded: false })
  // Keyed by the last part of the path. The member starts with the columns 8 and 4 and with both
  // interests, which belong to the group "X".
  stored = { column: { data: '[8,4]' }, topic: TAGS, front: [{ id: 'x', name: 'X' }], 'select-front': TAGS }
  failing = ''
  saved = []
})

async function open() {
  const layer = mount(RecommendCustomization, { props: { newUser: false, onClosed, onChangeUser } })
  await flushPromises()
  // Takes a function, so the element is looked up at the moment of the tap and not before an
  // earlier one has redrawn the layer.
  const tap = async (find: () => ReturnType<typeof layer.get>) => {
    await find().trigger('click')
    await flushPromises()
  }
  return {
    layer,
    tapSave: () => tap(() => layer.get('.ui-foot .ui-button:last-child')),
    // Chips are matched by how their text begins, since more may follow the name.
    tapChip: (name: string) => tap(() => layer.findAll('button').find((button) => button.text().startsWith(name))!),
  }
}

test.each(['GET column', 'GET topic'])(
  '%s fails: nothing can be saved over what the member has chosen',
  async (request) => {
    failing = request
    const { layer } = await open()
    await vi.waitFor(() => expect(layer.text()).toContain('加载失败'))
    // The foot holds the save button; without it, an empty list can't replace the stored one.
    expect(layer.find('.ui-foot').exists()).toBe(false)
  },
)

test('both are saved and told to the page; a failed save leaves the layer with its edits', async () => {
  const { tapSave, tapChip } = await open()
  await tapChip('lean')
  // The interests can still be saved in this attempt; only the columns fail.
  failing = 'POST column'
  await tapSave()
  expect(onClosed).not.toHaveBeenCalled()
  failing = ''
  await tapSave()
  // Only the last two count, because the failed attempt may have left a record of its own.
  expect(saved.slice(-2)).toEqual([
    ['topic', expect.anything()],
    ['column', expect.anything()],
  ])
  expect(JSON.stringify(saved.slice(-2))).toContain('[8,4]')
  expect(onChangeUser).toHaveBeenCalled()
  // Closed exactly once, with the chosen columns in their order, so the page needn't ask for them
  // again.
  expect(onClosed.mock.calls).toEqual([[[8, 4]]])
})

test('without any interest nothing is saved', async () => {
  const { tapSave, tapChip } = await open()
  // Both are chosen at the start, so these taps take them back.
  await tapChip('safety')
  await tapChip('lean')
  await tapSave()
  expect([saved, onClosed.mock.calls]).toEqual([[], []])
})

test('what is chosen shows by group, and a tap takes it back; the picker follows', async () => {
  const { layer, tapChip } = await open()
  await tapChip('选择兴趣')
  await tapChip('已选（2）')
  // Looked up in the document and on each use: the panel isn't searched for inside the layer, and
  // its content changes with the tap.
  const panel = () => document.querySelector<HTMLElement>('[role=dialog]')!
  expect(panel().textContent).toContain('X')
  ;[...panel().querySelectorAll('button')].find(({ textContent }) => textContent?.trim() === 'lean')!.click()
  await flushPromises()
  // The interest has left the panel, and the count in the layer behind it has gone from 2 to 1.
  expect([panel().textContent.includes('lean'), layer.text().includes('已选（1）')]).toEqual([false, true])
})
