import { getNoticeApi, getStudyBilling, getStudyTaskCount } from '@/common/api/home.api'
import { getObtainedMedalList } from '@/common/api/medal.api'
import { dispatch } from '@/common/dispatch'
import { date } from '@/common/format/dates'
import { memberSetting } from '@/common/memberSettings'
import { currentPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { whenFirstData } from '@/common/session/session'
import { keepStored } from '@/common/stored'
import { useHomeStore } from '@/common/stores/home/home.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { FullscreenPopups } from '@/contracts/homeFrame'
import { getObtainedCertificates } from './certificates.api'

export type PopupName =
  | 'convention'
  | 'password-reset'
  | 'first-login'
  | 'study-billing'
  | 'notice'
  | 'certificate'
  | 'medal'
  | 'todo-task'

export interface DuePopup {
  component: string
  props: Record<string, unknown>
}

/** Who was reminded of study tasks last, and on which day. */
const REMINDED = 'study_task_reminded'

const due = <K extends keyof FullscreenPopups>(component: K, props: FullscreenPopups[K]): DuePopup => ({
  component,
  props,
})
const askUnread = () => getNoticeApi({ from: 2, readStatus: 0 })
/** Such rules are a plain "1", or a record with a switch. */
function isOn(key: string): boolean {
  const rule = useSysStore().rule<number | { switchOpen?: number; open?: number }>(key)
  return Number(typeof rule === 'object' ? (rule?.switchOpen ?? rule?.open) : rule) === 1
}

/** Each decides whether its popup is due for the member who is here, and with what. "stop": a page has opened instead. */
export const checks: Record<PopupName, () => Promise<DuePopup | 'stop' | undefined>> = {
  async convention() {
    const convention = useSysStore().communityConvention?.convention
    if (!convention) return
    // Each member of a shared phone agrees for themselves.
    await whenFirstData()
    if (memberSetting<number>('know_community_convention', 0) === 2) return
    return due('Convention', { communityConvention: { convention } })
  },
  /** The start of the app leaves this question to the home when the member lands there. */
  async 'password-reset'() {
    await dispatch('getPswUpdateWindow')
    return currentPage().name === 'resetPass' ? 'stop' : undefined
  },
  async 'first-login'() {
    const member = (await whenFirstData()).currentUser ?? root.global.currentUser
    return member?.initSetting === 0 && !useHomeStore().homeUserOpen ? due('personCheckout', {}) : undefined
  },
  async 'study-billing'() {
    if (currentPage().query.preview !== undefined) return
    const [notice] = (await askUnread()) ?? []
    if (notice?.type !== 3) return
    const billing = await getStudyBilling()
    return billing?.id
      ? due('study-billing', { billing: billing as FullscreenPopups['study-billing']['billing'], notice })
      : undefined
  },
  async notice() {
    const noticeList = ((await askUnread()) ?? []).filter(({ type }) => type === 1 || type === 2)
    return noticeList.length ? due('public-notice', { noticeList }) : undefined
  },
  async certificate() {
    if (!isOn('CERTIFICATE_POPUP')) return
    const certificates = await getObtainedCertificates()
    return certificates?.length ? due('certificate-notice', { certificates }) : undefined
  },
  async medal() {
    if (!useSysStore().medalIsOpen) return
    const medalList = (await getObtainedMedalList({})) as FullscreenPopups['MedalPop']['medalList'] | null
    return medalList?.length ? due('MedalPop', { medalList }) : undefined
  },
  /** Once a day. */
  async 'todo-task'() {
    const today = `${root.global.currentUser?.id} ${date(Date.now())}`
    if (!isOn('STUDY_TASK_REMIND_POPUP_CONFIG') || localStorage.getItem(REMINDED) === today) return
    const count = await getStudyTaskCount()
    if (!count) return
    keepStored(REMINDED, today)
    return due('taskRemindModal', { count })
  },
}
