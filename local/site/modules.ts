import type { SiteAnswers, SiteSockets } from './types'

/** What a file of answers brings, by its path. */
export interface SiteModule {
  default?: SiteAnswers
  rules?: Record<string, unknown>
  settings?: Record<string, unknown>
  sockets?: SiteSockets
}
export type SiteModules = Record<string, SiteModule>

/** The answers that all areas share lie here; an area's own take their place. */
export const isShared = (file: string): boolean => file.startsWith('/local/')
