/*
 * Checks both borders: nothing down to -4, 8px for each pixel from -5 to -50, and the whole screen
 * beyond.
 */
import { expect, test } from 'vitest'
import { pulledSize } from './pulledSize'

test.each([
  [0, '0px', '0px'],
  [-4, '0px', '0px'],
  [-5, '40px', '40px'],
  [-30, '240px', '240px'],
  [-50, '400px', '400px'],
  [-60, '200vw', '100vh'],
])('pulled to %i the colour is %s wide and %s high', (y, width, height) =>
  expect(pulledSize(y)).toEqual({ width, height }),
)
