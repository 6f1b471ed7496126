const HOUR = 3_600_000
const DAY = 24 * HOUR
/** The company's clock, whatever that of this machine says: UTC+8, as on the phones of the walks. */
const ZONE = 8 * HOUR

export const hourNow = (): number => new Date(Date.now() + ZONE).getUTCHours()
/** A full hour some days from today. */
export const atHour = (days: number, hour: number): number =>
  Math.floor((Date.now() + ZONE) / DAY) * DAY - ZONE + days * DAY + hour * HOUR
/** "2026-05-31" */
export const dayOf = (time = 0): string => new Date(time + ZONE).toISOString().slice(0, 10)
