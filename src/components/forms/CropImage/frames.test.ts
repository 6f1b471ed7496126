import { expect, test } from 'vitest'
import { frameIn, holds, moveInto, pictureFrame, ratioOf } from './frames'

test('the frame has the wished shape, stands in the middle of the picture and does not leave it', () => {
  // 400 × 200 at half its size, its middle moved to (150, 150).
  const picture = pictureFrame(400, 200, [0.5, 0, 0, 0.5, -50, 50])
  expect(picture).toEqual({ x: 50, y: 100, width: 200, height: 100 })
  expect(frameIn(picture, ratioOf('1:1'))).toEqual({ x: 100, y: 100, width: 100, height: 100 })
  expect(frameIn(picture, ratioOf('4:1'))).toEqual({ x: 50, y: 125, width: 200, height: 50 })
  expect(frameIn(picture, ratioOf('custom'))).toEqual(picture)
  expect(holds(picture, { x: 60, y: 100, width: 100, height: 100 })).toBe(true)
  const aside = { x: 300, y: 0, width: 100, height: 100 }
  expect(moveInto(picture, aside)).toEqual({ x: 150, y: 100, width: 100, height: 100 })
  expect(holds(picture, { x: 160, y: 100, width: 100, height: 100 })).toBe(false)
})
