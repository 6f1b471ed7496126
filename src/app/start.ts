import { createApp } from 'vue'
import { installDirectives } from '@/common/directives/directives'
import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { setAppContext } from '@/common/navigation/mountOver'
import { root } from '@/common/root'
import { restoreSession, whenSettings } from '@/common/session/session'
import { pinia } from '@/common/stores/pinia'
import App from './App.vue'
import { followContainer, whenRouterReady } from './lifecycle'
import { createAppRouter } from './router'

/** The update check holds nothing up in a browser, and this long at most in the container. */
const UPDATE_PATIENCE = 300

function checkForUpdate(): Promise<unknown> {
  const check = dispatch('checkOnlineUpdate', { init: true, popAfterClose: true }).catch((error: unknown) => console.warn('update check', error))
  return hasContainer() ? Promise.race([check, new Promise((resolve) => setTimeout(resolve, UPDATE_PATIENCE))]) : Promise.resolve()
}

/** The tenant's own texts are laid over the app's; nothing waits for them. */
async function loadStartTexts(): Promise<void> {
  await whenSettings().catch((error: unknown) => console.warn('settings', error))
  await import('@/common/i18n/dictionaries').then(({ i18nSdk }) => i18nSdk.initTag()).catch((error: unknown) => console.warn('start texts', error))
}

export async function setup(): Promise<void> {
  restoreSession()
  const router = createAppRouter()
  await checkForUpdate()
  const app = createApp(App).use(pinia).use(router)
  installDirectives(app)
  setAppContext(app._context)
  const place = document.getElementById('app')!
  // The app's own root element bears this id.
  place.removeAttribute('id')
  place.style.display = 'contents'
  app.mount(place)
  Object.assign(window, { $t: t, mrlVue: root })
  followContainer()
  await router.isReady().catch((error: unknown) => console.warn('first page', error))
  await whenRouterReady(router.currentRoute.value)
  await loadStartTexts()
}
