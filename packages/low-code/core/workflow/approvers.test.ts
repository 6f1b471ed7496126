/*
 * Mounts the approval dialog with two steps and checks that its callback waits until both have an
 * approver.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { toast } from '@/common/feedback/feedback'
import { addTexts, textsFor } from '@/common/i18n/i18n'
import PeoplePicker from '@/components/people/PeoplePicker.vue'
import zh_cn from '../../texts/zh_cn.json'
import AppWorkflowModal from './AppWorkflowModal.vue'

vi.mock('@/common/feedback/feedback', async (load) => ({ ...(await load<object>()), toast: vi.fn() }))

test('a workflow hears who approves only once each step has somebody', async () => {
  await textsFor('')
  addTexts({ zh_cn, en: {} })
  const callback = vi.fn()
  const list = [{ name: '班组长', id: '1' }, { name: '车间主任' }]
  const modal = mount(AppWorkflowModal, {
    props: { request: { list, callback } },
    global: { stubs: { teleport: true, PeoplePicker: true } },
  })
  // Both steps show a button with the same text, so `at` picks the step among the buttons that
  // match.
  const tap = (text: string, at = 0) =>
    modal
      .findAll('button')
      .filter((button) => button.text() === text)
      [at]!.trigger('click')
  const person = { id: '7', fullName: '林夏' }
  // Submitting is refused with the name of the first step still empty: 班组长 at first, then 车间主任
  // once the former has its person.
  for (const at of [0, 1]) {
    await tap('提交')
    expect(toast).toHaveBeenLastCalledWith(`请选择节点【${list[at]!.name}】的审批人`)
    await tap('选择', at)
    modal.getComponent(PeoplePicker).vm.$emit('pick', [person])
    await flushPromises()
  }
  expect(callback).not.toHaveBeenCalled()
  await tap('提交')
  // Nodes come back as they were given plus `select`, even the second, which has no id.
  expect(callback).toHaveBeenCalledWith(list.map((node) => ({ ...node, select: [person] })))
})
