import { expect, test } from 'vitest'
import { fieldsOf, setDefaultFormItem, type FormField } from './formSchema'

const field = (model?: string): FormField => ({ type: 'input', model, key: model ?? 'caption', options: {} })
const grid = (...columns: [span: number, ...FormField[]][]): FormField => ({
  type: 'grid',
  options: {},
  columns: columns.map(([span, ...list]) => ({ span, list })),
})

test('columns of settings that aren’t wanted go with the captions in front of them', () => {
  const list = [
    grid([4, field()], [20, field('title')], [4, field()], [20, field('size')]),
    grid([4, field()], [20, grid([24, field('size')])]),
  ]
  setDefaultFormItem(list, ['title'])
  expect(
    fieldsOf(list)
      .filter(({ type, options }) => type !== 'grid' && !options.hidden)
      .map(({ model }) => model),
  ).toEqual([undefined, 'title'])
})
