import { reactive } from 'vue'
import { settings, type GlobalSettings } from './settings/site'
import type { CurrentUser, Organization } from './identity/session.types'

/** The record that every page reads: the settings with what sign-in and the home frame add. */
export interface RootGlobal extends GlobalSettings {
  currentUser?: CurrentUser
  organization?: Organization
  cloudFileConfig?: Record<string, unknown>
  cdnPreviewAddress?: string
  skin?: number
  websiteTitle?: string
  [field: string]: unknown
}

/** The app's one root record; the container reads it as `window.mrlVue`. */
export const root = reactive({
  global: settings().global as RootGlobal,
  /** The router has resolved its first route. */
  initLoading: false,
  /** A long operation runs: the loading mask stands over the page. */
  loaded: false,
  /** False while the app is in the background. */
  isResume: true,
  isConnectNetwork: true,
  isWifiNetwork: false,
})
