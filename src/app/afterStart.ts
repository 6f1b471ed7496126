import type { RouteLocationNormalized } from 'vue-router'
import { dispatch, isServed } from '@/common/dispatch'
import { isResourcePlatform, isResourceSide } from '@/common/platform/pageMode'
import { i18nSdk } from '@/common/i18n/dictionaries'
import { quietly } from '@/common/quietly'
import { whenSettings } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { checkClipboard, forgetOwnInvitation } from './clipboard'
import { sendLatePapers } from './lifecycle'

/** The tenant's own texts are laid over the app's. */
async function loadStartTexts(): Promise<void> {
  await whenSettings().catch((error: unknown) => console.warn('settings', error))
  await i18nSdk.initTag()
}

/** Once, when the first page stands: it waits for nothing of this, nor for the code. */
export async function afterStart(first: RouteLocationNormalized): Promise<void> {
  // Where the list of all actions got lost none of them would run: whoever calls tries again.
  await isServed('prepareBridge')
  quietly('clipboard', forgetOwnInvitation().then(checkClipboard))
  quietly('prepareBridge', dispatch('prepareBridge'))
  sendLatePapers()
  if (first.name !== 'qrScan' || first.query.autoPath) {
    quietly('getLoginRecord', dispatch('getLoginRecord'))
    quietly('checkUpdateServer', dispatch('checkUpdateServer'))
  }
  const quiet = ['login', 'home-index', 'qrScan', 'business-home', 'prestart']
  if (useLoginStore().isLogin && !isResourceSide() && !isResourcePlatform() && !quiet.includes(String(first.name)))
    quietly('getPswUpdateWindow', dispatch('getPswUpdateWindow'))
  quietly('start texts', loadStartTexts())
}
