/*
 * Answers push, download and video handlers through the native container's plug-ins. The video
 * handler wraps the callbacks of the iOS or Android runner in a promise.
 */
import { plugin } from '../container'
import { phoneKind } from '../platforms'
import { runOnAndroid, runOnIOS } from '../plugins/video'
import { freshDownloader, transferFrom, transferState } from '../transfer'

export const getUserNotificationStatus = (): Promise<string> => plugin('push').getUserNotificationStatus()
export const openNotificationSetting = (): Promise<void> => plugin('push').callNative('openNotificationsSetting', [])

/** Nothing while another transfer runs. */
export async function createDownloadTask({
  sourceUrl,
  targetUrl,
  startPosition,
}: {
  sourceUrl: string
  targetUrl: string
  startPosition: number
}): Promise<unknown> {
  // Checked before freshDownloader runs. A missing transfers plug-in gives undefined, just as a
  // running transfer does.
  if (transferState.running || !window.mrlContainer?.plugins?.transfers) return undefined
  return transferFrom(freshDownloader(), sourceUrl, targetUrl, startPosition)
}

/** Highest code that this handler passes on: later ones go through the plug-in method alone. */
const LAST_CODE = 36

export function m3u8VideoBusiness(list: unknown[]): Promise<unknown> | undefined {
  // The code is the last item of the list: 36 still goes to the phone, while 37 returns undefined.
  if (Number(list[list.length - 1]) > LAST_CODE) return undefined
  return new Promise((resolve, reject) => (phoneKind() === 'ios' ? runOnIOS : runOnAndroid)(list, { resolve, reject }))
}
