/*
 * Runs `allSigns` against a replaced transport: an empty body must give an empty list, and short
 * pages must not end the paging early.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { allSigns } from './allSigns'

test('a class without any answers nothing', async () => {
  setTransport(async () => ({ status: 200, body: '' }))
  expect(await allSigns('7', '')).toEqual([])
})

test('all sign-ins are there, though the service gives fewer than it is asked for', async () => {
  const signs = Array.from({ length: 45 }, (_, n) => ({ id: String(n), startTime: n, endTime: n }))
  setTransport(async ({ url }) => {
    const page = Number(new URL(url, 'http://site').searchParams.get('page'))
    // At most 10 come back whatever size was asked for, so 45 sign-ins take five requests.
    return {
      status: 200,
      body: JSON.stringify({ items: signs.slice((page - 1) * 10, page * 10), recordCount: signs.length }),
    }
  })
  expect((await allSigns('7', '')).map(({ id }) => id)).toEqual(signs.map(({ id }) => id))
})
