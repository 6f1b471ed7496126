/*
 * Takes text with markup characters and line breaks through the field and back, comparing both
 * what a reader sees and what a second field opens with.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import DescriptionField from './DescriptionField.vue'

test('words typed in the plain field are read, and opened again, as they were typed', async () => {
  const typed = '转速<b 时停机，进给 <F100 & "x"\n\n<i>第二行</i>'
  const open = (modelValue: string) => mount(DescriptionField, { props: { modelValue } })
  const field = open('')
  await field.find('textarea').setValue(typed)
  const stored = field.emitted<[string]>('update:modelValue')!.at(-1)![0]
  const shown = document.createElement('div')
  // A br element adds nothing to textContent, so breaks become newlines before the comparison.
  shown.innerHTML = stored.replace(/<br>/g, '\n')
  expect(shown.textContent).toBe(typed)
  expect(open(stored).find('textarea').element.value).toBe(typed)
  // What isn't words alone opens in an editor.
  expect(open('上午&nbsp;九点&#xemoji7;').find('textarea').exists()).toBe(false)
})
