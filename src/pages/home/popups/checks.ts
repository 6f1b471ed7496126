import { getNoticeApi, getStudyBilling } from '@/common/api/home.api'
import { getObtainedMedalList } from '@/common/api/medal.api'
import { currentPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { whenFirstData } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { FullscreenPopups } from '@/contracts/homeFrame'

export type PopupName = 'convention' | 'password-reset' | 'first-login' | 'study-billing' | 'notice' | 'certificate' | 'medal' | 'todo-task'

export interface DuePopup { component: string; props: Record<string, unknown> }

const due = <K extends keyof FullscreenPopups>(component: K, props: FullscreenPopups[K]): DuePopup => ({ component, props })
const isLogin = () => useLoginStore().isLogin

/** Each decides whether its popup is due for whoever is here, and with what. */
export const checks: Record<PopupName, () => Promise<DuePopup | undefined>> = {
  async convention() {
    const communityConvention = useSysStore().communityConvention
    if (!isLogin() || !communityConvention?.convention || localStorage.getItem('know_community_convention') === '2') return
    return due('Convention', { communityConvention: { convention: communityConvention.convention } })
  },
  /** The start of the app asks for it by itself. */
  async 'password-reset'() { return undefined },
  async 'first-login'() {
    if (!isLogin()) return
    const member = (await whenFirstData()).currentUser ?? root.global.currentUser
    return member?.initSetting === 0 ? due('personCheckout', {}) : undefined
  },
  async 'study-billing'() {
    if (!isLogin() || currentPage().query.preview !== undefined) return
    const [notice] = await getNoticeApi({ from: 2, readStatus: 0 })
    if (notice?.type !== 3) return
    const billing = await getStudyBilling()
    return billing.id ? due('study-billing', { billing: billing as FullscreenPopups['study-billing']['billing'], notice }) : undefined
  },
  async notice() {
    if (!isLogin()) return
    const noticeList = (await getNoticeApi({ from: 2, readStatus: 0 })).filter(({ type }) => type !== 3)
    return noticeList.length ? due('public-notice', { noticeList }) : undefined
  },
  async certificate() { return isLogin() && useSysStore().rule<{ switchOpen?: number }>('CERTIFICATE_POPUP')?.switchOpen ? due('certificate-notice', {}) : undefined },
  async medal() {
    if (!isLogin() || !useSysStore().medalIsOpen) return
    const medalList = (await getObtainedMedalList({})) as FullscreenPopups['MedalPop']['medalList']
    return medalList?.length ? due('MedalPop', { medalList }) : undefined
  },
  async 'todo-task'() { return isLogin() && useSysStore().rule<{ switchOpen?: number }>('STUDY_TASK_REMIND_POPUP_CONFIG')?.switchOpen ? due('taskRemindModal', {}) : undefined },
}
