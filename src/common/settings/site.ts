/** The tenant's addresses, from what index.html and the member's choice of a site say. No store: the sign-on pages use it too. */

import type { Edition } from './edition.types'

/** A setting of the edition that whoever builds it chooses (see `Edition`). */
export function edition<T>(name: keyof Edition, fallback: T): T {
  return (window.mrlEdition?.[name] as T | undefined) ?? fallback
}

const SITE_ROOT = '_app_url_temp_root'
/** The site root that the member chose, exactly as stored; empty without a choice, and where it is damaged. */
export const storedSiteRoot = (): string => {
  const stored = localStorage.getItem(SITE_ROOT) ?? ''
  return /^https?:/.test(stored) ? stored : ''
}

export interface GlobalSettings {
  classShow: boolean
  showQRScanIcon: boolean
  oauthUrl: string
  /** The site root, without "/" at the end. */
  hostName: string
  /** The site root with "/" at the end. */
  backendUrl: string
  /** Root of the public share links. */
  shareUrl: string
  urlRoot: string
  appVersion: string
  client_id: number
  grant_type: string
  version: string
  /** Scroll positions by route path, and the tab that the open tabbed list shows. */
  listPageScrollTop: { tabelSelectValueSave: string | number; [path: string]: unknown }
  DOWNLOADDIR: string
  START_IMGS: string
  SIMPLA_DOWNLOAD_DIR: string
  SIMPLA_DOWNLOAD_IOS_DIR: string
}

const dl = {
  dlcourse: 'course',
  dlknowledge: 'knowledge',
  dlsubject: 'subject',
  dbTag: 'downloadInfo',
  doing: 10,
  waiting: 11,
  finish: 12,
} as const
export type DownloadSettings = typeof dl
export interface AppSettings {
  global: GlobalSettings
  dl: DownloadSettings
}

export const urlRoot = 'api/v1/'

/** Made afresh on every call, so that a newly chosen site counts at once. */
export function settings(): AppSettings {
  const domain = window._domain_ ?? ''
  const base = storedSiteRoot().replace(/\/$/, '') || domain.split('/').slice(0, 3).join('/')
  return {
    global: {
      classShow: true,
      showQRScanIcon: true,
      oauthUrl: `${base}/oauth`,
      hostName: base,
      backendUrl: `${base}/`,
      shareUrl: `${domain.slice(0, Math.max(0, domain.lastIndexOf('/')))}/share`,
      urlRoot,
      appVersion: '',
      client_id: 999,
      grant_type: 'password',
      version: String(window.appVersion || window._version_ || ''),
      listPageScrollTop: { tabelSelectValueSave: '' },
      DOWNLOADDIR: 'download_files',
      START_IMGS: 'start_imgs',
      SIMPLA_DOWNLOAD_DIR: 'simple_download',
      SIMPLA_DOWNLOAD_IOS_DIR: 'download_files_simple_download',
    },
    dl,
  }
}
