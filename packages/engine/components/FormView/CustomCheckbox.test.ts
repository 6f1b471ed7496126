import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import CustomCheckbox from './CustomCheckbox.vue'

test('one option always stays ticked; the values stand in the order of the options', async () => {
  const options = ['a', 'b', 'c'].map((value) => ({ value, label: value }))
  const list = mount(CustomCheckbox, { props: { value: { value: ['b'], options }, inColumns: true } })
  const disabled = () => list.findAll('input').map((box) => box.attributes('disabled') !== undefined)
  expect(disabled()).toEqual([false, true, false])
  await list.findAll('input')[0]!.setValue(true)
  const [[changed]] = list.emitted('change') as [[{ value: string[]; options: typeof options }]]
  expect(changed.value).toEqual(['a', 'b'])
  await list.setProps({ value: changed })
  expect(disabled()).toEqual([false, false, false])
})
