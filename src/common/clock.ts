let ahead = 0
let known: number | undefined

/** So much the phone's clock may drift before it counts as set anew. */
const DRIFT = 2000

/**
 * Each answer of the own site says when it left. It is on its way for a while and names whole seconds, so the latest time
 * it names is nearest to the truth; what a cache answers names an older one. After the phone's clock was set all begins anew.
 */
export function learnTime(date: string | undefined): void {
  const server = Date.parse(date ?? '')
  if (Number.isNaN(server)) return
  const phone = Date.now()
  const started = phone - performance.now()
  if (known === undefined || Math.abs(started - known) > DRIFT || server - phone > ahead) ahead = server - phone
  known = started
}

/** The server's time, in milliseconds: phones go wrong, and the server judges what is open, over or late. */
export const now = (): number => Date.now() + ahead

/** The servers stand at UTC+8: there "today" and "this year" begin, wherever the member is. */
export const ZONE = 8 * 3_600_000
/** "2026-05-31" */
export const serverDay = (time = now()): string => new Date(time + ZONE).toISOString().slice(0, 10)
