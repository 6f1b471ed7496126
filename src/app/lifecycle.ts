/*
 * Ties the app to what the container and the browser tell it: readiness, pause, resume and changes
 * of the network. followContainer registers the listeners, which note the state in root and pass
 * the work on to actions through dispatch. They don't await those calls but hand them to quietly,
 * and so go on at once. Waiting papers are sent when the session changes and when the network
 * returns.
 */
import { hearNotifications } from '@/bridge/push/notifications'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { memberSetting, S_AllOW_VOICE_AWAKEN } from '@/common/memberSettings'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { onSessionChange, whenFirstData } from '@/common/session/session'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useLoginStore } from '@/common/stores/login/login.store'

// The app itself starts with "deviceready", too late for the notification that comes with it.
hearNotifications()

const voiceWakeUpIsOn = () => Boolean(root.global.currentUser?.id) && memberSetting(S_AllOW_VOICE_AWAKEN, false)

/**
 * Takes the browser's word at once, then asks the container too. Only an explicit false counts as
 * offline, so an undefined onLine means connected.
 */
function readNetwork(): void {
  root.isConnectNetwork = navigator.onLine !== false
  if (hasContainer()) quietly('checkConnectNetwork', dispatch('checkConnectNetwork'))
}

/** Listens to the container and the browser for the life of the app. */
export function followContainer(): void {
  document.addEventListener('deviceready', onDeviceReady)
  document.addEventListener('pause', onPause)
  document.addEventListener('resume', onResume)
  // The container raises them on the document, browsers on the window.
  for (const target of [document, window]) {
    target.addEventListener('online', onOnline)
    target.addEventListener('offline', onOffline)
  }
  if (navigator.onLine === false) root.isConnectNetwork = false
  if (!hasContainer()) return
  quietly('getDBDownloadInfo', dispatch('getDBDownloadInfo'))
  quietly('createTables', dispatch('createTables'))
  readNetwork()
}

/** Papers whose time ran out without a network, or while the app was closed. */
export function sendLatePapers(): void {
  if (useLoginStore().isLogin && localStorage.getItem('answer_records'))
    quietly('late papers', dispatch('sendWaitingHandIns'))
}
// The timeout lets the code that changed the session finish before the login store is read.
onSessionChange(() => setTimeout(sendLatePapers))

function onDeviceReady(): void {
  if (!hasContainer()) return
  if (useLoginStore().isLogin) {
    quietly('jPushInitial', dispatch('jPushInitial'))
    quietly('onTagsWithAlias', tagPush)
  }
  quietly('getSchemeURL', dispatch('getSchemeURL'))
}

/** The service may have missed the sign-in. */
async function tagPush(): Promise<void> {
  // The member may sign out during this wait, so the login is tested again after it.
  const { currentUser } = await whenFirstData()
  if (currentUser && useLoginStore().isLogin)
    await dispatch('onTagsWithAlias', currentUser.rootOrganization?.id ?? '', currentUser.id)
}

function onPause(): void {
  root.isResume = false
  if (voiceWakeUpIsOn()) {
    // The answer may come after the app has returned; isResume is then true again and the wake-up
    // is left running. The number 1 and the text '1' both count.
    const stop = (atHome: unknown) => {
      if (String(atHome) === '1' && !root.isResume)
        quietly('voiceAsBusiness', dispatch('voiceAsBusiness', 'stopWakeup'))
    }
    quietly('startPlugin', dispatch('startPlugin', 'isGoHomeDesktop', { androidSuc: stop, iosSuc: stop }))
  }
  quietly('clearSchemeURL', dispatch('clearSchemeURL'))
}

function onResume(): void {
  root.isResume = true
  quietly('getSchemeURL', dispatch('getSchemeURL'))
  quietly('deepShare', dispatch('deepShare'))
  quietly(
    'startPlugin',
    dispatch('startPlugin', 'androidJudgeNet', {
      androidSuc: (answer: unknown) => {
        // Answers other than true or false leave the last known state as it is.
        if (['true', 'false'].includes(String(answer))) root.isConnectNetwork = String(answer) === 'true'
      },
    }),
  )
  if (useLoginStore().isLogin && voiceWakeUpIsOn())
    quietly('voiceAsBusiness', dispatch('voiceAsBusiness', 'startWakeup'))
  quietly('getLoginRecord', dispatch('getLoginRecord'))
  quietly(
    'clipboard',
    import('./clipboard').then(({ checkClipboard }) => checkClipboard()),
  )
  quietly('checkUpdateServer', dispatch('checkUpdateServer'))
}

function onOnline(): void {
  console.info('有网络')
  // On Harmony the event itself is enough; elsewhere readNetwork looks at onLine and asks the
  // container.
  if (isHarmony) root.isConnectNetwork = true
  else readNetwork()
  sendLatePapers()
}

function onOffline(): void {
  console.info('没网络')
  root.isConnectNetwork = false
  root.isWifiNetwork = false
  useHomeStore().netState = !useHomeStore().netState
}
