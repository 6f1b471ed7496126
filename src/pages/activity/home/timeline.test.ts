/*
 * Pins the grouping of the timeline against a fixed clock, so that it doesn't depend on the day it
 * runs. The rows come unsorted, and one comes twice.
 */
import { expect, test } from 'vitest'
import type { ActivityHomeItem } from './activity.api'
import { groupRows } from './timeline'

test('running, by the hour for two days, later: each row once', () => {
  const now = new Date(2026, 4, 20, 9).getTime()
  const at = (day: number, hour: number) => new Date(2026, 4, day, hour).getTime()
  const rows = [
    [4, at(25, 8)],
    [1, at(19, 8)],
    [2, at(20, 10)],
    [3, at(20, 10)],
    [5, at(21, 8)],
    [6, at(22, 1)],
    [1, at(19, 8)],
    [7, at(20, 10), 0],
  ].map(([id, startTime, dataGroup]): ActivityHomeItem => ({
    id: String(id),
    dataType: 2,
    name: '',
    startTime: startTime!,
    endTime: 0,
    dataGroup,
  }))
  // Row 7 starts an hour from now but runs by its `dataGroup` of 0. Row 6 is only 40 hours off,
  // yet two calendar days, so it falls under later, before row 4.
  expect(
    groupRows(rows, now).map(({ key, rows: own }) => `${key.slice(0, 6)}:${own.map(({ id }) => id).join('')}`),
  ).toEqual(['inProg:17', `${String(at(20, 10)).slice(0, 6)}:23`, `${String(at(21, 8)).slice(0, 6)}:5`, 'comeUp:64'])
})
