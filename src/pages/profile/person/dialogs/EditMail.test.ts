import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { RequestFailure } from '@/common/request/failure'
import EditMail from './EditMail.vue'
import ProofDialog from './ProofDialog.vue'

const told = vi.hoisted(() => vi.fn())
const service = vi.hoisted(() => ({ refuse: (_: unknown) => {} }))
vi.mock('@/common/feedback/feedback', async (original) => ({ ...(await original<object>()), showFailure: told }))
vi.mock('../person.api', async (original) => ({
  ...(await original<object>()),
  emaitGetApi: () => Promise.resolve({ key: 1 }),
  valiemailCodeApi: () => new Promise((_, reject) => (service.refuse = reject)),
}))

test.each([
  ['waits reads it beside the code', true],
  ['has gone back is told all the same', false],
])('a wrong code: who %s', async (_what, isWaiting) => {
  told.mockClear()
  const page = mount(EditMail, { global: { stubs: { ProofDialog: true } } })
  const dialog = page.getComponent(ProofDialog)
  dialog.vm.$emit('update:value', 'xia@starriver.example')
  dialog.vm.$emit('ask')
  await flushPromises()
  dialog.vm.$emit('update:code', '111111')
  dialog.vm.$emit('confirm')
  if (!isWaiting) page.unmount()
  service.refuse(new RequestFailure(422, {}, 'wrong'))
  await flushPromises()
  expect([Boolean(isWaiting && dialog.props('codeMessage')), told.mock.calls.length]).toEqual([
    isWaiting,
    isWaiting ? 0 : 1,
  ])
})
