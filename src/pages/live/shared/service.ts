import { useSysStore } from '@/common/stores/sys/sys.store'
import type { ServiceName } from './live.types'

/** Callers number the kinds of lives each in their own way; these numbers tell the service, the others don't. */
const GENSEE = ['', '0', '2', '3', '6']
const VHALL = ['4', '7', '12']
export function serviceOf(newliveType?: number | string | null): ServiceName | undefined {
  const code = String(newliveType ?? '')
  return GENSEE.includes(code) ? 'gensee' : VHALL.includes(code) ? 'vhall' : undefined
}

/** The service that this company's new lives run on. */
export const companyService = (): ServiceName =>
  Number(useSysStore().settingData.liveSwitch) === 1 ? 'gensee' : 'vhall'

export const ROUTES: Record<ServiceName, string> = { gensee: 'activity-gensee', vhall: 'activity-vhall-live' }
