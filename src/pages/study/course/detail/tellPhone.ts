import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import type { NativeCall } from '@/contracts/bridge'

/** Tells the phone about the page; browsers have nobody to tell. */
export const tellPhone = (...call: NativeCall): void => {
  if (hasContainer()) quietly(call[0], dispatch('callHandler', ...call))
}
