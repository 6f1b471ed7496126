import { createApp } from 'vue'
import { installDirectives } from '@/common/directives/directives'
import { dispatch } from '@/common/dispatch'
import { t, textsFor } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { whenDrawn } from '@/common/platform/whenDrawn'
import { setAppContext } from '@/common/navigation/mountOver'
import { root } from '@/common/root'
import { watchSession } from '@/common/session/expired'
import { restoreSession } from '@/common/session/session'
import { pinia } from '@/common/stores/pinia'
import App from './App.vue'
import { followContainer } from './lifecycle'
import { createAppRouter } from './router'

/** The update check holds the container's app up for so long at most, and nothing in a browser. */
const UPDATE_PATIENCE = 300
/** The first page's code mostly comes with the entry: for so long the page is waited for, to be drawn once and without a mask. */
const PAGE_PATIENCE = 400

const after = (milliseconds: number) => new Promise<void>((resolve) => void setTimeout(resolve, milliseconds))

async function checkForUpdate(): Promise<void> {
  await dispatch('checkOnlineUpdate', { init: true, popAfterClose: true }).catch((error: unknown) =>
    console.warn('update check', error),
  )
}

/** What pages can't do without for long is asked for until it is there. */
async function insistOn(what: string, load: () => Promise<unknown>, pause = 1000): Promise<void> {
  await load().catch(async (error: unknown) => {
    console.warn(what, error)
    await after(pause)
    return insistOn(what, load, pause * 2)
  })
}

export async function setup(): Promise<void> {
  watchSession()
  restoreSession()
  const router = createAppRouter()
  if (hasContainer()) await Promise.race([checkForUpdate(), after(UPDATE_PATIENCE)])
  const app = createApp(App).use(pinia).use(router)
  installDirectives(app)
  setAppContext(app._context)
  const place = document.getElementById('app')!
  // The app's own root element bears this id.
  place.removeAttribute('id')
  place.style.display = 'contents'
  const whenFirstPage = router.isReady().catch((error: unknown) => console.warn('first page', error))
  await Promise.race([whenFirstPage, after(PAGE_PATIENCE)])
  app.mount(place)
  // Not before: each icon holds the first drawing up, for 10 ms on a cheap phone. Words and buttons come first.
  void insistOn('icons', () => import('virtual:icons.css'))
  Object.assign(window, { $t: t, mrlVue: root })
  followContainer()
  await whenFirstPage
  // Most pages have brought them; one stands alone.
  void insistOn('texts', () => textsFor(''))
  root.initLoading = true
  await whenDrawn()
  if (!hasContainer()) void checkForUpdate()
  const first = router.currentRoute.value
  await insistOn('after the start', () => import('./afterStart').then(({ afterStart }) => afterStart(first)))
}
