import { getCompany } from '@/common/api/system.api'
import type { Actions } from '@/common/dispatch'
import { masked } from '@/common/feedback/masked'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { whenSettings } from '@/common/session/session'
import { edition } from '@/common/settings/site'
import { useLoginStore } from '@/common/stores/login/login.store'
import { getClassTeacher, qrReportRequest, qrSignRequest, student_plusCheck } from './class.api'
import { STUDENT } from './class.types'
import { memberId } from './member'

async function belongsTo(classId: string): Promise<boolean> {
  const staff = Promise.all([getClassTeacher(classId), memberId()]).then(
    ([{ items }, own]) => items.some(({ id }) => id === own),
    () => false,
  )
  return (await student_plusCheck({ classId })).classStudent?.status === STUDENT || staff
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
  const from = currentPage()
  const isInside = isLecturer || (await masked(() => belongsTo(id)))
  // Whoever has gone on meanwhile stays there.
  if (currentPage() === from)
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

type PageIds = Record<string, string | undefined>
/** Made by the company's platform: both sets come with the edition. */
const paasPageIds = (): PageIds => edition<PageIds>('paasPageIds', {})
const paasPageIds3 = (): PageIds => edition<PageIds>('paasPageIds3', {})
const NEWER = 2
export const getPaasPageId: Actions['getPaasPageId'] = (page, paasTrainSwitch) => {
  const key = page.replace(/-(\w)/g, (_, letter: string) => letter.toUpperCase())
  return Promise.resolve(
    paasTrainSwitch ? (paasTrainSwitch === NEWER ? paasPageIds3() : paasPageIds())[key] : undefined,
  )
}
