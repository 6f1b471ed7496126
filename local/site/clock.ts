const HOUR = 3_600_000
const DAY = 24 * HOUR
/** The company's clock, whatever that of this machine says: UTC+8, as on the phones of the walks. */
const ZONE = 8 * HOUR

export const hourNow = (): number => new Date(Date.now() + ZONE).getUTCHours()
/** A full hour some days from today. */
export const atHour = (days: number, hour: number): number =>
  Math.floor((Date.now() + ZONE) / DAY) * DAY - ZONE + days * DAY + hour * HOUR
/** A full hour (or quarter) about that far from now, as people set times; nothing comes nearer than asked. */
export const fromNow = (distance: number, step = HOUR): number =>
  Math[distance > 0 ? 'ceil' : 'floor']((Date.now() + distance) / step) * step
/** "2026-05-31" */
export const dayOf = (time = 0): string => new Date(time + ZONE).toISOString().slice(0, 10)
