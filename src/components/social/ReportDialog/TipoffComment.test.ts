/*
 * Opens TipoffComment in the document, fills in a reason and a note, taps send and checks what
 * leaves the dialog. The helper open mounts it and returns the steps; fill and confirm wait for
 * pending promises, so a toast can be read with said right after them. Reports go to send, served
 * as the componentsSubmitTipoffUrl action, unless a host passes reportResult and does the sending
 * itself.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { textsFor } from '@/common/i18n/i18n'
import { errorCodeStrings } from '@/common/feedback/errorCodes'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { TipoffReport } from '@/contracts/tipoff'
import TipoffComment from './TipoffComment.vue'

beforeAll(() => textsFor(''))
const send = vi.fn(async () => {})
beforeEach(() => {
  // mockReset also drops a rejection still queued by mockRejectedValueOnce, so no test inherits
  // the failure of another.
  send.mockReset().mockResolvedValue()
  serveActions({ componentsSubmitTipoffUrl: async () => ({ componentsSubmitTipoffUrl: send }) })
})
afterEach(() => void (document.body.innerHTML = ''))

const options = {
  businessId: '7',
  businessName: 'Lean',
  businessType: 3,
  objectType: '1',
  commentId: '12',
  commentUserId: '5',
  commentContent: 'no',
  ext: 0,
}

async function open(props: Record<string, unknown> = {}) {
  const dialog = mount(TipoffComment, { props: { visible: true, options, ...props }, attachTo: document.body })
  await flushPromises()
  const note = () => document.querySelector('textarea')!
  return {
    dialog,
    note,
    async fill(reason: string | undefined, text: string) {
      if (reason) document.querySelector<HTMLInputElement>(`[value="${reason}"]`)!.click()
      note().value = text
      // Setting the value from code raises no event, so one is sent for the component to learn the
      // text.
      note().dispatchEvent(new Event('input'))
      await flushPromises()
    },
    async confirm(taps = 1) {
      // There is no waiting between the taps: the second one meets a report still under way.
      for (let tap = 0; tap < taps; tap++) document.querySelector<HTMLButtonElement>('.send')!.click()
      await flushPromises()
    },
    said: () => document.querySelector('.ui-toast')?.textContent,
  }
}

// White space is not counted: 'a b\n' has two counted characters, so 501 of them make 1002 and are
// refused, while 500 make 1000 and pass.
test.each([
  [undefined, 'rude', {}, '请选择举报原因'],
  ['3', '  ', {}, '请填写举报说明'],
  ['3', 'a b\n'.repeat(501), {}, '举报说明不能超过1000字'],
  ['3', 'rude 😀', {}, '暂不支持输入表情符号'],
  ['3', 'a b\n'.repeat(500), {}, undefined],
  ['3', '', { requiredText: false }, undefined],
])('reason %s with its note: %#', async (reason, text, props, complaint) => {
  const { fill, confirm, said } = await open(props)
  await fill(reason, text)
  await confirm()
  expect(send).toHaveBeenCalledTimes(complaint ? 0 : 1)
  if (complaint) expect(said()).toBe(complaint)
})

test('a double tap sends one report, trimmed, and asks once to be hidden', async () => {
  const { dialog, fill, confirm } = await open()
  await fill('3', '  rude  ')
  await confirm(2)
  // The dialog renames what it was given: businessId goes out as sourceId, businessName as
  // sourceTitle, commentId as id and commentUserId as beUserId.
  expect(send.mock.calls).toEqual([
    [
      {
        type: '3',
        accuseNote: 'rude',
        objectType: '1',
        sourceId: '7',
        sourceType: 3,
        sourceTitle: 'Lean',
        id: '12',
        beUserId: '5',
        content: 'no',
        ext: 0,
      },
    ],
  ])
  expect(dialog.emitted('changeVisible')).toHaveLength(1)
  expect(useSysStore().loading).toBe(false)
})

test('shown again it is empty', async () => {
  const { dialog, fill, note } = await open()
  await fill('3', 'rude')
  await dialog.setProps({ visible: false })
  await dialog.setProps({ visible: true })
  await flushPromises()
  expect([note().value, document.querySelector('input:checked')]).toEqual(['', null])
})

/**
 * Picks a code from the table itself, so the case follows the table; the bound skips 0, which
 * stands there for no answer.
 */
const known = Number(Object.keys(errorCodeStrings).find((code) => Number(code) > 1000))
test.each([
  [{ status: 422, body: { errorCode: known } }, true],
  [{ status: 422, body: { errorCode: 471100, message: 'later' } }, false],
  [{ status: 0 }, false],
])('a failure %j closes the dialog: %s', async (failure, closes) => {
  send.mockRejectedValueOnce(failure)
  const { dialog, fill, confirm, note, said } = await open()
  await fill('2', 'rude')
  await confirm()
  expect(said()).toBeTruthy()
  expect(Boolean(dialog.emitted('changeVisible'))).toBe(closes)
  // A refusal the table knows empties the note; after the other failures it stays, to be sent
  // again.
  expect(note().value).toBe(closes ? '' : 'rude')
  expect(document.querySelector<HTMLButtonElement>('.send')!.disabled).toBe(false)
})

test('a host that sends by itself gets the report and the open indicator', async () => {
  const reportResult = vi.fn<(report: TipoffReport) => void>()
  const { dialog, fill, confirm } = await open({ reportResult })
  await fill('1', 'rude')
  await confirm()
  const [report] = reportResult.mock.calls[0]!
  expect(report).toMatchObject({ businessId: '7', businessType: 3, type: '1', accuseNote: 'rude' })
  // Ending the loading state is up to the host: it stays on until Indicator.close is called.
  expect([send.mock.calls.length, useSysStore().loading, dialog.emitted('changeVisible')]).toEqual([0, true, undefined])
  report.Indicator.close()
  expect(useSysStore().loading).toBe(false)
})
