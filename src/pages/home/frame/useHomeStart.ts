import { onMounted, ref, type Ref } from 'vue'
import { dispatch, type ActionName } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { memberSetting, S_AllOW_VOICE_AWAKEN } from '@/common/memberSettings'
import { usePageParams } from '@/common/navigation/pageParams'
import { hasContainer } from '@/common/platform/container'
import { cipherKeys, encrypt } from '@/common/platform/cipher'
import { isAndroid, isWechat, isWXWork } from '@/common/platform/platform'
import { initPointUtisInfo } from '@/common/reports/reports'
import { root } from '@/common/root'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { useSystemStore } from '@/common/stores/system/system.store'

const WAKE_UP_DECIDED = 'is_voice_wake_up'

/** The home does not wait for any of these, and lives without each. */
const quietly = (name: ActionName, call: Promise<unknown>) => void call.catch((error: unknown) => console.warn(name, error))

/** Once for each launch of the app. */
function decideWakeUp(): void {
  if (sessionStorage.getItem(WAKE_UP_DECIDED)) return
  const isOn = Boolean(root.global.currentUser?.id) && memberSetting(S_AllOW_VOICE_AWAKEN, false)
  if (root.global.currentUser?.id) quietly('voiceAsBusiness', dispatch('voiceAsBusiness', isOn ? 'startWakeup' : 'stopWakeup'))
  sessionStorage.setItem(WAKE_UP_DECIDED, 'true')
}

/** The container's own requests carry the member's token too. */
function handOverCookie(): void {
  const cookie = localStorage.getItem('save_cookie')
  if (!cookie) return
  const company = encrypt(useSysStore().settingData.organization?.name ?? '', cipherKeys.multiBaseKey)
  quietly('startPlugin', dispatch('startPlugin', 'setCookie', { androidParams: [cookie, company], iosParams: [cookie.slice(cookie.indexOf('=') + 1), company] }))
}

function prepareContainer(): void {
  quietly('startPlugin', dispatch('startPlugin', 'androidInput', { androidParams: ['0'] }))
  quietly('startPlugin', dispatch('startPlugin', 'resizeActivity', {}))
  quietly('startPlugin', dispatch('startPlugin', 'androidEndUrl', { androidParams: [getLocalBackendUrl()] }))
  if (isAndroid) quietly('callHandler', dispatch('callHandler', 'setStatusBarShowHide', false))
  const message = useSystemStore().pushCacheMsg
  if (message) {
    useSystemStore().SET_PUSH_CACHE_MSG(undefined)
    quietly('pushMsghander', dispatch('pushMsghander', message as Record<string, unknown>))
  }
  decideWakeUp()
  handOverCookie()
  quietly('checkConnectNetwork', dispatch('checkConnectNetwork'))
  quietly('getDBDownloadInfo', dispatch('getDBDownloadInfo'))
  quietly('deepShare', dispatch('deepShare'))
}

/** What a new visit to the home sets going. */
export function useHomeStart(): { canScan: Ref<boolean> } {
  const canScan = ref(false)
  const params = usePageParams<{ name: string }>()
  onMounted(() => {
    initPointUtisInfo()
    useHomeStore().HOME_SET_HOME_HEAD_NAME(params.value.name ?? t('mrl.101945'))
    quietly('uploadOfflineInfo', dispatch('uploadOfflineInfo'))
    if (useLoginStore().isLogin) quietly('sysSaveStartImg', dispatch('sysSaveStartImg'))
    if (!isWechat && !isWXWork) quietly('checkHandler', dispatch('checkHandler', 'scanCode').then((isThere) => (canScan.value = isThere)))
    if (hasContainer()) prepareContainer()
  })
  return { canScan }
}
