/*
 * Imports the platform flags anew for each user agent, and checks them together with the
 * container's detection. The agent has to be in place before the import, so `onAgent` does both.
 * Objects on `window` outlive a module reset and are therefore removed before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'

async function onAgent(userAgent: string, platform = '') {
  vi.resetModules()
  // Configurable, so that the next case can define it again.
  Object.defineProperty(navigator, 'userAgent', { value: userAgent, configurable: true, writable: true })
  Object.defineProperty(navigator, 'platform', { value: platform, configurable: true })
  return import('./platform')
}
beforeEach(() => {
  for (const name of ['mrlContainer', 'Utils', 'harmony']) delete (window as unknown as Record<string, unknown>)[name]
})

const ANDROID = 'Mozilla/5.0 (Linux; Android 10; K) AppleWebKit/537.36 Chrome/87.0 Mobile Safari/537.36'

test.each([
  [ANDROID, 'Linux armv8l', { isAndroid: true, isIOS: false, isBrowser: null, isChrome: true }],
  ['Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/120.0', 'Win32', { isAndroid: true, isBrowser: true }],
  [
    'Mozilla/5.0 (iPhone; CPU iPhone OS 14_0 like Mac OS X) MicroMessenger/8.0 wxwork/4',
    'iPhone',
    { isIOS: true, isWechat: true, isWXWork: true, isBrowser: null },
  ],
  ['x welink/7', '', { isWelink: false }],
  ['x WeiLink/7', '', { isWelink: true }],
])('the flags of %s', async (agent, platform, flags) => {
  // Compares only the flags that a row lists; the others may have any value.
  expect(await onAgent(agent, platform)).toMatchObject(flags)
})

test('a HarmonyOS phone passes for an iPhone to everybody but the flags', async () => {
  const flags = await onAgent('Mozilla/5.0 (Phone; OpenHarmony 5.0) ArkWeb Mobile')
  expect(flags).toMatchObject({ isHarmony: true, isIOS: false })
  expect(navigator.userAgent).toContain('iPhone OS 16_6')
  expect(flags.isPC()).toBe(false)
})

test("only the container's own objects tell that it is there", async () => {
  await onAgent(ANDROID, 'Linux armv8l')
  // Imported after `onAgent`, so that it uses the platform flags of this agent.
  const { accessWay, hasContainer } = await import('./container')
  expect([hasContainer(), accessWay()]).toEqual([false, 1])
  // No new import is needed, because `hasContainer` looks at `window` on each call: the same phone
  // goes from 1 to 2.
  Object.assign(window, { mrlContainer: {} })
  expect([hasContainer(), accessWay()]).toEqual([true, 2])
})
