/*
 * Fixes the single argument that plug-in handlers take and the table that holds them; entries are
 * optional, so a lookup by name can come back empty.
 */
import type { PluginMethod } from '@/contracts/bridge'
import type { Answer } from '../container'
import type { PhoneKind } from '../platforms'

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
