/*
 * Tests the matching of sign-in records to provinces and cities, with names in short, in full,
 * ambiguous, unknown and empty.
 */
import { expect, test } from 'vitest'
import { byProvince, getCityGeo, getProvinceGeo } from './areaLogin'

const at = (province: string, totalVisitors: number, city?: string) => ({ province, city, totalVisitors })
/**
 * Provinces with 0 drop out, so the expected lists stay short and still show the order.
 */
const shown = (records: Parameters<typeof getProvinceGeo>[0]) =>
  getProvinceGeo(records).seriesData.flatMap(({ name, value }) => (value ? [[name, value]] : []))

test('provinces: all 35, the busiest last, each with its own sign-ins', () => {
  expect(getProvinceGeo([])).toMatchObject({ minMaxData: { min: 0, max: 0 }, seriesData: { length: 35 } })
  // "广" is part of both 广东 and 广西, so both get 2; the later 江苏 record wins with 3, and the empty
  // name matches nothing.
  expect(shown([at('内蒙古', 9), at('广', 2), at('江苏', 5), at('江苏', 3), at('', 8)])).toEqual([
    ['广东', 2],
    ['广西', 2],
    ['江苏', 3],
    ['内蒙古', 9],
  ])
  expect(shown([at('内蒙古自治区', 9), at('江苏省', 5), at('美国', 8)])).toEqual([
    ['江苏', 5],
    ['内蒙古', 9],
  ])
  expect(byProvince([at('江苏', 5, '南京'), at('江苏', 3, '苏州')])).toEqual([{ province: '江苏', totalVisitors: 8 }])
})

test('cities stand at their place; where none is known nothing fails', () => {
  expect(getCityGeo([at('江苏', 3, '苏州'), at('江苏', 9, '南京'), at('江苏', 1)])).toMatchObject({
    seriesData: [
      { name: '苏州', value: ['120.58', '31.30', 3] },
      { name: '南京', value: ['118.80', '32.06', 9] },
    ],
    minMaxData: { min: 3, max: 9 },
  })
  // Without places the range is 0 to 0, where `Math.min()` of nothing would give Infinity.
  expect(getCityGeo([at('火星', 3, '无')])).toEqual({ seriesData: [], minMaxData: { min: 0, max: 0 } })
})
