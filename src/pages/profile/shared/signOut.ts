import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { memberSetting, S_AllOW_VOICE_AWAKEN } from '@/common/memberSettings'
import { quietly } from '@/common/quietly'
import { useSystemStore } from '@/common/stores/system/system.store'

/** Signs the member out; the phone forgets what it does and keeps for them. */
export async function signOut(): Promise<void> {
  if (hasContainer()) {
    // Read while it is known who leaves: the next member may not have switched it on.
    if (memberSetting(S_AllOW_VOICE_AWAKEN, false)) quietly('voice', dispatch('voiceAsBusiness', 'stopWakeup'))
    quietly('playback rates', dispatch('callHandler', 'clearCourseVideoRate'))
    quietly('sign-out of the phone', dispatch('callHandler', 'logout'))
  }
  await dispatch('logout')
  // Last: signing out empties the stores.
  useSystemStore().SET_LANG(localStorage.getItem('LanguageSelection') || 'zh')
}
