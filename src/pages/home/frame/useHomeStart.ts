/*
 * Sets going the work around a new visit to the home, in three stages: the head's name at once,
 * the container and the check for scanning on mounting, and the start picture and offline upload
 * after the first initHome event. The caller waits for none of it. It only gets canScan, which is
 * false until the check has answered.
 */
import { onMounted, ref, type Ref } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { memberSetting, S_AllOW_VOICE_AWAKEN } from '@/common/memberSettings'
import { usePageParams } from '@/common/navigation/pageParams'
import { hasContainer } from '@/common/platform/container'
import { isAndroid, isWechat, isWXWork } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { initPointUtisInfo } from '@/common/reports/reports'
import { root } from '@/common/root'
import { handOverCookie } from '@/common/session/phone'
import { whenFirstData, whenSettings } from '@/common/session/session'
import { getLocalBackendUrl } from '@/common/settings/settings'
import { keepStored } from '@/common/stored'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { takeLastHome } from './homeRecord'

const WAKE_UP_DECIDED = 'is_voice_wake_up'

/** Once for each launch of the app, as soon as it is known who is here. */
async function decideWakeUp(): Promise<void> {
  // The mark is in sessionStorage, so it survives a reload but not the end of the session.
  if (sessionStorage.getItem(WAKE_UP_DECIDED)) return
  await whenFirstData()
  // Marked only once the first data is there, so a visit on which that fails leaves the decision
  // to the next. Marked before the dispatch, so a visit during it doesn't send it again.
  keepStored(WAKE_UP_DECIDED, 'true', sessionStorage)
  if (root.global.currentUser?.id)
    await dispatch('voiceAsBusiness', memberSetting(S_AllOW_VOICE_AWAKEN, false) ? 'startWakeup' : 'stopWakeup')
}

/** The home does not wait for any of these, and lives without each. */
function prepareContainer(): void {
  quietly('startPlugin', dispatch('startPlugin', 'androidInput', { androidParams: ['0'] }))
  quietly('startPlugin', dispatch('startPlugin', 'resizeActivity', {}))
  quietly('startPlugin', dispatch('startPlugin', 'androidEndUrl', { androidParams: [getLocalBackendUrl()] }))
  if (isAndroid) quietly('callHandler', dispatch('callHandler', 'setStatusBarShowHide', false))
  const message = useSystemStore().pushCacheMsg
  if (message) {
    // Taken out of the store before it is handled, so that a later visit doesn't handle the same
    // message twice.
    useSystemStore().SET_PUSH_CACHE_MSG(undefined)
    quietly('pushMsghander', dispatch('pushMsghander', message as Record<string, unknown>))
  }
  quietly('voiceAsBusiness', decideWakeUp())
  quietly(
    'settings',
    whenSettings().then(({ organization }) => handOverCookie(organization?.name)),
  )
  quietly('checkConnectNetwork', dispatch('checkConnectNetwork'))
  quietly('getDBDownloadInfo', dispatch('getDBDownloadInfo'))
  quietly('deepShare', dispatch('deepShare'))
}

/** What a new visit to the home sets going. */
export function useHomeStart(): { canScan: Ref<boolean> } {
  const canScan = ref(false)
  const params = usePageParams<{ name: string }>()
  takeLastHome()
  // A name in the address wins. Without one, a home that was already chosen keeps the name it has,
  // and only where none is chosen does the general title appear.
  if (params.value.name || !useHomeStore().homeSelectConfigId)
    useHomeStore().HOME_SET_HOME_HEAD_NAME(params.value.name ?? t('mrl.101945'))
  // Only with the home it is known whose study it is; the picture is for the next start.
  const endWaiting = bus.on('initHome', () => {
    // Stops listening at the first event, so one visit does this work once however often initHome
    // comes.
    endWaiting()
    if (useLoginStore().isLogin) quietly('sysSaveStartImg', dispatch('sysSaveStartImg'))
    quietly('uploadOfflineInfo', dispatch('uploadOfflineInfo'))
  })
  onMounted(() => {
    initPointUtisInfo()
    // In the two excluded surroundings nothing is asked, and canScan stays false.
    if (!isWechat && !isWXWork)
      quietly(
        'checkHandler',
        dispatch('checkHandler', 'scanCode').then((isThere) => (canScan.value = isThere)),
      )
    if (hasContainer()) prepareContainer()
  })
  return { canScan }
}
