import { getRulesConfig } from '@/common/api/rules.api'
import type { Actions } from '@/common/dispatch'
import { isPreview, isResourcePlatform, isResourceSide } from '@/common/platform/pageMode'
import { getLearnPlatform, onSessionChange } from '@/common/session/session'
import { currentPage } from '@/common/navigation/navigation'
import { nextPage } from '@/common/navigation/steps'
import { quietly } from '@/common/quietly'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PopupPage } from '@/contracts/homeFrame'
import { checks, type DuePopup, type PopupName } from './checks'
import { mountFullscreenPopup } from './mountFullscreenPopup'

const PAGES: Record<PopupPage, PopupName[]> = {
  home: ['convention', 'password-reset', 'first-login', 'study-billing', 'notice', 'certificate', 'medal', 'todo-task'],
  center: ['medal'],
  recommend: ['medal'],
  'ask-index': ['medal'],
}
const RULES = ['CERTIFICATE_POPUP', 'MEDAL_CONFIG', 'COMMUNITY_CONVENTION_CONFIG']

let page: PopupPage = 'home'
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
export const initPopup: Actions['initPopup'] = async (name) => {
  if (!useLoginStore().isLogin || isResourceSide() || isResourcePlatform() || isPreview()) return
  const own = ++run
  page = name
  position = 0
  if (takeAway) return
  const sys = useSysStore()
  if (!sys.communityConvention) {
    // The home and the page in it start their queues at once: they share the answer.
    sys.SET_RULE_CONFIG_ALL(await getRulesConfig({ keys: RULES.join(','), orgId: getLearnPlatform().companyId }))
  }
  await nextPopup(own)
}

/** Whoever has gone on to study something isn't disturbed there. */
async function whenHomeInFront(): Promise<void> {
  while (page === 'home' && currentPage().matched[0]?.name !== 'home') await nextPage()
}

async function nextPopup(own: number): Promise<void> {
  while (own === run) {
    const name = PAGES[page][position++]
    if (!name) return
    await whenHomeInFront()
    if (own !== run) return
    const due = await checks[name]()
    if (due === 'stop') return
    if (due) return show(due, own)
  }
}

async function show({ component, props }: DuePopup, own: number): Promise<void> {
  const end = () => {
    takeAway?.()
    takeAway = undefined
  }
  const mount = await mountFullscreenPopup(component, {
    ...props,
    onClose: () => {
      end()
      quietly('popups', nextPopup(run))
    },
    // A page has opened: it starts the queue again when the member comes back.
    onDestroy: () => {
      end()
      run++
    },
  })
  // The member may have gone on meanwhile.
  await whenHomeInFront()
  if (own === run) takeAway = mount()
}
