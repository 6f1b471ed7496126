/*
 * Drives a mounted filter box by pressing its labels and buttons or calling its methods, then
 * checks the events it emits and the chips it shows. `show` mounts the box and notes it in `open`,
 * from which `afterEach` unmounts it. The readers it returns look up chips and results anew at
 * each call.
 */
import { mount } from '@vue/test-utils'
import { afterEach, expect, test } from 'vitest'
import { nextTick } from 'vue'
import { setLanguage, t } from '@/common/i18n/i18n'
import type { FilterGroup } from './filters'
import ListFilterBox from './ListFilterBox.vue'

const status = (filterValue: number | string = 0): FilterGroup => ({
  title: 'Status',
  paramName: 'status',
  filterValue,
  items: [
    { name: 'All', value: 0, isShowAll: true },
    { name: 'Open', value: 1 },
    { name: 'Old', value: 2, hide: 1 },
  ],
})
const type = (): FilterGroup => ({
  title: 'Type',
  paramName: 'type',
  filterValue: 'a',
  items: [
    { name: 'A', value: 'a' },
    { name: 'B', value: 'b' },
  ],
})

const open: { unmount: () => void }[] = []
// `splice(0)` empties the list as it unmounts; a box left in the body could answer the next test's
// `click`, which searches the whole document.
afterEach(() => open.splice(0).forEach((box) => box.unmount()))
async function show(filters: FilterGroup[], more: Record<string, unknown> = {}) {
  const box = mount(ListFilterBox, { props: { filters, value: true, ...more }, attachTo: document.body })
  open.push(box)
  await nextTick()
  const click = async (text: string) => {
    const found = [...document.querySelectorAll<HTMLElement>('label, button')].find(
      (element) => element.textContent === text,
    )!
    found.click()
    await nextTick()
  }
  return {
    box,
    click,
    chips: () => box.findAll('.chip').map((chip) => chip.text()),
    results: () => (box.emitted('onFilterChecked') ?? []).map(([result]) => result),
  }
}

test('confirming reports each group and shows chips; removing one takes its default back', async () => {
  const { box, click, chips, results } = await show([status(), type()])
  expect(document.body.textContent).not.toContain('Old')
  await click('Open')
  await click('B')
  expect([box.emitted('onValueChange')?.length, results()]).toEqual([2, []])
  await click(t('mrl.105044'))
  expect([chips(), box.emitted('update:value')]).toEqual([['Open', 'B'], [[false]]])
  // Removing the first chip takes status from 1 back to 0 and reports at once, without a confirm;
  // type keeps 'b'.
  await box.findAll('.chip')[0]!.trigger('click')
  expect(results()).toEqual([
    { status: 1, type: 'b' },
    { status: 0, type: 'b' },
  ])
  expect([chips(), box.emitted('onDeleteItem')]).toEqual([['B'], [[0]]])
})

test('texts that arrive late leave the choice as it is; a page that names another default changes it', async () => {
  const { box, click, results } = await show([status(), type()])
  await click('Open')
  // Only the title differs and the default is still 0, so the chosen 1 stays; `status(2)` below
  // names another default and replaces it, even though that option is hidden.
  await box.setProps({ filters: [{ ...status(), title: '状态' }, type()] })
  await click(t('mrl.105044'))
  await box.setProps({ filters: [status(2), type()] })
  await click(t('mrl.105044'))
  expect(results()).toEqual([
    { status: 1, type: 'a' },
    { status: 2, type: 'a' },
  ])
})

test.each([
  [false, []],
  [true, ['AllStatus']],
])('after a reset the box stays open, and chips stay only with isResetClear: %s', async (isResetClear, left) => {
  const { box, click, chips, results } = await show([status()], { isResetClear })
  await click('Open')
  await click('重置')
  expect([box.emitted('onReset')?.length, box.emitted('input')]).toEqual([1, undefined])
  await click(t('mrl.105044'))
  // The default 0 is reported either way; 'AllStatus' is the option's name and the group's title,
  // joined without a space outside English.
  expect([results(), chips()]).toEqual([[{ status: 0 }], left])
})

test('each box has defaults of its own, also those that its page sets while it mounts', async () => {
  const first = status(1)
  const { box, results } = await show([first])
  const { box: other } = await show([{ ...status(), filterValue: 2 }])
  other.vm.resetFilter()
  // The value goes from 1 to 0 and back to this box's own 1; a default shared by `paramName` would
  // bring in the other box's 2.
  box.vm.resetFilterToValue('status', 0)
  box.vm.resetFilter('status')
  box.vm.doSubmit()
  expect(results()).toEqual([{ status: 1 }])
  const late = status(0)
  const made = mount(ListFilterBox, { props: { filters: [late] } })
  // Changed after mounting but before the next tick: the first submit still reports 0, while the
  // reset goes to 1.
  late.filterValue = 1
  await nextTick()
  made.vm.doSubmit()
  made.vm.resetFilter()
  made.vm.doSubmit()
  expect(made.emitted('onFilterChecked')).toEqual([[{ status: 0 }], [{ status: 1 }]])
})

test('one result with its text; a text never fits a number', async () => {
  const { box, results } = await show([{ ...type(), paramName: 'department', filterValue: 'b' }], { resultType: 1 })
  box.vm.doSubmit()
  // The text '1' strictly equals no option, so `choiceOf` warns and gives an empty value instead
  // of 1.
  const { box: fromAddress, results: lost } = await show([status('1')])
  fromAddress.vm.doSubmit()
  expect([results(), lost()]).toEqual([[{ value: { department: 'b' }, name: 'B' }], [{ status: '' }]])
})

test('the choice for all reads apart in English', async () => {
  await setLanguage('en')
  const { box, chips } = await show([status()])
  box.vm.doSubmit()
  await nextTick()
  expect([chips(), box.classes('en')]).toEqual([['All Status'], true])
  await setLanguage('zh_cn')
})
