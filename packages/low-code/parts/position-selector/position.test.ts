/*
 * Checks the range rules, the reading and conversion of positions, and the signing of map queries,
 * all as plain functions without a page or network.
 */
import { expect, test } from 'vitest'
import type { CompAttr } from '@/contracts/lowCode'
import { signedQuery } from './mapService'
import { distance, fromPixels, readPosition, toMapPosition, toPixels } from './positions'
import { rangeFault } from './ranges'

const here = { lat: 31.2304, lng: 121.4737 }
/** So many metres to the north. */
const north = (metres: number) => ({ ...here, lat: here.lat + metres / 111_319.5 })

test('places out of reach are refused, and without a position none is made up', () => {
  const attr = (more: object): CompAttr => ({ uid: 'place001', ...more })
  const near = attr({ positionModifyRange: 100 })
  expect([rangeFault(north(99), here, near), rangeFault(north(150), here, near)].map(Boolean)).toEqual([false, true])
  // A range can't be checked without a current position, so that counts as a fault; with no range
  // set there is nothing to check.
  expect(rangeFault(here, undefined, near)).toBeTruthy()
  expect(rangeFault(here, undefined, attr({}))).toBeUndefined()
  const positionConfig = { enable: true, targetPosition: { latitude: here.lat, longitude: here.lng }, targetRange: 500 }
  const target = attr({ positionConfig })
  expect([rangeFault(north(499), here, target), rangeFault(north(600), here, target)].map(Boolean)).toEqual([
    false,
    true,
  ])
  expect(rangeFault(north(600), here, attr({ positionConfig: { ...positionConfig, enable: false } }))).toBeUndefined()
})

test('positions of phones, records and the map are read alike', () => {
  // A position may come as JSON text with a coordinate in quotes. Null coordinates must give
  // undefined, since Number(null) is 0 and would pass for a real place.
  expect(readPosition('{"latitude":"31.5","longitude":121}')).toEqual({ lat: 31.5, lng: 121 })
  expect([readPosition({ latitude: null, longitude: null }), readPosition('no'), readPosition(undefined)]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
  // In China the map lies some hundred metres beside what phones measure, elsewhere it doesn't.
  expect(Math.round(distance(here, toMapPosition(here)) / 100)).toBe(5)
  expect(toMapPosition({ lat: 48, lng: 11 })).toEqual({ lat: 48, lng: 11 })
  // There and back through pixels may shift a place by less than a centimetre.
  expect(distance(here, fromPixels(toPixels(here, 16), 16))).toBeLessThan(0.01)
})

test('a question is signed with its plain values in their order, and the secret stays here', () => {
  // The parameters are given out of order on purpose: the result follows the fixed order and
  // leaves out location and region, which are missing here. The signed text is the path, "?",
  // callback=c&key=k&keyword=一 厂&output=jsonp and then the secret "s".
  const query = signedQuery(
    '/ws/place/v1/suggestion',
    { keyword: '一 厂', key: 'k', output: 'jsonp', callback: 'c' },
    's',
  )
  // Encoding happens after signing; a hash over the encoded keyword would come out different.
  expect(query).toBe(
    `callback=c&key=k&keyword=${encodeURIComponent('一 厂')}&output=jsonp&sig=93c1278e51fd8b2cf2290563f2c53029`,
  )
})
