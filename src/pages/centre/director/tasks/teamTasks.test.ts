/*
 * Checks the texts, choices and reminder pages built from team tasks. Only the first test loads
 * messages; the others expect message keys, as a key without a message comes back as itself.
 */
import { expect, test } from 'vitest'
import { mergeLocaleMessage } from '@/common/i18n/i18n'
import { teamKindName } from './taskStates'
import { kindsOf, namesOf, reminderOf, tellWaiting } from './teamTasks'

test('who has not finished is counted, and names stay text', () => {
  mergeLocaleMessage('zh_cn', { 'mrl.405553833587118080': '人未完成', 'mrl.colon': '：' })
  expect(tellWaiting(['林夏', '<b>马东</b>'])).toBe(
    '<span class="themeColor-color">2</span>人未完成：林夏, &#60;b&#62;马东&#60;/b&#62;',
  )
  // Nobody left gives no text at all rather than a count of 0, and a missing memberName gives an
  // empty list, not a list with one empty name.
  expect([tellWaiting([]), namesOf({ businessId: '1', businessType: 1 })]).toEqual(['', []])
})

test.each([
  [9, 'mrl.director.kind.position'],
  [106, 'mrl.director.kind.duty'],
  [11, 'mrl.director.kind.group'],
  [1, 'mrl.105055'],
])('a team task of kind %i is called %s', (businessType, name) => expect(teamKindName(businessType)).toBe(name))

// Kind 4 drops out because its count is 0. Kinds 6 and 12 share a name, so their ids are joined
// and 3 + 4 makes 7.
test('kinds that supervisors can’t tell apart are one choice', () =>
  expect(kindsOf({ 1: 2, 4: 0, 6: 3, 12: 4 })).toEqual([
    { id: '1', name: 'mrl.105055', note: 2 },
    { id: '6,12', name: 'mrl.common.property.resourcetype.06', note: 7 },
  ]))

test.each([
  [105, 16],
  [9, 16],
  [10, 19],
  [107, 20],
  [3, 3],
])('a task of kind %i is reminded of as %i', (businessType, type) => {
  const page = reminderOf({ businessId: '1', businessType, memberName: '甲,乙,丙', aggBusinessInfo: { name: 'A' } }, 2)
  expect(page).toMatchObject({ query: { type }, params: { businessId: '1', count: 3, taskName: 'A', department: 2 } })
})
