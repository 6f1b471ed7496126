/*
 * Checks `parseJson` on one answer that holds null in several places and an id of 19 digits.
 */
import { expect, test } from 'vitest'
import { parseJson } from './json'

test('what a service leaves out as "null" lets defaults hold; long ids keep their digits', () => {
  const answer = parseJson<{ id: string; person?: object; rows: { items: unknown[] }; list: unknown[]; text: string }>(
    '{"id":1985712454290000035,"person":null,"rows":{"items":null},"list":[null,{"x":null}],"text":"a:null"}',
  )
  const { person = 'none' } = answer
  // A null field becomes undefined, or an empty list under `items`. A null that is itself a list
  // entry stays, as does the word inside a text.
  expect([answer.id, person, answer.rows.items, answer.list, answer.text]).toEqual([
    '1985712454290000035',
    'none',
    [],
    [null, { x: undefined }],
    'a:null',
  ])
  // Laid over an older record it takes back what is gone.
  expect({ person: 'old', ...answer }.person).toBeUndefined()
  expect(parseJson('null')).toBeNull()
})
