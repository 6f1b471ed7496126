/*
 * Maps the names of the bridge's actions to functions that load the module holding them. Importing
 * the table therefore runs none of those modules, except the one for copying, which is imported
 * statically and handed out as it is. Actions that live together share one loader.
 */
import type { ServedActions } from '@/common/dispatch'
import * as copying from './device/copyText'

/**
 * The import stands inside a function, so loading starts at the first call; later calls get the
 * same module.
 */
const calls = () => import('./callHandler')
const links = () => import('./device/launchLinks')
const services = () => import('./device/services')
const outside = () => import('./device/links')
const push = () => import('./push/push')
const update = () => import('./update/update')

export default {
  startPlugin: () => import('./startPlugin'),
  callHandler: calls,
  checkHandler: calls,
  getDevice: () => import('./device/getDevice'),
  // iPhones copy only right at the tap: no code may have to be loaded first.
  copyText: async () => copying,
  reportError: () => import('./device/reportError'),
  voiceAsBusiness: () => import('./device/voice'),
  prepareBridge: () => import('./hosts/prepare'),

  getSchemeURL: links,
  clearSchemeURL: links,
  deepShare: links,
  jumpToUrl: outside,
  openInAppBrowser: outside,
  controlDeviceAwake: services,
  listenAppStateToggle: services,
  removeListenAppStateToggle: services,
  addAccLitener: services,
  removeAccLitener: services,
  checkConnectNetwork: services,

  jPushInitial: push,
  onTagsWithAlias: push,
  cleanJpushService: push,
  pushMsghander: push,

  checkOnlineUpdate: update,
  checkUpdateServer: update,
} satisfies ServedActions
