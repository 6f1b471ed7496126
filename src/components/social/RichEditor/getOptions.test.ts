/*
 * Checks how the defaults, a scene and a field's own options come together, comparing toolbars by
 * the first key of each group.
 */
import { expect, test } from 'vitest'
import { getOptions } from './getOptions'
import type { RichTextOptions } from './richText.types'

/**
 * Only the first item of a group counts: `[{ color: [] }, { background: [] }]` is known as
 * `color`.
 */
const keysOf = ({ modules }: RichTextOptions) =>
  (modules!.toolbar as (string | Record<string, unknown>)[][]).map(([item]) =>
    typeof item === 'string' ? item : Object.keys(item!)[0],
  )

test('the article field adds its own buttons in the order of all, anew each time', () => {
  const tap = () => undefined
  const own: RichTextOptions = {
    scenesType: 'ARTICLE',
    modules: { toolbar: [['video'], ['image']], 'image-toolbar': { toolbarClick: tap } },
  }
  // The second round would show the video and image buttons twice if the first had written into
  // anything shared.
  for (const made of [getOptions(own), getOptions(own)]) {
    expect(keysOf(made)).toEqual(
      'size color bold italic underline code-block align list list line-height link image video fullscreen'.split(' '),
    )
    expect(made).toMatchObject({ max: 20_000, minHeight: 200, modules: { 'image-toolbar': { toolbarClick: tap } } })
  }
})

// FORUM brings its own `modules`, so one group remains of the usual 13, while `minHeight` still
// comes from the defaults.
test.each<[RichTextOptions | undefined, Partial<RichTextOptions>, groups: number]>([
  [undefined, { excludeLengthRule: ['wrap'], placeholder: '...' }, 13],
  [{ scenesType: 'FORUM' }, { excludeLengthRule: ['wrap'], minHeight: 200 }, 1],
  [{ excludeLengthRule: ['space'] }, { excludeLengthRule: ['wrap', 'space'] }, 13],
  [{ excludeLengthRule: ['space'], assignType: 'assign' }, { excludeLengthRule: ['space'] }, 13],
  [{ scenesType: 'OTHER' as 'FORUM' }, {}, 13],
])('%o', (options, expected, groups) => {
  const made = getOptions(options)
  expect(made).toMatchObject(expected)
  expect(keysOf(made)).toHaveLength(groups)
})
