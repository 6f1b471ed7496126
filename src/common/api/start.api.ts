import { http } from '@/common/request/http'
import { servicePath } from './paths'

// What the app asks at its start and on every return to the front.

export interface AppVersion {
  version: string
  /** Where the new package or page is. */
  url?: string
  description?: string
  /** The old version no longer works. */
  forced?: boolean
}
/** Null when there is no newer version than the given one. */
export const newVersionApi = (params: {
  version: string
  clientType: 'android' | 'ios' | 'harmony' | 'web'
}): Promise<AppVersion | null> => http.get(servicePath('system/app-version/newest'), { params })

/** Whether the service is being worked on; null when it isn't. */
export const updateServerApi = (): Promise<{ message?: string; endTime?: number } | null> =>
  http.get(servicePath('system/maintenance/current'))

/** Where and when the member signed in last. */
export const loginRecordApi = (): Promise<{ loginTime?: number; device?: string } | null> =>
  http.get(servicePath('human/login-record/last'))

/** Whether the member has to change the password, and why. */
export const pswUpdateWindowApi = (): Promise<{ needUpdate: boolean; message?: string }> =>
  http.get(servicePath('human/password/update-window'))

/** The company's start picture of the day; without one the app starts at once. */
export const getStartImage = (): Promise<{ imagePath?: string } | null> =>
  http.get(servicePath('system/advertisement/start'))
