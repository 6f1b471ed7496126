import { beforeEach, expect, test, vi } from 'vitest'
import { showFailure, toast } from '@/common/feedback/feedback'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { readSmall } from '@/components/forms/ImageUploader/storePicture'
import type { PersonRecord } from '@/contracts/profile'
import { chooseFiles } from './chooseFiles'
import { isEmailAddress, isPhoneNumber } from './contactRules'
import { isCredentialNumber } from './dialogs/credentialNumber'
import { canOpen } from './fields'
import { useProfileStore } from './person.store'

beforeEach(() => void vi.restoreAllMocks())

test.each([
  ['身份证', '31011519900112347X', true],
  ['身份证', '310115900112347', true],
  ['身份证', '12345', false],
  ['身份证', '31***********347X', false],
  ['护照', '12345', true],
])('%s %s: %s', (kind, number, isRight) => expect(isCredentialNumber(number, kind)).toBe(isRight))

test('numbers and addresses that no code is sent to', () => {
  expect(['13800001200', '12800001200', '1380000120'].map(isPhoneNumber)).toEqual([true, false, false])
  expect(['a@b.c', '@b.c', 'a@bc'].map(isEmailAddress)).toEqual([true, false, false])
})

test('a field opens where the company lets members change it, the number of a document only after its kind', () => {
  const person: PersonRecord = { id: '1', memberDetail: { credentialTypeName: '' } }
  const rules = { canEditPhoneNumber: false, canEditEmail: false, editable: { editName: false } }
  expect(
    (['editPhone', 'editMail', 'editEmail', 'editName', 'editCredentialsNumber', 'editjob'] as const).map((field) =>
      canOpen(field, person, rules),
    ),
  ).toEqual([false, false, false, false, false, true])
  expect(canOpen('editPhone', person, {})).toBe(true)
})

test('a new introduction travels with the next change, however soon that is sent, and though its answer got lost', async () => {
  const store = useProfileStore()
  let summary = 'old'
  vi.spyOn(http, 'get').mockImplementation(() => Promise.resolve({ id: '1', memberDetail: { summary } } as never))
  const put = vi.spyOn(http, 'put').mockImplementation(async (_, body) => {
    await Promise.resolve()
    summary = (body as { summary: string }).summary
    if (put.mock.calls.length === 1) throw new Error('lost')
    return undefined as never
  })
  const first = store.edit({ summary: 'new' })
  const next = store.edit({ sex: 1 })
  await expect(first).rejects.toThrow()
  await next
  expect(put.mock.lastCall?.[1]).toEqual({ sourceFrom: 1, sex: 1, summary: 'new' })
})

test('a change that waits for another one is not written into the record of whoever signs in meanwhile', async () => {
  vi.spyOn(http, 'get').mockResolvedValue({ id: '1' } as never)
  const put = vi.spyOn(http, 'put').mockImplementation(async () => {
    root.global.currentUser = { id: '2' }
    return undefined as never
  })
  root.global.currentUser = { id: '1' }
  const [first, next] = ([1, 0] as const).map((sex) => useProfileStore().edit({ sex }))
  await first
  toast('of the next member')
  await next.then(() => expect.unreachable(), showFailure)
  expect(put).toHaveBeenCalledOnce()
  expect(document.querySelector('[role=status]')?.textContent).toBe('of the next member')
})

test('a number is of the kind that the record has by then, whatever its dialog was opened with', async () => {
  const detail = { summary: 'old', credentialType: 'id-card' }
  vi.spyOn(http, 'get').mockImplementation(async () => ({ id: '1', memberDetail: { ...detail } }) as never)
  const put = vi.spyOn(http, 'put').mockImplementation(async (_, body) => Object.assign(detail, body) as never)
  const kind = useProfileStore().edit({ credentialType: 'passport', credentialValue: '' })
  await Promise.all([kind, useProfileStore().edit({ credentialValue: 'E12345678' })])
  expect(put.mock.lastCall?.[1]).toMatchObject({ credentialType: 'passport', credentialValue: 'E12345678' })
})

test('changes go one after the other though none is answered in time', async () => {
  vi.useFakeTimers()
  const began: unknown[] = []
  vi.spyOn(http, 'get').mockResolvedValue({ id: '1' } as never)
  vi.spyOn(http, 'put').mockImplementation((_, body) => {
    began.push((body as { summary: string }).summary)
    return new Promise(() => undefined)
  })
  for (const summary of ['1', '2', '3']) void useProfileStore().edit({ summary })
  const counts = []
  for (let turn = 0; turn < 3; turn++) {
    await vi.advanceTimersByTimeAsync(7000)
    counts.push(began.length)
  }
  expect(counts).toEqual([1, 2, 3])
  await vi.runAllTimersAsync()
  vi.useRealTimers()
})

test('the small form of a picture counts, and the cloud store is told by its id', () => {
  const file = { id: '1', path: 'default/a.png', thumbnailId: '2', thumbnailPath: 'default/a-s.png', configId: '7' }
  expect(readSmall(file)).toEqual({ id: '2', path: 'default/a-s.png' })
  expect(readSmall({ ...file, thumbnailId: '<null>', thumbnailPath: '<null>' })).toEqual({
    id: '1',
    path: 'default/a.png',
  })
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
  const field = click.mock.contexts[0] as HTMLInputElement
  Object.defineProperty(field, 'files', { value: [photo] })
  field.dispatchEvent(new Event('change'))
  expect(await late).toEqual([photo])
  const none = chooseAndReturn()
  await vi.advanceTimersByTimeAsync(4000)
  expect(await none).toEqual([])
  vi.useRealTimers()
})
