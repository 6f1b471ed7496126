/** On the map. */
export interface Position {
  lat: number
  lng: number
}
/** A place as the field keeps it; `extra` is JSON text of title and address. */
export interface PositionValue {
  latitude: number | null
  longitude: number | null
  text: string
  extra: string
}
export interface Place extends Position {
  title: string
  address: string
}

const EARTH = 6_378_137
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Metres between two places. */
export function distance(one: Position, other: Position): number {
  const dLat = radians(other.lat - one.lat) / 2
  const dLng = radians(other.lng - one.lng) / 2
  const half = Math.sin(dLat) ** 2 + Math.cos(radians(one.lat)) * Math.cos(radians(other.lat)) * Math.sin(dLng) ** 2
  return 2 * EARTH * Math.asin(Math.sqrt(half))
}

/** Whatever the phone and older records write: JSON text, other names, numbers as text. */
export function readPosition(given: unknown): Position | undefined {
  let value = given
  try {
    if (typeof value === 'string') value = JSON.parse(value)
  } catch {
    return undefined
  }
  const { lat, lng, latitude = lat, longitude = lng } = (value ?? {}) as Record<string, unknown>
  if (latitude == null || longitude == null || latitude === '' || longitude === '') return undefined
  const position = { lat: Number(latitude), lng: Number(longitude) }
  return Number.isFinite(position.lat) && Number.isFinite(position.lng) ? position : undefined
}

/** Maps in China are drawn with a shift against what phones measure. */
export function toMapPosition({ lat, lng }: Position): Position {
  if (lng < 72.004 || lng > 137.8347 || lat < 0.8293 || lat > 55.8271) return { lat, lng }
  const [x, y] = [lng - 105, lat - 35]
  const wave = (value: number, ...parts: [factor: number, length: number][]) =>
    (parts.reduce((sum, [factor, length]) => sum + factor * Math.sin((value * Math.PI) / length), 0) * 2) / 3
  const ripple = wave(x, [20, 1 / 6], [20, 1 / 2])
  const root = Math.sqrt(Math.abs(x))
  const up =
    -100 +
    2 * x +
    3 * y +
    0.2 * y * y +
    0.1 * x * y +
    0.2 * root +
    ripple +
    wave(y, [20, 1], [40, 3], [160, 12], [320, 30])
  const right =
    300 + x + 2 * y + 0.1 * x * x + 0.1 * x * y + 0.1 * root + ripple + wave(x, [20, 1], [40, 3], [150, 12], [300, 30])
  const [radius, flatness] = [6_378_245, 0.006_693_421_622_965_943]
  const bend = 1 - flatness * Math.sin(radians(lat)) ** 2
  const meridian = (radius * (1 - flatness)) / bend ** 1.5
  const parallel = (radius / Math.sqrt(bend)) * Math.cos(radians(lat))
  return { lat: lat + (up / meridian) * (180 / Math.PI), lng: lng + (right / parallel) * (180 / Math.PI) }
}

export const TILE = 256
/** Where a place stands on the whole map of a zoom level, in pixels. */
export function toPixels({ lat, lng }: Position, zoom: number): { x: number; y: number } {
  const size = TILE * 2 ** zoom
  const sin = Math.sin(radians(lat))
  return { x: ((lng + 180) / 360) * size, y: (0.5 - Math.log((1 + sin) / (1 - sin)) / (4 * Math.PI)) * size }
}
export function fromPixels({ x, y }: { x: number; y: number }, zoom: number): Position {
  const size = TILE * 2 ** zoom
  return {
    lng: (x / size) * 360 - 180,
    lat: (Math.atan(Math.sinh(Math.PI * (1 - (2 * y) / size))) * 180) / Math.PI,
  }
}
export const metresPerPixel = ({ lat }: Position, zoom: number): number =>
  (2 * Math.PI * EARTH * Math.cos(radians(lat))) / (TILE * 2 ** zoom)
