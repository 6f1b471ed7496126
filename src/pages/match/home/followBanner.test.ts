/*
 * Checks which kind and id `followBanner` passes to a mocked `openThing`, for a bare path, an
 * address behind a "#", and an id followed by a slash.
 */
import { expect, test, vi } from 'vitest'
import { openThing } from '@/common/navigation/openThing'
import { followBanner } from './followBanner'

vi.mock('@/common/navigation/openThing', () => ({ openThing: vi.fn() }))

test.each([
  ['/microclass/detail/7', 'competition'],
  ['https://x.example/pc/#/microclass/detail/7?from=/home', 'competition'],
  ['https://x.example/study/course/detail/7/#top', 'course'],
])('a banner with %s opens the %s', async (url, kind) => {
  await followBanner(url)
  expect(openThing).toHaveBeenLastCalledWith(kind, '7')
})
