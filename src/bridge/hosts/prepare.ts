/*
 * Puts the environment flags and a few helper calls on the window, then gets the host ready.
 * Publishing comes first and is synchronous, so the globals exist while the company's scanner and
 * the WeChat signing are still loading. The helpers reach the app through dispatch and choose
 * between container and browser at each call.
 */
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import {
  isAndroid,
  isDingTalk,
  isFeishu,
  isHarmony,
  isIOS,
  isWechat,
  isWelink,
  isWXWork,
} from '@/common/platform/platform'
import type { HostFlags } from '@/contracts/bridge'
import { initCompanyScan } from './companyScan'
import { currentHost } from './hosts'

/**
 * Only latitude and longitude are passed on; a refusal or failure of the browser rejects.
 */
const browserPosition = () =>
  new Promise((resolve, reject) => {
    if (!navigator.geolocation) return reject(new Error('no position here'))
    navigator.geolocation.getCurrentPosition(
      ({ coords: { latitude, longitude } }) => resolve({ latitude, longitude }),
      reject,
    )
  })

/** What the bundles beside the app, which can't import from it, find on the window. */
function publish(): void {
  // HarmonyOS may also count as Android in the platform flags; here the two exclude each other.
  const Env: HostFlags = {
    isAndroid: isAndroid && !isHarmony,
    isIOS,
    isHarmony,
    isWechat,
    isWXWork,
    isDingTalk,
    isFeishu,
    isWelink,
  }
  window.paasPlugin = { Env, startPlugin: (...call) => dispatch('startPlugin', ...call) }
  // A container may bring its own.
  window.appPlugin ??= {
    Env,
    isH5: !hasContainer(),
    // Null or undefined from the container becomes an empty text, not the word "null".
    getClipboardContent: async () =>
      String(
        (hasContainer()
          ? await dispatch('callHandler', 'getClipboardContent')
          : await navigator.clipboard.readText()) ?? '',
      ),
    getPosition: async () => {
      // Only a HarmonyOS container is asked for the position; other containers use the browser's
      // geolocation too.
      const position = await (isHarmony && hasContainer() ? dispatch('callHandler', 'getLocation') : browserPosition())
      // Inside a container other than on iOS the position is handed over as JSON text, otherwise
      // as an object.
      return hasContainer() && !isIOS ? JSON.stringify(position) : position
    },
    getAiMarker: (kind, id) => dispatch('getAiMarker', kind as 2 | 3 | 4, id),
  }
}

export async function prepareBridge(): Promise<void> {
  publish()
  // The WeChat module is imported only on that host. Its failure rejects here, whereas a scanner
  // script that fails to load is only logged.
  await Promise.all([
    initCompanyScan(),
    currentHost() === 'wechat' && import('./wechat').then(({ initWechat }) => initWechat()),
  ])
}
