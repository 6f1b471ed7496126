import type { Component } from 'vue'
import { getRulesConfig } from '@/common/api/system.api'
import { textsFor } from '@/common/i18n/i18n'
import { mountOver } from '@/common/navigation/mountOver'
import { isResourcePlatform, isResourceSide } from '@/common/platform/pageMode'
import { isWechat } from '@/common/platform/platform'
import { getLearnPlatform, onSessionChange } from '@/common/session/session'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PopupPage } from '@/contracts/homeFrame'
import { checks, type PopupName } from './checks'

const PAGES: Record<PopupPage, PopupName[]> = {
  home: ['convention', 'password-reset', 'first-login', 'study-billing', 'notice', 'certificate', 'medal', 'todo-task'],
  center: ['medal'],
  recommend: ['medal'],
  'ask-index': ['medal'],
}
const RULES = ['CERTIFICATE_POPUP', 'MEDAL_CONFIG', 'COMMUNITY_CONVENTION_CONFIG']

// Areas bring their popups as folders named like the component: popups/MedalPop/MedalPop.vue.
const files = import.meta.glob<Component>('/src/pages/**/popups/*/*.vue', { import: 'default' })
const fileOf = (component: string) => Object.keys(files).find((file) => file.endsWith(`/popups/${component}/${component}.vue`))

let list: PopupName[] = []
let position = 0
let takeAway: (() => void) | undefined
/** Each start and each change of member ends what an earlier one still waits for. */
let run = 0
onSessionChange(() => {
  run++
  takeAway?.()
  takeAway = undefined
})

/** Starts the queue of a page. While a popup is open, the new list goes on once it closes. */
export async function initPopup(page: PopupPage): Promise<void> {
  if (isResourceSide() || isResourcePlatform()) return
  const own = ++run
  list = PAGES[page]
  position = 0
  if (takeAway) return
  if (!useSysStore().communityConvention) useSysStore().SET_RULE_CONFIG_ALL(await getRulesConfig({ keys: RULES.join(','), orgId: getLearnPlatform().companyId }))
  if (own === run) await nextPopup(own)
}

async function nextPopup(own: number): Promise<void> {
  while (own === run && position < list.length) {
    const name = list[position++]!
    const due = await checks[name]()
    if (own !== run || !due) continue
    if (await mountFullscreenPopup(due.component, due.props, own)) return
  }
}

/** False when no area brings the component. */
async function mountFullscreenPopup(component: string, props: Record<string, unknown>, own: number): Promise<boolean> {
  const file = fileOf(component)
  if (!file) return false
  const [popup] = await Promise.all([files[file]!(), textsFor(file.slice(0, file.lastIndexOf('/')))])
  if (own !== run) return true
  const end = () => {
    takeAway?.()
    takeAway = undefined
  }
  takeAway = mountOver(popup, {
    ...props,
    class: [`fullscreen-popup-${Date.now()}`, { 'suction-top': !isWechat }],
    onClose: () => {
      end()
      void nextPopup(run).catch((error: unknown) => console.warn('popups', error))
    },
    // A page has opened: it starts the queue again when the member comes back.
    onDestroy: () => {
      end()
      run++
    },
  })
  return true
}
