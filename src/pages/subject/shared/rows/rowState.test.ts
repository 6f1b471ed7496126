/*
 * Checks which class a row gets by kind and finish state, on the subject's page and on the
 * resource platform's.
 */
import { expect, test } from 'vitest'
import { formatOutSectionStatus, formatSectionStatus } from './rowState'

/**
 * An undefined state leaves out the progress altogether, which differs from state 0: a course then
 * has no status.
 */
const looks = (sectionType: number, states: (number | undefined)[], format = formatSectionStatus) =>
  states.map(
    (finishStatus) =>
      format({ sectionType, ...(finishStatus !== undefined && { progress: { finishStatus, sectionType } }) })?.look,
  )

test('the status of a row follows its kind and its finish state', () => {
  expect(looks(10, [0, 1, 2, 3, 4, 5, 6, 7, undefined])).toEqual([
    'state2',
    'state1',
    'state3',
    'state2',
    'state3',
    'state1',
    'state2',
    'state1',
    undefined,
  ])
  expect(looks(9, [0, 1, 2, 3, 4, 5, 6, 7])).toEqual([
    'state0',
    'state1',
    'state3',
    'state0',
    'state0',
    'state2',
    'state2',
    'state0',
  ])
  // Homework has class numbers of its own: state 2 gives 4, and state 1 has no label, so nothing
  // is shown.
  expect(looks(8, [0, 1, 2, 5, 6])).toEqual([
    'homework-status-0',
    undefined,
    'homework-status-4',
    'homework-status-1',
    'homework-status-2',
  ])
  expect(looks(12, [2])).toEqual([undefined])
  expect(looks(12, [0, 2], formatOutSectionStatus)).toEqual([undefined, 'state3'])
  expect(looks(8, [0, 5, 2], formatOutSectionStatus)).toEqual([undefined, 'state3', 'state3'])
})
