/*
 * Prepares the sharing of the app's own address. The picture is fetched once per call and may
 * arrive late or not at all; the message is computed from it and is ready without it. Whoever uses
 * the message has to expect `undefined` where sharing isn't possible.
 */
import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { isSharingOpen } from '@/bridge/sharing/channels'
import { getRuleConfig } from '@/common/api/rules.api'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { settings } from '@/common/settings/site'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { appInformation } from '../appInformation'
import { readText } from '@/common/stored'
import type { ShareMessage } from '@/contracts/sharing'

interface LoginPage {
  style?: string
  qrcode?: string
  qrcode2?: string
}
const LIVE_OF_THE_OTHER_SERVICE = 7

/** The address of the app itself, for somebody who doesn't have it. Only the container can hand it to a messenger. */
export function useAppShare(): { qrImg: Ref<string>; shareMessage: ComputedRef<ShareMessage | undefined> } {
  const qrImg = ref('')
  quietly(
    'picture of the app',
    getRuleConfig({ key: 'LOGIN_PAGE_CONFIG' }).then(({ value }) => {
      const { style, qrcode, qrcode2 } = readText<LoginPage>(value, {})
      // 'style-2' has a picture of its own; any other style, or none, takes `qrcode`. Without a
      // path the picture stays empty.
      const path = style === 'style-2' ? qrcode2 : qrcode
      if (path) qrImg.value = getModuleCoverUrl(path)
    }),
  )

  const shareMessage = computed<ShareMessage | undefined>(() => {
    // The name is checked first because `get` below throws when it is missing.
    if (!window.Wechat || !appInformation.has('appName') || !isSharingOpen(useSysStore().shareConfig)) return undefined
    const { shareUrl } = settings().global
    // Replaces what follows the last slash: 'host/app/index.html' becomes 'host/app/share/'.
    const webpageUrl = `${shareUrl.slice(0, shareUrl.lastIndexOf('/'))}/share/`
    return {
      title: appInformation.get('appName'),
      description: `${t('mrl.102837')}:${webpageUrl}`,
      thumb: qrImg.value,
      businessType: LIVE_OF_THE_OTHER_SERVICE,
      media: { type: window.Wechat.Type.WEBPAGE, webpageUrl },
    }
  })
  return { qrImg, shareMessage }
}
