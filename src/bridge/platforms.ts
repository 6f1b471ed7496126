import { isAndroid, isHarmony, isIOS } from '@/common/platform/platform'

export type PhoneKind = 'android' | 'ios' | 'harmony'

/** HarmonyOS first: its phones may also say that they are something else. */
export const phoneKind = (): PhoneKind | undefined =>
  isHarmony ? 'harmony' : isIOS ? 'ios' : isAndroid ? 'android' : undefined
