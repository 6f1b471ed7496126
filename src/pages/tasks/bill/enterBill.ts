import type { RouteLocationNormalized } from 'vue-router'
import { showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { statusOf } from '@/common/request/failure'
import { root } from '@/common/root'
import { onSessionChange, whenSettings } from '@/common/session/session'
import { getStudyBill, type StudyBill } from './bill.api'

let loaded: StudyBill | undefined
onSessionChange(() => (loaded = undefined))
/** The bill that the page was entered with. */
export const enteredBill = (): StudyBill => loaded ?? {}

async function load(): Promise<StudyBill | null> {
  const { currentUser = root.global.currentUser } = await whenSettings()
  return getStudyBill({ companyId: currentUser?.rootOrganization?.id ?? '', memberId: currentUser?.id ?? '' })
}

/** The page exists only with a bill: without one the member stays where they were. */
export async function enterBill(
  _to: RouteLocationNormalized,
  from: RouteLocationNormalized,
): Promise<boolean | string> {
  try {
    const bill = await masked(load)
    if (bill?.billInfo?.billName) {
      loaded = bill
      return true
    }
    toast(t('mrl.503784635378044928'))
  } catch (failure) {
    console.warn('study bill', failure)
    if (statusOf(failure) === 401) showFailure(failure)
    else toast(t('mrl.103131'))
  }
  // Whoever opened the app here has no page to stay on.
  return from.matched.length ? false : '/'
}
