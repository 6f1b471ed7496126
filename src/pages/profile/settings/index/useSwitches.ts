import { reactive, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import {
  memberSetting,
  S_ALLOW_WIFI_DOWNLOAD,
  S_ALLOW_WIFI_PLAYTIPS,
  S_AllOW_VOICE_AWAKEN,
  setMemberSetting,
} from '@/common/memberSettings'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'

/** With what holds for a member who has never touched it. */
const switches = {
  allowWifiPlayTips: {
    setting: S_ALLOW_WIFI_PLAYTIPS,
    label: 'mrl.setting.playTips',
    hint: 'mrl.setting.playTips.hint',
    atFirst: true,
  },
  allowWifiDownload: {
    setting: S_ALLOW_WIFI_DOWNLOAD,
    label: 'mrl.setting.download',
    hint: 'mrl.setting.download.hint',
    atFirst: false,
  },
  allowVoiceAwaken: {
    setting: S_AllOW_VOICE_AWAKEN,
    label: 'mrl.setting.voice',
    hint: 'mrl.setting.voice.hint',
    atFirst: false,
  },
}
type Name = keyof typeof switches

/** The member's own switches on this phone. */
export function useSwitches() {
  const isOn = reactive({ allowWifiPlayTips: true, allowWifiDownload: false, allowVoiceAwaken: false })
  const names = (Object.keys(switches) as Name[]).filter((name) => name !== 'allowVoiceAwaken' || hasContainer())
  // They are kept under the member's id, which comes later on a page that was opened first.
  watch(
    () => root.global.currentUser?.id,
    () => {
      for (const name of names) isOn[name] = memberSetting(switches[name].setting, switches[name].atFirst)
    },
    { immediate: true },
  )

  function set(name: Name, on: boolean): void {
    setMemberSetting(switches[name].setting, on)
    isOn[name] = on
    if (name === 'allowVoiceAwaken') quietly('voice', dispatch('voiceAsBusiness', on ? 'startWakeup' : 'stopWakeup'))
  }
  return { isOn, rows: names.map((name) => ({ name, ...switches[name] })), set }
}
