/*
 * Joins the groups' tables into one lookup by method name; if two groups held the same name, the
 * later spread would win silently.
 */
import { appMethods } from './app'
import { fileMethods } from './files'
import { liveMethods } from './live'
import { mediaMethods } from './media'
import { pushMethods } from './push'
import type { PluginTable } from './table'
import { videoMethods } from './video'

export const methods: PluginTable = {
  ...appMethods,
  ...mediaMethods,
  ...videoMethods,
  ...liveMethods,
  ...fileMethods,
  ...pushMethods,
}
