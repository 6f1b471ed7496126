/*
 * Checks the guard's answer for a member who comes from another page and for one whose first
 * navigation this is, with the rule on, off, missing or unreachable.
 */
import { expect, test, vi } from 'vitest'
import type { RouteLocationNormalized } from 'vue-router'
import { getRulesConfig } from '@/common/api/rules.api'
import { checkPracticeSwitch } from './practiceSwitch'

vi.mock('@/common/api/rules.api', () => ({ getRulesConfig: vi.fn() }))
/**
 * An empty `matched` is how the guard recognises a first navigation.
 */
const enter = (isFirst: boolean) =>
  checkPracticeSwitch(
    {} as RouteLocationNormalized,
    { matched: isFirst ? [] : [{}] } as unknown as RouteLocationNormalized,
  )

// `Number('true')` is NaN and refuses just as '0' does; `undefined` stands for an answer without
// the rule.
test.each([
  ['1', true, true],
  ['0', false, '/'],
  ['true', false, '/'],
  [undefined, false, '/'],
])('practising is set to %s', async (value, inside, first) => {
  vi.mocked(getRulesConfig).mockResolvedValue(
    value === undefined ? {} : { COMPANY_PRACTICE_SWITCH_CONFIG: { value } as never },
  )
  expect([await enter(false), await enter(true)]).toEqual([inside, first])
})

test('without an answer the member stays on their page; a reload offers another try', async () => {
  vi.mocked(getRulesConfig).mockRejectedValue(new Error('no network'))
  expect(await enter(false)).toBe(false)
  await expect(enter(true)).rejects.toThrow('no network')
})
