/*
 * Checks figures through both steps, value and text. 100 seconds are 0.027 hours and read 0.02,
 * because the value is cut.
 */
import { expect, test } from 'vitest'
import { figureText } from '../../base/figures'
import { studentFigure } from './studentFigures'

test.each([
  ['studyTimeRange', { studyTime: 5400 }, '1.5'],
  ['studyTimeRange', { studyTime: 100 }, '0.02'],
  ['creditRange', {}, '0'],
  ['creditRange', undefined, '-'],
  ['studyTimeRange', undefined, '-'],
])('%s of %j reads %s: what is not known is no zero', (type, summary, text) =>
  expect(figureText(studentFigure(type, summary))).toBe(text),
)
