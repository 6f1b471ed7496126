/*
 * Runs one save through usePersonEditMixin with the PUT rejected, once with status 0 and once with
 * 504, while the GET returns a record that holds the new number. The dialog is expected to close
 * as saved.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { RequestFailure } from '@/common/request/failure'
import { http } from '@/common/request/http'
import { usePersonEditMixin } from './usePersonEditMixin'

// On home, the composable skips its own extra reading of the record after a save.
vi.mock('@/common/navigation/navigation', async (original) => ({
  ...(await original<object>()),
  currentPage: () => ({ name: 'home' }),
}))

test.each([0, 504])('a number that was taken counts as saved though the answer was %i', async (status) => {
  vi.spyOn(http, 'put').mockRejectedValue(new RequestFailure(status, {}, 'lost'))
  vi.spyOn(http, 'get').mockResolvedValue({ id: '1', phoneNumber: '13900001111' } as never)
  const close = vi.fn()
  const { submitClick } = effectScope().run(() =>
    usePersonEditMixin(close, { hasArrived: ({ phoneNumber }) => phoneNumber === '13900001111' }),
  )!
  await submitClick({ phoneNumber: '13900001111' }, true)
  expect(close).toHaveBeenCalledWith('close', true)
})
