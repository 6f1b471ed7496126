import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import type { NativeCall } from '@/contracts/bridge'

/** For what the page can do without: it goes on, and the log says why. */
export function quietly(what: string, work: Promise<unknown> | undefined): void {
  work?.catch((failure: unknown) => console.warn(what, failure))
}

/** Tells the phone about the page; browsers have nobody to tell. */
export const tellPhone = (...call: NativeCall): void => {
  if (hasContainer()) quietly(call[0], dispatch('callHandler', ...call))
}
