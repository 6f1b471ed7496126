/*
 * Checks how a dialog settles for its caller, with the box beneath it replaced by a mock.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { askInBox, type BoxOptions } from '@/common/feedback/box'
import { close, EDialog, setDefaults } from './eDialog'

vi.mock('@/common/feedback/box')
const box = vi.mocked(askInBox)
// mockReset returns the mock, and vitest would run a returned function as cleanup; `void` prevents
// that.
beforeEach(() => void box.mockReset())

test('the button resolves, leaving rejects; a title that isn’t given is that of the defaults', async () => {
  box.mockResolvedValueOnce(true).mockResolvedValueOnce(false)
  await expect(EDialog({ title: undefined, message: 'x' })).resolves.toBe('confirm')
  expect(box.mock.lastCall![0]).toMatchObject({ title: '提示', message: 'x' })
  // These defaults live in the module and stay set for the test below.
  setDefaults({ title: 'Notice' })
  await expect(EDialog({ message: 'x' })).rejects.toBe('cancel')
  expect(box.mock.lastCall![0].title).toBe('Notice')
})

test('what was closed by the app is settled for nobody', async () => {
  const heard = vi.fn()
  // This box answers only once close() has fired the abort signal.
  box.mockImplementation((options: BoxOptions) => options.until!.then(() => false))
  EDialog({ message: 'x' }, heard).then(heard, heard)
  close()
  // A timer runs after pending promise callbacks, so a wrong call would have been heard by now.
  await new Promise((done) => setTimeout(done))
  expect(heard).not.toHaveBeenCalled()
})
