import { getRulesConfig } from '@/common/api/rules.api'
import type { Actions } from '@/common/dispatch'
import { isPreview, isResourcePlatform, isResourceSide } from '@/common/platform/pageMode'
import { getLearnPlatform, onSessionChange } from '@/common/session/session'
import { currentPage, useAppRouter } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { PopupPage } from '@/contracts/homeFrame'
import { checks, type PopupName } from './checks'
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
    const rules = await getRulesConfig({ keys: RULES.join(','), orgId: getLearnPlatform().companyId })
    if (own !== run) return
    sys.SET_RULE_CONFIG_ALL(rules)
  }
  await nextPopup(own)
}

const nextPage = () =>
  new Promise<void>((resolve) => {
    const end = useAppRouter().afterEach(() => {
      end()
      resolve()
    })
  })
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
    if (!due) continue
    await whenHomeInFront()
    if (own !== run || (await show(due.component, due.props, own))) return
  }
}

/** False when no area brings the component. */
async function show(component: string, props: Record<string, unknown>, own: number): Promise<boolean> {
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
  // The member may have gone on while its code was on the way.
  if (mount) await whenHomeInFront()
  if (mount && own === run) takeAway = mount()
  return Boolean(mount)
}
