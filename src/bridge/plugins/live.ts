import { exec } from '../exec'
import type { PluginTable } from './table'

/** What the live room's plug-in is asked for, by operation code: an action of Android's service, a method of iOS. */
const OPERATIONS: Partial<Record<number, { android?: string; ios?: string }>> = {
  0: { android: 'startLive', ios: 'openGensee' },
  1: { android: 'leaveLive', ios: 'openGensee' },
  2: { android: 'chatLive', ios: 'sendMessageForAll' },
  3: { android: 'qaLive', ios: 'sendQA' },
  4: { ios: 'receivceMessage' },
  5: { ios: 'receivceQA' },
  6: { ios: 'backwardAction' },
  7: { ios: 'shareAction' },
  8: { android: 'getCollect', ios: 'collectionAction' },
  9: { android: 'toast' },
  10: { ios: 'listenHandup' },
  11: { android: 'hideDoc', ios: 'toggleDocView' },
  12: { ios: 'collectToast' },
  13: { android: 'vod', ios: 'openGensee' },
}
const HIDE_DOCUMENTS = 11

export const liveMethods: PluginTable = {
  genseeBusiness({ kind, params, resolve, reject }) {
    if (kind === 'harmony') return
    if (!Array.isArray(params)) throw new Error('a live command needs its list')
    const code = Number(params[params.length - 1])
    const list = params.slice(0, -1)
    const operation = OPERATIONS[code]
    // Android hides the documents where iOS shows them.
    if (kind === 'android' && operation?.android)
      exec('LivePlugin', operation.android, code === HIDE_DOCUMENTS ? [!list[0]] : list, resolve)
    if (kind === 'ios' && operation?.ios) window.Gensee?.openGensee(resolve, reject, list, operation.ios)
  },
}
