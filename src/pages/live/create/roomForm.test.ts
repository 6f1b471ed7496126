/*
 * Covers the plain functions behind the room form, without a page: which fields are faulty, what a
 * filled form turns into when it is sent, and which address and texts guests get.
 */
import { expect, test } from 'vitest'
import { completeForm, emptyRoom, faultsOf, outerAddress, packageJoinShareTemplate } from './roomForm'

/**
 * A room without faults, which the cases below change field by field. The start names its offset,
 * so it is the same moment wherever the tests run.
 */
const room = {
  ...emptyRoom(),
  subject: '夜班_1',
  startTime: Date.parse('2026-01-02T19:05+08:00'),
  estimateDuration: 30,
}

test.each([
  [{}, []],
  [{ subject: '夜 班' }, ['subject']],
  [{ subject: 'a-b' }, ['subject']],
  [{ subject: ' ' }, ['subject']],
  [{ estimateDuration: 0 }, ['estimateDuration']],
  [{ startTime: null, estimateDuration: null }, ['startTime', 'estimateDuration']],
  [{ viewPerson: false }, ['viewPerson']],
  [{ viewPerson: false, viewPersonExternal: true }, []],
])('%j is wrong in %j', (change, fields) => {
  // A field in order holds false and a faulty one its text, so the truthy entries are the faults.
  expect(
    Object.entries(faultsOf({ ...room, ...change }))
      .filter(([, text]) => text)
      .map(([field]) => field),
  ).toEqual(fields)
})

test('a room is sent with who holds it and who may come', () => {
  const member = {
    id: '7',
    fullName: 'Lin',
    organization: { id: '3', name: 'Hall' },
    rootOrganization: { id: '1', name: 'Star' },
  }
  expect(completeForm(room, member as never, '9')).toMatchObject({
    id: '9',
    startTime: '2026-01-02 19:05',
    viewPerson: 1,
    viewPersonExternal: 0,
    isDisplaySystem: 1,
    organizationId: '3',
    audienceItems: '[{"joinId":"1","joinType":"2","joinName":"Star"}]',
    lecturers: '[{"lecturerId":"7","lecturerType":"1","lecturerName":"Lin"}]',
  })
})

test('guests get an address with their attendee, and no text without their code', () => {
  // "12_34" is split at "_" and gives 34; it is joined with "&" because the address already has a
  // "?".
  expect(outerAddress('https://a/b?c=1', 'https://a/join?id=12_34')).toBe('https://a/b?c=1&joinId=34')
  expect(outerAddress('https://a/b')).toBe('https://a/b')
  const texts = packageJoinShareTemplate('https://in', 'https://out', '', 'Night')
  expect([texts.inner.includes('https://in'), texts.outer]).toEqual([true, ''])
})
