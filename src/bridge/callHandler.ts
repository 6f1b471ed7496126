import { promiseTimeout } from '@vueuse/core'
import type { NativeHandler } from '@/contracts/bridge'
import { hasCompanyScan } from './hosts/companyScan'
import { findHandler } from './hosts/hosts'

/** They do their work, and nobody has promised a word of it: what waits for one of them goes on all the same. */
const SILENT: readonly NativeHandler[] = [
  'setWaterMaskPath',
  'setWaterMask',
  'unlinkFile',
  'clearClipboard',
  'showPermissionText',
]
const PATIENCE = 500

/** Rejects without a value where the host has no such handler. */
export async function callHandler(name: NativeHandler, argument?: unknown): Promise<unknown> {
  const handler = await findHandler(name)
  if (!handler) return Promise.reject()
  const answer = handler(argument)
  return SILENT.includes(name) ? Promise.race([answer, promiseTimeout(PATIENCE)]) : answer
}

/** A company may scan with a script of its own, wherever the app runs. */
export const checkHandler = async (name: NativeHandler): Promise<boolean> =>
  Boolean(await findHandler(name)) || (name === 'scanCode' && hasCompanyScan())
