/*
 * Checks `isRefused` against pairs of status and error code, from no answer at all to a plain
 * refusal.
 */
import { expect, test } from 'vitest'
import { isRefused, RequestFailure } from './failure'

// The status alone doesn't decide: 422 with 30149 is a refusal, 422 with 999001 is a full service.
// From 500 on, no code makes it one.
test.each([
  ['no answer', 0, undefined, false],
  ['a sign-in that has run out', 401, 10001, false],
  ['a slow line', 408, undefined, false],
  ['more than the host lets through', 413, undefined, false],
  ['a busy gateway', 429, undefined, false],
  ['a gateway without its service', 502, undefined, false],
  ['a service that is full', 422, 999001, false],
  ['a full service behind a gateway', 503, 999002, false],
  ['a gateway with a code of its own', 503, 503, false],
  ['a refusal', 422, 30149, true],
  ['a refusal without a code', 403, undefined, true],
  ['a service that breaks down, in its own words', 500, 500, false],
])('%s', (_what, status, errorCode, refused) => {
  expect(isRefused(new RequestFailure(status, { errorCode }, ''))).toBe(refused)
})
