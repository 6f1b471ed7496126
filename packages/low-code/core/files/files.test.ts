/*
 * Checks the rules for files and pictures on plain values: which uploads are refused and in whose
 * words, how a picture value is read and written back, which picture and ratio the settings yield,
 * and which type a preview gets. Only `mountOver` is replaced, so the preview test can look at the
 * parameters handed over without anything being drawn.
 */
import { expect, test, vi } from 'vitest'
import { ref } from 'vue'
import type { CompAttr } from '@/contracts/lowCode'
import { mountOver } from '@/common/navigation/mountOver'
import { firstPicture, givenRatio } from '../../parts/uploadimg/pictureSettings'
import { previewFile } from '../preview'
import { asTile, picturesOf, toPictureValue } from './pictures'
import { uploadLimits } from './uploadRules'

vi.mock('@/common/navigation/mountOver', () => ({ mountOver: vi.fn() }))

const attr = (more: object): CompAttr => ({ uid: 'fld00001', ...more })
const KB = 1024

test('each group of formats has its own limit, and the author has the word', () => {
  const rules = ref([{ type: 'FILE_TYPE_ERROR', message: '只收文档和图片', messageI18n: {} }])
  // The second group has no `fileSize`, so its limit comes out as NaN and no size is checked for
  // PNG.
  const groups = [{ fileFormat: ['PDF', 'DOCX'], fileSize: 10 }, { fileFormat: ['PNG'] }]
  const own = attr({ MAX_FILE_SIZE_LIMIT: '太大了' })
  const { check, accept } = uploadLimits(own, { rules } as never, { most: 3, groups })
  // Sizes count in bytes, limits in kilobytes: 10 stands for 10 * 1024 = 10240, which still
  // passes, while 10241 is refused. Endings are compared without regard to case, so "a.PDF" falls
  // under the same limit as "a.pdf".
  const faults = [
    check!({ name: 'a.exe', size: 1 }),
    check!({ name: 'a.pdf', size: 10 * KB }),
    check!({ name: 'a.PDF', size: 10 * KB + 1 }),
    check!({ name: 'a.png', size: 99 * KB }),
  ]
  expect(faults).toEqual(['只收文档和图片', '', '太大了', ''])
  expect(accept).toBe('.pdf,.docx,.png')
})

test('pictures are kept by id or path; what was never looked up stays in the value', () => {
  const byPath = { path: 'default/a.png' }
  expect(picturesOf({ detail: byPath })).toEqual([byPath])
  expect(picturesOf({ detail: { id: null, path: '' } })).toEqual([])
  // Only 2 has details here. The order comes from `ids`, and 1 and 88_1 turn into records with
  // nothing but an id, so writing them back loses none.
  const several = picturesOf({ detail: [{ id: '2', size: 5 }], ids: '1,2,88_1' })
  expect(toPictureValue(several, true)).toEqual({
    detail: [{ id: '1' }, { id: '2', size: 5 }, { id: '88_1' }],
    ids: '1,2,88_1',
  })
  expect(toPictureValue([], false)).toEqual({ detail: { id: null, path: '' } })
  expect(asTile({ id: 'default/b.png' })).toMatchObject({ id: 'default/b.png', path: 'default/b.png', type: 2 })
})

test('the first picture and the shape come from the settings', () => {
  const settings = { uploadImg: { id: '1' }, fieldImg: {}, fieldDetail: { defaultValue: '3' } }
  const first = (typeOfValue?: string) => firstPicture(attr({ ...settings, typeOfValue }))?.id
  // Without `typeOfValue` no picture is taken, although both sources are filled: "value" reads
  // `uploadImg`, "field" the default of `fieldDetail`.
  expect([first(), first('none'), first('value'), first('field')]).toEqual([undefined, undefined, '1', '3'])
  expect(givenRatio(attr({ cropperRadioType: 'fixed', fixedCropperRadio: '3:2' }))).toBe('3:2')
  expect(givenRatio(attr({}))).toBeUndefined()
})

test('a script opens a file by its name alone', async () => {
  await previewFile({ id: '7', filename: '交接班.PDF' })
  await previewFile({ id: '8', extention: 'mp4', filename: '演示' })
  expect(vi.mocked(mountOver).mock.calls.map(([, props]) => props?.params)).toMatchObject([
    { file: { id: '7', type: 1 } },
    { file: { id: '8', type: 6 } },
  ])
})
