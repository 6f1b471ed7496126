/*
 * Checks the default form, a custom one, a missing time and a repeated part.
 */
import { expect, test } from 'vitest'
import { formatTime } from './formatTime'

/**
 * Months count from 0, so 2 is March.
 */
const time = new Date(2021, 2, 5, 9, 7, 3).getTime()
test.each([
  [0, undefined, '-'],
  [time, undefined, '2021-03-05 09:07:03'],
  [time, 'MM/DD hh:mm', '03/05 09:07'],
  [time, 'YYYY YYYY', '2021 YYYY'],
])('%i in the form %s reads %s', (value, form, text) => expect(formatTime(value, form)).toBe(text))
