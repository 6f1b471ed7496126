import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import CFormItem from './CFormItem.vue'
import CFormItemUploader from './CFormItemUploader.vue'
import CFormSection from './CFormSection.vue'
import CFormStatusText from './CFormStatusText.vue'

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
  expect(row.emitted('click')).toEqual([[]])
})

test('without a type there is the title with what stands beside it', () => {
  const row = mount(CFormItem, { props: { title: 'State' }, slots: { default: () => mount(CFormStatusText, { props: { state: { status: 2, text: 'no' } } }).text() } })
  expect(row.text()).toBe('State no')
  expect(row.find('input, button').exists()).toBe(false)
})

test('pictures over the limit are refused by name of the limit, others go to the page', async () => {
  const onAfterRead = vi.fn()
  const field = mount(CFormItemUploader, { props: { maxCount: 2, maxlength: 1_572_864, onOnAfterRead: onAfterRead } })
  const pick = async (size: number) => {
    const file = new File(['x'], 'a.png', { type: 'image/png' })
    Object.defineProperty(file, 'size', { value: size })
    const input = field.get<HTMLInputElement>('input')
    Object.defineProperty(input.element, 'files', { value: [file], configurable: true })
    await input.trigger('change')
    await flushPromises()
  }
  await pick(2_000_000)
  await vi.waitFor(() => expect(toast).toHaveBeenCalledWith(expect.stringMatching(/1\.5m$/)))
  expect(onAfterRead).not.toHaveBeenCalled()
  await pick(1_000_000)
  await vi.waitFor(() => expect(onAfterRead).toHaveBeenCalledTimes(1))
})

test('a section sets only what it is given', () => {
  expect(mount(CFormSection, { props: { bgColor: '#fff' } }).attributes('style')).toBe('--form-bg-color: #fff;')
  expect(mount(CFormSection).attributes('style')).toBeUndefined()
})
