/*
 * Tries the borders: nothing down to -130, 10px per step, then full cover.
 */
import { expect, test } from 'vitest'
import { discSize } from './homeScroll'

test.each([
  [0, '0px'],
  [-130, '0px'],
  [-131, '10px'],
  [-200, '700px'],
  [-201, '200vw'],
])('at %s the disc behind the header is %s wide', (y, width) => expect(discSize(y).width).toBe(width))
