import type { PluginMethod } from '@/contracts/bridge'
import type { Answer } from '../container'
import type { PhoneKind } from '../platforms'
import { appMethods } from './app'
import { fileMethods } from './files'
import { liveMethods } from './live'
import { mediaMethods } from './media'
import { pushMethods } from './push'
import { videoMethods } from './video'

export interface PluginMethodArgs {
  kind: PhoneKind
  androidParams: unknown
  iosParams: unknown
  /** Those of this phone. */
  params: unknown
  useCloudFile?: boolean
  resolve: Answer
  reject: Answer
}
export type PluginTable = { [name in PluginMethod]?: (args: PluginMethodArgs) => unknown }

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
