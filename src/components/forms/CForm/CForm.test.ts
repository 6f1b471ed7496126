/*
 * Mounts the form's rows, uploader and section one by one and checks what they show and which
 * events they send. Most tests set props, act on the native input and compare the whole list of
 * emitted events, so an event too many fails as well as a missing one. The test of errors joins a
 * row with `useFieldErrors` in a small page, because the focus and the messages depend on both.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { toast } from '@/common/feedback/feedback'
import CFormItem from './CFormItem.vue'
import CFormItemUploader from './CFormItemUploader.vue'
import CFormSection from './CFormSection.vue'
import CFormStatusText from './CFormStatusText.vue'
import { useFieldErrors } from './useFieldErrors'

// Vitest lifts this above the imports, so the components get the fake toast as well and its
// message can be read.
vi.mock('@/common/feedback/feedback', () => ({ toast: vi.fn() }))

test.each(['Text', 'Textarea'] as const)('the last word of an input method is not lost: %s', async (type) => {
  const row = mount(CFormItem, { props: { type, value: '课', title: 'A' } })
  const field = row.get<HTMLInputElement>('input, textarea')
  await field.trigger('compositionstart')
  field.element.value = '课cheng'
  await field.trigger('input')
  field.element.value = '课程'
  await field.trigger('input')
  await field.trigger('compositionend')
  // While letters are being composed, each input event repeats the value from before; only the end
  // of the composition sends the new word.
  expect(row.emitted('input')).toEqual([['课'], ['课'], ['课程']])
})

test('a text area counts to its limit', async () => {
  const row = mount(CFormItem, { props: { type: 'Textarea', value: '' } })
  const counter = () => row.get('.c-form-max-length')
  expect(counter().text()).toBe('0/100')
  await row.setProps({ value: 'x'.repeat(100) })
  expect([counter().text(), counter().classes('full')]).toEqual(['100/100', true])
})

test('a link shows its hint, and tells of taps also while disabled', async () => {
  const row = mount(CFormItem, { props: { type: 'Link', value: '', placeholder: 'choose', disabled: true } })
  expect(row.text()).toContain('choose')
  expect(row.find('.icon-com-arrow-right').exists()).toBe(false)
  await row.get('button').trigger('click')
  // One event without arguments.
  expect(row.emitted('click')).toEqual([[]])
})

test('without a type there is the title with what stands beside it', () => {
  const row = mount(CFormItem, {
    props: { title: 'State' },
    slots: { default: () => mount(CFormStatusText, { props: { state: { status: 2, text: 'no' } } }).text() },
  })
  expect(row.text()).toBe('State no')
  expect(row.find('input, button').exists()).toBe(false)
})

test('pictures over the limit are refused by name of the limit, others go to the page', async () => {
  const onAfterRead = vi.fn()
  const field = mount(CFormItemUploader, { props: { maxCount: 2, maxlength: 1_572_864, onOnAfterRead: onAfterRead } })
  const pick = async (size: number) => {
    const file = new File(['x'], 'a.png', { type: 'image/png' })
    // A file's size is read-only and would be one byte here; covering it saves building megabytes
    // of content.
    Object.defineProperty(file, 'size', { value: size })
    const input = field.get<HTMLInputElement>('input')
    // `pick` runs twice on the same input, and a property that isn't configurable can't be defined
    // again with another list.
    Object.defineProperty(input.element, 'files', { value: [file], configurable: true })
    await input.trigger('change')
    await flushPromises()
  }
  await pick(2_000_000)
  // The limit of 1,572,864 bytes is 1.5 times 1024 times 1024, told as 1.5m.
  await vi.waitFor(() => expect(toast).toHaveBeenCalledWith(expect.stringMatching(/1\.5m$/)))
  // Has to stand before the second pick, which does reach the page.
  expect(onAfterRead).not.toHaveBeenCalled()
  await pick(1_000_000)
  await vi.waitFor(() => expect(onAfterRead).toHaveBeenCalledTimes(1))
})

test('the page gets the files of the uploader', async () => {
  const row = mount(CFormItemUploader, { props: { maxlength: 100 } })
  const input = row.get<HTMLInputElement>('input')
  Object.defineProperty(input.element, 'files', { value: [new File(['x'], 'a.png', { type: 'image/png' })] })
  await input.trigger('change')
  // From the outside in, the lists are the events, the arguments of one event, and the files.
  await vi.waitFor(() =>
    expect(row.emitted('onInput')).toEqual([[[expect.objectContaining({ file: expect.any(File) })]]]),
  )
})

test('numbers go out as numbers, also while they are being written', async () => {
  // Each number comes back as the new prop, as with v-model. The field must still show `1.` while
  // its value is 1, or nobody could write the decimals.
  const row = mount(CFormItem, {
    props: {
      type: 'Number' as const,
      decimals: 1,
      value: null,
      'onUpdate:value': (value: unknown) => row.setProps({ value: value as number }),
    },
  })
  const field = row.get<HTMLInputElement>('input')
  const shown = []
  // The Chinese full stop becomes a point, the x is dropped, 1.56 is cut to its one decimal rather
  // than rounded, and an empty field gives null instead of 0.
  for (const typed of ['1', '1。', '1.5x', '1.56', '']) {
    await field.setValue(typed)
    shown.push(field.element.value)
  }
  expect(shown).toEqual(['1', '1.', '1.5', '1.5', ''])
  expect(row.emitted('input')).toEqual([[1], [1], [1.5], [1.5], [null]])
  await row.setProps({ value: 7 })
  expect(field.element.value).toBe('7')
})

test('several choices come in the order of the options', async () => {
  const options = ['a', 'b', 'c'].map((value) => ({ value, text: value }))
  const row = mount(CFormItem, { props: { type: 'Choices', value: ['c'], options } })
  const boxes = row.findAll('input')
  // The prop stays at c, as nothing feeds the answers back. Ticking a therefore gives a and c, and
  // the change of c afterwards gives an empty list, not a alone.
  await boxes[0]!.trigger('change')
  await boxes[2]!.trigger('change')
  expect(row.emitted('input')).toEqual([[['a', 'c']], [[]]])
})

test('an error is told in the row, and only from the first try to send on', async () => {
  const name = ref('')
  const page = mount(
    defineComponent({
      setup() {
        // The rule `else` is false, so it never counts as an error.
        const { errors, check } = useFieldErrors(() => ({ name: !name.value && 'missing', else: false }))
        return () => [
          h(CFormItem, { type: 'Text', title: 'Name', error: errors.value.name }),
          h('button', { onClick: check }),
        ]
      },
    }),
    { attachTo: document.body },
  )
  expect(page.text()).not.toContain('missing')
  await page.findAll('button').pop()!.trigger('click')
  // `check` moves the focus one tick later, when the row has drawn its `aria-invalid`.
  await flushPromises()
  const field = page.get('input')
  // This needs the page attached to the document: the field is searched for there, and a detached
  // one can't take the focus.
  expect(document.activeElement).toBe(field.element)
  expect([field.attributes('aria-invalid'), page.get(`[id="${field.attributes('aria-describedby')}"]`).text()]).toEqual(
    ['true', 'missing'],
  )
  name.value = 'x'
  await flushPromises()
  // No second `check` is needed: the rules read `name`, so the errors are worked out anew when it
  // changes.
  expect([page.text().includes('missing'), field.attributes('aria-invalid')]).toEqual([false, undefined])
  // Left in the document, the page would be found by whatever looks there next.
  page.unmount()
})

test('a section sets only what it is given', () => {
  expect(mount(CFormSection, { props: { bgColor: '#fff' } }).attributes('style')).toBe('--form-bg-color: #fff;')
  expect(mount(CFormSection).attributes('style')).toBeUndefined()
})
