import { getCompany } from '@/common/api/system.api'
import { dispatch, type Actions } from '@/common/dispatch'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { whenRules, whenSettings } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { FREE } from '@/components/payment/amounts'
import { qrReportRequest, qrSignRequest, student_plusCheck } from './class.api'
import { STUDENT } from './class.types'
import { hasLowCode } from './lowCode'
import { memberId } from './member'
import { beginOpening, endOpening, readEarly } from './opening'

/** A manager may let somebody into a class that is sold: they buy it first, where others sign up. */
async function isPaid(id: string): Promise<boolean> {
  await whenRules()
  return !useSysStore().payConfigIsOpen || (await dispatch('getGoodsPriceInfoUpgrade', { id })).tipStatus === FREE
}

/** A trainee who owes nothing for the class has its courses, too. */
export async function hasBought(id: string): Promise<boolean> {
  await whenRules()
  if (!useSysStore().payConfigIsOpen) return false
  const [{ classStudent }, isOwn] = await Promise.all([student_plusCheck({ classId: id }), isPaid(id)])
  return classStudent?.status === STUDENT && isOwn
}

async function belongsTo(id: string, homeConfigId?: string): Promise<boolean> {
  // Where a low-code page may stand in for the class's home, nobody may need the class itself.
  if (!(await hasLowCode('classDetails'))) beginOpening({ id, homeConfigId })
  const staff = Promise.all([readEarly('staff', { id }), memberId()])
    .then(([{ items }, own]) => items.some(({ id }) => id === own))
    // Also where the service has no list to give.
    .catch(() => false)
  const paid = isPaid(id)
  // Whoever isn't a student needs no answer.
  paid.catch(() => undefined)
  const { classStudent } = await readEarly('student', { id })
  return (classStudent?.status === STUDENT && (await paid)) || staff
}

/** Members of the class, and who teaches it, come to its home; others to the sign-up form. */
export const before_goto_class: Actions['before_goto_class'] = async ({
  key: { id, isLecturer },
  homeConfigId,
  branchId = homeConfigId,
}) => {
  const path = `/classdetails/${id}`
  if (!useLoginStore().isLogin)
    return void (await openPage({
      path: '/login',
      query: { redirect: branchId ? `${path}?branchId=${encodeURIComponent(branchId)}` : path },
    }))
  let isInside = Boolean(isLecturer)
  try {
    isInside ||= await askHere(() => belongsTo(id, branchId))
  } finally {
    // Whoever signs up now, or tries again, is to be judged anew.
    if (!isInside) endOpening()
  }
  await openPage(isInside ? { path, query: { branchId } } : { name: 'signup', params: { id }, query: { branchId } })
}

export const qrSign: Actions['qrSign'] = qrSignRequest
export const qrReport: Actions['qrReport'] = qrReportRequest

/** Read at each visit: the company may change it at any time. */
export const getPaasTrainSwitch: Actions['getPaasTrainSwitch'] = async () => {
  try {
    // After a reload, or from a link, the settings are still on their way.
    const id = (await whenSettings()).organization?.id
    return id ? Number((await getCompany({ id })).paasTrainSwitch ?? 0) : false
  } catch (failure) {
    console.warn('company', failure)
    return false
  }
}

export { getPaasPageId } from './lowCode'
