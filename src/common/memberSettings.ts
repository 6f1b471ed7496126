import { root } from './root'
import { keepStored, readStored } from './stored'

/** Names of the switches that each member sets for this phone. */
export const S_ALLOW_WIFI_PLAYTIPS = 'S_ALLOW_WIFI_PLAYTIPS'
export const S_ALLOW_WIFI_DOWNLOAD = 'S_ALLOW_WIFI_DOWNLOAD'
export const S_AllOW_VOICE_AWAKEN = 'S_AllOW_VOICE_AWAKEN'
export const S_AllOW_DOCUMENT_PREVIEW = 'S_AllOW_DOCUMENT_PREVIEW'

const keyOf = (name: string) => `${root.global.currentUser?.id ?? ''}_${name}`

/** A value that was never set, or was damaged, counts as the fallback. */
export const memberSetting = <T>(name: string, fallback: T): T => readStored(keyOf(name), fallback)

export const setMemberSetting = (name: string, value: unknown): void =>
  void keepStored(keyOf(name), JSON.stringify(value))
