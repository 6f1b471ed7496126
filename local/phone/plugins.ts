/*
 * Answers the app's plug-in calls without a device. What the app sets, such as badge, tags or
 * shares, is written to the shared state, and what it asks, such as the notification permission,
 * is read from there. Files, transfers and the network type are passed on to their own modules.
 */
import type { ContainerPlugins } from '@/bridge/container'
import { applicationFolder, kind, raise } from './device'
import { resolveEntry } from './files'
import { networkType } from './network'
import { keepPicture, scan, state } from './state'
import { createTransfer } from './transfer'

const push: ContainerPlugins['push'] = {
  init: () => {
    state.push.isStopped = false
  },
  setDebugMode: () => undefined,
  setApplicationIconBadgeNumber: (count) => {
    state.push.badge = Number(count)
  },
  setBadge: (count) => {
    state.push.badge = Number(count)
  },
  setStatisticsOpen: () => undefined,
  getRegistrationID: async () => 'simulated-phone',
  // Merges into the push state, so fields that names doesn't hold keep their earlier values.
  async setTagsWithAlias(names) {
    Object.assign(state.push, names)
    return names
  },
  stopPush: () => {
    state.push.isStopped = true
  },
  resumePush: () => {
    state.push.isStopped = false
  },
  clearLocalNotifications: () => undefined,
  getUserNotificationStatus: async () => (state.notificationsAllowed ? '1' : '0'),
  callNative: async () => {
    state.notificationsAllowed = true
  },
}

/**
 * Android calls the hook on push, and nothing happens while none is set; the other kinds raise an
 * event that carries the message.
 */
export function openNotification(message: unknown): void {
  if (kind === 'android') push.onOpenNotification?.(message)
  else raise('openNotification', {}, message)
}

export const plugins: ContainerPlugins = {
  files: { applicationFolder, resolve: resolveEntry },
  transfers: { create: createTransfer },
  network: {
    // A getter, so that each read gives the network of that moment.
    get type() {
      return networkType()
    },
  },
  awake: {
    async keepOn(on) {
      state.isAwake = on
    },
  },
  statusBar: { set: () => undefined },
  album: {
    save: async (picture) => keepPicture(picture.toDataURL()),
  },
  scanner: { scan: ({ prompt }) => scan(prompt as string) },
  share: {
    isInstalled: async (client) => Boolean(state.installed[client]),
    async share(client, message) {
      state.shared.push({ client, message })
    },
  },
  push,
}
