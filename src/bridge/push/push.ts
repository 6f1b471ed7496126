import { until } from '@vueuse/core'
import { toRaw } from 'vue'
import { type Actions, dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { useSystemStore } from '@/common/stores/system/system.store'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { PushMessage } from '@/contracts/device'
import { isStarting } from '../device/startPages'
import { phoneKind } from '../platforms'
import { startPlugin } from '../startPlugin'
import { openNotifications } from './notifications'

/** The service allows letters, digits and "_" in its names. */
const pushName = (id: string): string => id.replace(/\W/g, '_')

/** From the first call until the member signs out. */
let isRunning = false

export async function jPushInitial(): Promise<void> {
  if (isRunning) return
  isRunning = true
  openNotifications((message) => quietly('push', openMessage(message as PushMessage)))
  await startPlugin('pushPlugin_Init')
  await startPlugin('pushPlugin_resumePush')
  await startPlugin('pushPlugin_setApplicationIconBadgeNumber', { androidParams: 0, iosParams: 0 })
  await startPlugin('pushPlugin_setBadge', { iosParams: 0 })
}

/** A member who signs in while the app runs has no push yet: the last sign-out stopped it. */
export const onTagsWithAlias: Actions['onTagsWithAlias'] = async (rootOrganizationId, memberId) => {
  if (!memberId) return
  await jPushInitial()
  const names = { alias: pushName(memberId), tags: rootOrganizationId ? [pushName(rootOrganizationId)] : [] }
  await startPlugin('pushPlugin_setTagsWithAlias', { androidParams: names, iosParams: names })
}

/** The next member of this phone must not read the last one's messages. */
export async function cleanJpushService(): Promise<void> {
  isRunning = false
  await startPlugin('pushPlugin_clearLocalNotifications')
  if (phoneKind() === 'ios') window.Utils?.execNative('clearNotificationsAndIconBadges', [])
  const nobody = { alias: '', tags: [] }
  await startPlugin('pushPlugin_setTagsWithAlias', { androidParams: nobody, iosParams: nobody })
  // The service takes its time to answer, and somebody else may have signed in.
  if (!isRunning) await startPlugin('pushPlugin_stopPush')
}

/** A message that starts the app waits until the first page is there; a home takes it by itself. */
async function openMessage(message: PushMessage): Promise<void> {
  const system = useSystemStore()
  const canOpen = () => !isStarting() && useLoginStore().isLogin
  if (!canOpen()) {
    system.SET_PUSH_CACHE_MSG(message)
    await until(canOpen).toBe(true)
    if (toRaw(system.pushCacheMsg) !== message) return
    system.SET_PUSH_CACHE_MSG(undefined)
  }
  await pushMsghander(message)
}

/** A message names its object as a scanned code does, or brings an address. */
export const pushMsghander: Actions['pushMsghander'] = async (message) => {
  const extras = (
    typeof message.extras === 'string' ? JSON.parse(message.extras) : (message.extras ?? message)
  ) as PushMessage
  if (typeof extras.url === 'string' && extras.url) await dispatch('scanUrl', extras.url)
  else if (extras.businessType != null) await dispatch('scanUrl', JSON.stringify(extras))
}
