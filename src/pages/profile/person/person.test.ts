/*
 * Checks the rules behind a member's personal data without opening a page: which numbers and
 * addresses pass, which fields open, what a saved change carries, which form of a picture is used
 * and how a file choice ends. Requests and the click on the file input are replaced by spies. The
 * profile store is used as it is, so what it remembers between two edits is part of what is
 * tested.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { http } from '@/common/request/http'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { readSmall } from '@/components/forms/ImageUploader/storePicture'
import type { PersonRecord } from '@/contracts/profile'
import { chooseFiles } from './chooseFiles'
import { isEmailAddress, isPhoneNumber } from './contactRules'
import { isCredentialNumber } from './dialogs/credentialNumber'
import { canOpen } from './fields'
import { useProfileStore } from './person.store'

// The spies sit on objects that the tests share, such as `http`; left in place they would answer
// in the next test too.
beforeEach(() => void vi.restoreAllMocks())

// The kind decides: '12345' fails as an identity card and passes as a passport. A number masked
// with asterisks fails, so a displayed value can't pass for a typed one.
test.each([
  ['身份证', '31011519900112347X', true],
  ['身份证', '310115900112347', true],
  ['身份证', '12345', false],
  ['身份证', '31***********347X', false],
  ['护照', '12345', true],
])('%s %s: %s', (kind, number, isRight) => expect(isCredentialNumber(number, kind)).toBe(isRight))

test('numbers and addresses that no code is sent to', () => {
  // The second number differs from the first only in its second digit; the third is one digit
  // short.
  expect(['13800001200', '12800001200', '1380000120'].map(isPhoneNumber)).toEqual([true, false, false])
  expect(['a@b.c', '@b.c', 'a@bc'].map(isEmailAddress)).toEqual([true, false, false])
})

test('a field opens where the company lets members change it, the number of a document only after its kind', () => {
  const person: PersonRecord = { id: '1', memberDetail: { credentialTypeName: '' } }
  const rules = { canEditPhoneNumber: false, canEditEmail: false, editable: { editName: false } }
  // `editName` is refused by name, while `editjob` opens because no rule mentions it. The document
  // number stays shut since `credentialTypeName` is empty.
  expect(
    (['editPhone', 'editMail', 'editEmail', 'editName', 'editCredentialsNumber', 'editjob'] as const).map((field) =>
      canOpen(field, person, rules),
    ),
  ).toEqual([false, false, false, false, false, true])
  // A missing rule counts as permission.
  expect(canOpen('editPhone', person, {})).toBe(true)
})

test('a new introduction, and the kind of a number, travel with the next change, however soon that is sent', async () => {
  const memberDetail = { summary: 'old', credentialType: 'id-card' }
  // Each read still answers 'old' and 'id-card', so the values expected below can come only from
  // the edits that the store remembers.
  vi.spyOn(http, 'get').mockResolvedValue({ id: '1', memberDetail } as never)
  const put = vi.spyOn(http, 'put').mockResolvedValue(undefined as never)
  const store = useProfileStore()
  await store.edit({ summary: 'new' })
  await store.edit({ credentialType: 'passport', credentialValue: '' })
  await store.edit({ credentialValue: 'E12345678' })
  const change = { summary: 'new', credentialType: 'passport', credentialValue: 'E12345678' }
  expect(put.mock.lastCall?.[1]).toEqual({ sourceFrom: 1, ...change })
})

test('the small form of a picture counts, and the cloud store is told by its id', () => {
  const file = { id: '1', path: 'default/a.png', thumbnailId: '2', thumbnailPath: 'default/a-s.png', configId: '7' }
  expect(readSmall(file)).toEqual({ id: '2', path: 'default/a-s.png' })
  // The text '<null>' counts as no small form, and the picture itself is used.
  expect(readSmall({ ...file, thumbnailId: '<null>', thumbnailPath: '<null>' })).toEqual({
    id: '1',
    path: 'default/a.png',
  })
  // This changes the shared store, so the plain paths have to be checked before it.
  useSysStore().SET_CLOUD_FILE_CONFIG({ cloudFileOpen: '1' })
  expect(readSmall(file)).toEqual({ id: '2', path: 'default/a-s.png?source=2&configId=7' })
})

test('a browser may tell of a photo after the member is back, and says nothing when there is none', async () => {
  vi.useFakeTimers()
  const click = vi.spyOn(HTMLInputElement.prototype, 'click').mockReturnValue()
  const chooseAndReturn = async () => {
    const files = chooseFiles()
    await vi.advanceTimersByTimeAsync(1000)
    document.dispatchEvent(new Event('pointerdown'))
    await vi.advanceTimersByTimeAsync(1000)
    return files
  }
  const photo = new File(['x'], 'a.png')
  const late = chooseAndReturn()
  await vi.advanceTimersByTimeAsync(2000)
  // `contexts` holds the `this` of each click, which is how the test gets at the input that
  // `chooseFiles` clicked.
  const field = click.mock.contexts[0] as HTMLInputElement
  Object.defineProperty(field, 'files', { value: [photo] })
  field.dispatchEvent(new Event('change'))
  expect(await late).toEqual([photo])
  // No change event follows this time, so the wait has to end by itself with an empty list.
  const none = chooseAndReturn()
  await vi.advanceTimersByTimeAsync(4000)
  expect(await none).toEqual([])
  vi.useRealTimers()
})
