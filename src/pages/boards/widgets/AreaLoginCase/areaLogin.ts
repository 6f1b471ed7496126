import type { LoginRecord } from '../../boards.types'
import { cityGeoList, provinceGeoList } from './geoLists'

interface Range {
  min: number
  max: number
}
const rangeOf = (values: readonly number[]): Range =>
  values.length ? { min: Math.min(...values), max: Math.max(...values) } : { min: 0, max: 0 }

/** Services name an area in short or in full: "江苏", "江苏省". */
export const isArea = (name: string, told?: string): boolean =>
  Boolean(told && (name.includes(told) || told.includes(name)))

/** One record for each province: its cities together. */
export function byProvince(records: readonly LoginRecord[]): LoginRecord[] {
  const totals = new Map<string, number>()
  for (const { province, totalVisitors } of records)
    if (province) totals.set(province, (totals.get(province) ?? 0) + totalVisitors)
  return [...totals].map(([province, totalVisitors]) => ({ province, totalVisitors }))
}

/** All provinces, those with fewest sign-ins first. Of several records for one the last counts. */
export function getProvinceGeo(records: readonly LoginRecord[]) {
  const seriesData = provinceGeoList
    .map(({ name, nameKey, code, at }) => {
      const found = records.filter(({ province }) => isArea(name, province))
      return { name, nameKey, code, at, value: found[found.length - 1]?.totalVisitors ?? 0 }
    })
    .sort((one, other) => one.value - other.value)
  return { seriesData, minMaxData: rangeOf(seriesData.map(({ value }) => value)) }
}

/** The cities of the records that are on the map: longitude, latitude, sign-ins. */
export function getCityGeo(records: readonly LoginRecord[]) {
  const seriesData = cityGeoList.flatMap(({ name: province, children }) =>
    records
      .filter((record) => !record.province || isArea(province, record.province))
      .flatMap(({ city, totalVisitors }) =>
        children
          .filter(({ name }) => isArea(name, city))
          .map(({ name, latin, log, lat }) => ({ name, latin, value: [log, lat, totalVisitors] as const })),
      ),
  )
  return { seriesData, minMaxData: rangeOf(seriesData.map(({ value }) => value[2])) }
}
