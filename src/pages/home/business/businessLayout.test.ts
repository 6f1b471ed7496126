/*
 * Checks how stored home settings become something that can be drawn: codes of open details, the
 * choice of canvas, the renewal of older blocks and the reading of damaged layouts. The first
 * tests call pure functions; the last goes through the faked transport.
 */
import { expect, test } from 'vitest'
import type { BlockConfig } from '@/contracts/engine'
import { setTransport } from '@/common/request/http'
import { branchPageOf, canvasOf, layoutOf } from './businessLayout'
import { detailBrowse } from './detailBrowse'
import { resetHomeData } from './legacyBlocks'

// Unknown codes are dropped, and text that can't be parsed counts as an empty list.
test.each([
  ['[1,3]', { course: true, train: true }],
  ['[9]', {}],
  ['broken', {}],
  [undefined, {}],
])('details open to guests: %s', (text, kinds) => expect(detailBrowse(text)).toEqual(kinds))

const page = (canvasPageConfigId: string, activate = false, type = 2) => ({
  id: canvasPageConfigId,
  type,
  canvasPageConfigId,
  extraParam: JSON.stringify({ activate }),
})

// Only an active page of type 2 with a canvas id wins; everything else falls back to
// `pcCanvasJson`.
test.each([
  ['the active page', [page('a'), page('b', true)], { canvasId: 'b', defaultPage: false }],
  ['no active page', [page('a')], { canvasId: 'own', defaultPage: true }],
  ['only a computer page active', [page('a', true, 1)], { canvasId: 'own', defaultPage: true }],
  [
    'an active page without a canvas',
    [{ id: 'a', type: 2, extraParam: '{"activate":true}' }],
    { canvasId: 'own', defaultPage: true },
  ],
])('%s decides the canvas', (_, homePageJson, canvas) =>
  expect(canvasOf({ homePageJson, pcCanvasJson: 'own' })).toEqual(canvas),
)

/**
 * Wraps one block in a minimal layout and takes it out again. Without `compAttr` it counts as
 * older.
 */
const renewed = (block: Partial<BlockConfig>) =>
  Object.values(
    resetHomeData({ renderList: [{ '0x1-0x3': { name: 'AppCustom', extraParam: {}, ...block } }] }).renderList[0]!,
  )[0]!

test('older blocks get the settings of today, others stay as stored', () => {
  expect(renewed({ secondCode: 'custom', extraParam: { style: '5' } })).toMatchObject({
    client: 2,
    extraParam: { style: '4', moreName: '查看全部', showMore: true },
  })
  // The second code renames the block before its settings are chosen, so those of `AppNewest`
  // apply: style 3 becomes 2, the text `'2'` a number, and the missing type `'0'`.
  expect(renewed({ secondCode: 'newest', extraParam: { style: 3, dataRange: '2' } })).toMatchObject({
    name: 'AppNewest',
    oldName: 'AppCustom',
    extraParam: { style: 2, dataRange: 2, type: '0' },
  })
  // `compAttr` alone marks a block as current, so even style `'5'` stays.
  const stored = { name: 'AppCustom', compAttr: {}, extraParam: { style: '5' } }
  expect(renewed(stored)).toEqual(stored)
})

test.each([
  ['never composed', '', []],
  ['emptied', null, []],
  [
    'with an entry that lost its block',
    JSON.stringify({ renderList: [null, { '2x3-0x3': null }, { '4x5-0x3': { name: 'AppNews', compAttr: {} } }] }),
    [{ '4x5-0x3': { name: 'AppNews', compAttr: {} } }],
  ],
])('a page %s takes no home down', async (_, layout, renderList) => {
  setTransport(async () => ({
    status: 200,
    body: { id: '1', layout, pageRelation: [{ canvasPageConfigId: 'shelf' }] },
  }))
  expect(await layoutOf({ pcCanvasJson: 'own' })).toEqual({ renderList })
  expect((await branchPageOf('1', 'shelf')).layout).toEqual({ renderList })
  // An id outside `pageRelation` gives an empty layout before any canvas is requested.
  expect((await branchPageOf('1', 'another branch’s')).layout).toEqual({ renderList: [] })
  setTransport()
})
