import type { Actions } from '@/common/dispatch'
import { currentPage } from '@/common/navigation/navigation'
import { edition, settings } from '@/common/settings/settings'

const describe = (problem: unknown) =>
  problem instanceof Error
    ? { message: problem.message, stack: problem.stack }
    : typeof problem === 'string'
      ? { message: problem }
      : { record: problem }

/** Goes to the address that the edition names under `errorReports`; without one it stays on the console. */
export const reportError: Actions['reportError'] = async (problem, tag) => {
  console.warn('error report', tag ?? '', problem)
  const address = edition('errorReports', '')
  if (!address) return
  const report = {
    ...describe(problem),
    tag,
    page: currentPage().path,
    version: settings().global.version,
    time: Date.now(),
  }
  navigator.sendBeacon(address, JSON.stringify(report))
}
