/*
 * Mounts the `AppCustom` block over a fake transport and checks its tabs, its AI marks and its
 * reloading in the designer. Each test sets a transport of its own, draws the block and waits for
 * its text, since the items arrive only after mounting. The transport is reset after each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { setTransport } from '@/common/request/http'
import type { EventBus } from '../../base/widget.types'
import AppCustom from './AppCustom.vue'
import type { CustomParams } from './customContent.types'

afterEach(() => setTransport())

/**
 * The ids of the tags turn up in the addresses as module ids, which is how a transport can tell
 * one tab from another.
 */
const tagList = [
  { id: 'full', name: 'Full' },
  { id: 'none', name: 'None' },
]
/**
 * One name serves as id, `dataId` and text, so an item can be followed from the answer to the
 * screen. Kind 99, used where the kind plays no part, has no entry in `customSourceTable`.
 */
const item = (dataType: number, dataName: string) => ({ id: dataName, dataType, dataId: dataName, sort: 1, dataName })
function draw(settings: CustomParams, more: { preview?: boolean; eventBus?: EventBus } = {}) {
  return mount(AppCustom, {
    props: {
      compData: { key: 'k', extraParam: settings, compAttr: settings, options: { name: 'AppCustom' } },
      ...more,
    },
  })
}

test('an empty tag doesn’t take the way to the others away', async () => {
  // Only the tag `full` has an item; `none` is answered with an empty list.
  setTransport(async ({ url }) => ({
    status: 200,
    body: url.includes('moduleHomeConfigId=full') ? [item(99, 'Safety')] : [],
  }))
  const block = draw({ style: 5, optimized: true, tagList })
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
  await block.findAll('[role=tab]')[1]!.trigger('click')
  await vi.waitFor(() => expect(block.text()).not.toContain('Safety'))
  // This click is the point of the test: if the tabs went away along with the items, there would
  // be nothing left to tap.
  await block.findAll('[role=tab]')[0]!.trigger('click')
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
})

test('while a tag is open the administrator moves it, then takes it away', async () => {
  // Each item is named after the module id in its address, so the text on screen tells whose items
  // were loaded.
  setTransport(async ({ url }) => ({ status: 200, body: [item(99, `in ${/ConfigId=(\w+)/.exec(url)![1]}`)] }))
  const block = draw({ style: 5, optimized: true, tagList })
  await vi.waitFor(() => expect(block.text()).toContain('in full'))
  await block.findAll('[role=tab]')[1]!.trigger('click')
  const [full, open] = tagList
  // First the open tag moves from second place to first, and a selection kept by position would
  // jump to Full. Then the open tag is gone, and the one that is left has to be selected and
  // loaded.
  for (const [tags, name, text] of [
    [[open!, full!], 'None', 'in none'],
    [[full!], 'Full', 'in full'],
  ] as const) {
    // Fresh settings go to the block that is already mounted, so the selection has to outlive the
    // change of props.
    const settings = { style: 5, optimized: true, tagList: [...tags] }
    await block.setProps({ compData: { extraParam: settings, compAttr: settings, options: { name: 'AppCustom' } } })
    await vi.waitFor(() => expect(block.text()).toContain(text))
    expect(block.get('[aria-selected=true]').text()).toBe(name)
  }
})

test('items that a tutor belongs to bear the AI mark', async () => {
  const getAiMarker = vi.fn(async (_kind: number, id: string) => id === 'Safety')
  serveActions({ getAiMarker: async () => ({ getAiMarker }) })
  // Only the address of the picked items gives any; every other request gets an empty list, so
  // names and marks rest on the items as picked.
  setTransport(async ({ url }) => ({
    status: 200,
    body: url.includes('home-content') ? [item(9, 'Safety'), item(3, 'Final'), item(4, 'Survey')] : [],
  }))
  const block = draw({ style: 1, moduleUniqeId: 'm' })
  await vi.waitFor(() => expect(block.findAll('.mark')).toHaveLength(1))
  // The marker counts kinds in its own way: `dataType` 9 is asked for as 2, and 3 as 4, while the
  // survey with 4 isn't asked for at all. Only Safety is answered with true, hence the single
  // mark.
  expect(getAiMarker.mock.calls).toEqual([
    [2, 'Safety'],
    [4, 'Final'],
  ])
})

test('in the designer the shown tab loads again when its panel says so, and no other', async () => {
  const heard = new Map<string, (payload: never) => void>()
  // The map holds one listener for each event, so a second one under the same name would replace
  // the first.
  const eventBus: EventBus = { $on: (event, hear) => heard.set(event, hear), $off: (event) => heard.delete(event) }
  const asked = vi.fn()
  setTransport(async ({ url }) => {
    asked(url)
    return { status: 200, body: { items: [item(99, 'Safety')] } }
  })
  // With the module `m` given none has to be made, so `asked` counts nothing but the loading of
  // items.
  const block = draw({ style: 5, optimized: true, moduleUniqeId: 'm', tagList }, { preview: true, eventBus })
  await vi.waitFor(() => expect(block.text()).toContain('Safety'))
  // `none` isn't the shown tab, so the count stays at 1; `full` is, and its items are asked for a
  // second time.
  for (const [tab, times] of [
    ['none', 1],
    ['full', 2],
  ] as const) {
    heard.get('UPDATE_RENDER_TABk')!(tab as never)
    await flushPromises()
    expect(asked).toHaveBeenCalledTimes(times)
  }
})
