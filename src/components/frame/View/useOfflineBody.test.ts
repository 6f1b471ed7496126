/*
 * Checks that a retry under HarmonyOS takes the network state from the web view at once.
 */
import { expect, test, vi } from 'vitest'
import { effectScope, ref } from 'vue'
import { root } from '@/common/root'
import { useOfflineBody } from './useOfflineBody'

vi.mock('@/common/platform/platform', async (load) => ({ ...(await load<object>()), isHarmony: true }))

test('HarmonyOS has no plug-in that knows the network: trying again asks the web view', () => {
  vi.stubGlobal('harmony', {})
  root.isConnectNetwork = false
  // The composable needs a scope outside a component; `() => false` leaves `isOffline` to the
  // network alone.
  const { isOffline, readNetwork } = effectScope().run(() => useOfflineBody(ref(null), () => false))!
  readNetwork()
  expect(isOffline.value).toBe(false)
  vi.unstubAllGlobals()
})
