/*
 * Checks that a null answer from the service becomes a lecturer with an empty id.
 */
import { afterEach, expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { ownLecturer } from './ownLecturer'

afterEach(() => setTransport())

test('whoever lectures without a record is no fault', async () => {
  setTransport(async () => ({ status: 200, body: 'null' }))
  expect(await ownLecturer()).toEqual({ id: '' })
})
