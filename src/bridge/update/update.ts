import { until } from '@vueuse/core'
import { newVersionApi, updateServerApi, type AppVersion } from '@/common/api/start.api'
import type { Actions } from '@/common/dispatch'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { shortTime } from '@/common/format/shownTimes'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { settings } from '@/common/settings/settings'
import { jumpToUrl } from '../device/links'
import { phoneKind } from '../platforms'
import { maintenance } from './maintenance'

/** A browser gets the new version by loading the page again. */
const take = ({ url }: AppVersion): unknown =>
  url ? jumpToUrl({ url, title: t('mrl.update.title') }) : location.reload()

async function offer(version: AppVersion): Promise<void> {
  const box = {
    title: t('mrl.update.title'),
    message: version.description || t('mrl.update.message', [version.version]),
    confirmButtonText: t('mrl.update.take'),
  }
  if (!version.forced) {
    if (await confirmBox({ ...box, cancelButtonText: t('mrl.update.later') })) await take(version)
    return
  }
  // The old version no longer works: whoever comes back without the new one is asked again.
  for (;;) {
    await alertBox(box)
    await take(version)
  }
}

/** On the maintenance page the member asks whether the service is back; everywhere else whether there is a newer version. */
export const checkOnlineUpdate: Actions['checkOnlineUpdate'] = async ({
  popAfterClose = false,
  forcedDetection = false,
} = {}) => {
  if (maintenance.value) {
    try {
      await checkUpdateServer()
      if (maintenance.value) toast(textOfMaintenance())
    } catch (error) {
      showFailure(error)
    }
    return undefined
  }
  const version = await newVersionApi({
    version: settings().global.version,
    clientType: (hasContainer() && phoneKind()) || 'web',
  })
  if (!version?.version) return forcedDetection ? 'noNewVersion' : undefined
  // The start doesn't wait for the member's answer.
  if (popAfterClose)
    quietly(
      'update',
      until(() => root.initLoading)
        .toBe(true)
        .then(() => offer(version)),
    )
  else await offer(version)
  return undefined
}

function textOfMaintenance(): string {
  const { message, endTime } = maintenance.value ?? {}
  return [message || t('mrl.1065726'), endTime && t('mrl.update.until', [shortTime(endTime)])].filter(Boolean).join(' ')
}

export async function checkUpdateServer(): Promise<void> {
  maintenance.value = (await updateServerApi()) ?? undefined
}
