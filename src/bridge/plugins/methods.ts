import { appMethods } from './app'
import { fileMethods } from './files'
import { liveMethods } from './live'
import { mediaMethods } from './media'
import { pushMethods } from './push'
import type { PluginTable } from './table'
import { videoMethods } from './video'

/** Null prototype: a name such as "constructor" is no method. */
export const methods: PluginTable = Object.assign(
  Object.create(null) as PluginTable,
  appMethods,
  mediaMethods,
  videoMethods,
  liveMethods,
  fileMethods,
  pushMethods,
)
