/*
 * Connects the app to the container's push plug-in. Each entry is a small function wrapped by
 * `push`, which checks the phone, fetches the plug-in at call time and catches failures. Answers
 * flow back only where an entry calls `resolve` itself, so commands such as `pushPlugin_stopPush`
 * end without one.
 */
import { t } from '@/common/i18n/i18n'
import { plugin, type ContainerPlugins } from '../container'
import type { PluginMethodArgs, PluginTable } from './table'

type Push = ContainerPlugins['push']
/**
 * HarmonyOS needs no place here, because `push` turns it away before looking at `only`.
 */
type Only = 'android' | 'ios'

/** HarmonyOS has no push plug-in. What fails is logged under `label`; the caller hears nothing of it. */
const push =
  (
    call: (plugin: Push, args: PluginMethodArgs) => unknown,
    { only, label = '' }: { only?: Only; label?: string } = {},
  ) =>
  async (args: PluginMethodArgs): Promise<void> => {
    // The returned promise still fulfils, but neither `resolve` nor `reject` is called.
    if (args.kind === 'harmony' || (only && only !== args.kind)) return
    try {
      // The plug-in is fetched inside the try, and the await brings in rejections too, so both
      // kinds of failure end in the log.
      await call(plugin('push'), args)
    } catch (error) {
      console.warn(label && `${t(label)}:`, error)
    }
  }

export const pushMethods: PluginTable = {
  pushPlugin_Init: push((own) => own.init(), { only: 'android' }),
  pushPlugin_setDebugMode: push((own, { params }) => own.setDebugMode(params)),
  pushPlugin_setApplicationIconBadgeNumber: push((own, { params }) => own.setApplicationIconBadgeNumber(params)),
  pushPlugin_setBadge: push((own, { params }) => own.setBadge(params), { only: 'ios' }),
  pushPlugin_setStatisticsOpen: push((own, { params }) => own.setStatisticsOpen(params)),
  pushPlugin_openNotificationCallback: push((own, { kind, resolve }) => {
    // Android has a single place, so a later call replaces the handler; on iOS each call adds a
    // listener to the document, and the data comes in the event's `detail`.
    if (kind === 'android') own.onOpenNotification = resolve
    else document.addEventListener('openNotification', (event) => resolve((event as CustomEvent).detail))
  }),
  pushPlugin_getRegistrationID: push(async (own, { resolve }) => resolve(await own.getRegistrationID())),
  pushPlugin_setTagsWithAlias: push(
    async (own, { params, resolve, reject }) => {
      const answer = own.setTagsWithAlias(params as { alias: string; tags: string[] })
      // A rejection goes to the caller here, unlike in the other entries; the label is used only
      // if the call itself throws.
      await answer.then(resolve, reject)
    },
    { label: '推送' },
  ),
  pushPlugin_stopPush: push((own) => own.stopPush()),
  pushPlugin_resumePush: push((own) => own.resumePush()),
  pushPlugin_clearLocalNotifications: push((own) => own.clearLocalNotifications()),
  pushPlugin_getUserNotificationStatus: push(
    async (own, { resolve }) => resolve(await own.getUserNotificationStatus()),
    { label: 'mrl.213514546063740928' },
  ),
  pushPlugin_openNotificationSetting: push(
    async (own, { resolve }) => resolve(await own.callNative('openNotificationsSetting', [])),
    { label: 'mrl.213514316635312128' },
  ),
}
