/*
 * Starts one plugin method by name, but only in the container of a known phone; elsewhere it
 * resolves to `undefined`. The entry from `methods` gets both parameter lists and, as `params`,
 * `resolve` and `reject`, those of the phone at hand: iOS has its own, while the other kinds use
 * the Android ones.
 */
import type { Actions } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { phoneKind } from './platforms'
import { methods } from './plugins/methods'

/** Browsers send the same user agent as the container, so only the container's own objects tell. */
export const startPlugin: Actions['startPlugin'] = async (name, options = {}) => {
  // Lowered before any check, so calls in a browser and unknown names lower it too.
  root.loaded = false
  const kind = phoneKind()
  if (!kind || !hasContainer()) return undefined
  const method = methods[name]
  if (!method) {
    console.warn(`->${name}<- plugin method is not exist`)
    return undefined
  }
  const { androidParams = null, iosParams = null, androidSuc, androidFailed, iosSuc, iosFailed, useCloudFile } = options
  // A missing callback is skipped, and one that throws is logged, so the plugin's own code goes
  // on.
  const answer = (callback?: (value: unknown) => void) => (value?: unknown) => {
    try {
      callback?.(value)
    } catch (error) {
      console.error('插件问题:', error)
    }
  }
  const isIOS = kind === 'ios'
  return method({
    kind,
    androidParams,
    iosParams,
    params: isIOS ? iosParams : androidParams,
    useCloudFile,
    resolve: answer(isIOS ? iosSuc : androidSuc),
    reject: answer(isIOS ? iosFailed : androidFailed),
  })
}
