import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import WordsField from './WordsField.vue'

test('a line break leaves no trace, however the keyboard made it', async () => {
  const field = mount(WordsField, { props: { modelValue: 'Lean', label: 'Title', max: 60 } })
  const area = field.get('textarea')
  // Keyboards of phones enter it without telling which key it was.
  await area.setValue('Lean\n')
  expect(area.element.value).toBe('Lean')
  await area.setValue('Lean\r\nat work')
  expect(field.emitted('update:modelValue')).toEqual([['Lean at work']])
})
