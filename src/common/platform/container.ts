import { isAndroid } from './platform'

/** What the native container puts on the page: its channel on Android, its plug-in objects on iOS and HarmonyOS. */
const OWN_OBJECTS = ['mrlContainer', 'Utils', 'harmony']

/** Whether the app runs in a phone's native container. The user agent doesn't tell: browsers on the same phone send the same one. */
export const hasContainer = (): boolean =>
  OWN_OBJECTS.some((name) => Boolean((window as unknown as Record<string, unknown>)[name]))

/** How the member reaches the app, as study and exam records keep it: 1 browser, 2 Android, 3 any other phone. */
export function accessWay(): 1 | 2 | 3 {
  if (!hasContainer()) return 1
  return isAndroid ? 2 : 3
}
