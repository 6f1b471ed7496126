const HOUR = 3_600_000
const DAY = 24 * HOUR
/** The company's clock, whatever that of this machine says: UTC+8, as on the phones of the walks. */
const ZONE = 8 * HOUR

/** A full hour some days from today. */
export const atHour = (days: number, hour: number): number =>
  Math.floor((Date.now() + ZONE) / DAY) * DAY - ZONE + days * DAY + hour * HOUR

let began = Date.now()
/** With each site: what was to end at eleven still does so an hour later. */
export const beginClock = (): void => void (began = Date.now())
/** From the next morning on everything lies a day further, or a site that stands for long would have nothing left to come. */
const beginning = () => (dayOf(began) === dayOf(Date.now()) ? began : Math.min(Date.now(), atHour(0, 8)))
/** The hour in which the site has begun. */
export const hourNow = (): number => new Date(beginning() + ZONE).getUTCHours()
/** A full hour (or quarter) about that far from the site's start, as people set times; nothing comes nearer than asked. */
export const fromNow = (distance: number, step = HOUR): number =>
  Math[distance > 0 ? 'ceil' : 'floor']((beginning() + distance) / step) * step
/** "2026-05-31" */
export const dayOf = (time = 0): string => new Date(time + ZONE).toISOString().slice(0, 10)
