/*
 * Checks that the names one kind's service finds still reach the map when another kind's service
 * answers with an empty body, here for an exam.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { namesOf } from './relatedNames'

test('a service that knows none of the names leaves the others theirs', async () => {
  setTransport(({ url }) =>
    Promise.resolve({ status: 200, body: url.includes('research') ? '[{"id":"s","name":"Survey"}]' : '' }),
  )
  const related = [
    [0, 'gone'],
    [1, 's'],
  ] as const
  const names = await namesOf(
    related.map(([businessType, businessId]) => ({ genseeBusiness: { businessType, businessId } })),
  )
  expect([...names]).toEqual([['s', 'Survey']])
})
