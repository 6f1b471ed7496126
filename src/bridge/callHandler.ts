import type { NativeHandler } from '@/contracts/bridge'
import { hasCompanyScan } from './hosts/companyScan'
import { findHandler } from './hosts/hosts'

/** Rejects without a value where the host has no such handler. */
export async function callHandler(name: NativeHandler, argument?: unknown): Promise<unknown> {
  const handler = await findHandler(name)
  return handler ? handler(argument) : Promise.reject()
}

/** A company may scan with a script of its own, wherever the app runs. */
export const checkHandler = async (name: NativeHandler): Promise<boolean> =>
  Boolean(await findHandler(name)) || (name === 'scanCode' && hasCompanyScan())
