/*
 * Checks what EditMail tells its ProofDialog about codes. The dialog is stubbed: the tests emit
 * its events as if a member had typed and tapped, then read the outcome from the props that
 * EditMail passes down.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { RequestFailure } from '@/common/request/failure'
import EditMail from './EditMail.vue'
import ProofDialog from './ProofDialog.vue'

// The spread keeps the module's other exports real. Asking for a code succeeds, while checking one
// rejects with 422.
vi.mock('../person.api', async (original) => ({
  ...(await original<object>()),
  emaitGetApi: () => Promise.resolve({ key: 1 }),
  valiemailCodeApi: () => Promise.reject(new RequestFailure(422, {}, 'wrong')),
}))

test('a wrong code is told beside it', async () => {
  const dialog = mount(EditMail, { global: { stubs: { ProofDialog: true } } }).getComponent(ProofDialog)
  dialog.vm.$emit('update:value', 'xia@starriver.example')
  dialog.vm.$emit('ask')
  await flushPromises()
  dialog.vm.$emit('update:code', '111111')
  dialog.vm.$emit('confirm')
  await flushPromises()
  expect(dialog.props('codeMessage')).toBeTruthy()
})

test('only the address that a code went to waits for the next one, though it was corrected before the answer', async () => {
  const dialog = mount(EditMail, { global: { stubs: { ProofDialog: true } } }).getComponent(ProofDialog)
  dialog.vm.$emit('update:value', 'xai@starriver.example')
  dialog.vm.$emit('ask')
  dialog.vm.$emit('update:value', 'xia@starriver.example')
  // Nothing was flushed between asking and correcting, so the answer for xai arrives when the
  // value is already xia.
  await flushPromises()
  expect(dialog.props('isWaiting')).toBe(false)
  dialog.vm.$emit('update:value', 'xai@starriver.example')
  await flushPromises()
  expect(dialog.props('isWaiting')).toBe(true)
})
