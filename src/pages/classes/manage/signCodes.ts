import { settings } from '@/common/settings/site'
import { whenMember } from '../shared/member'
import { signUpdate } from './manage.api'

const CLASS = 6
const SIGN_IN = 8
const CHECK_IN = 9
const organization = async () => (await whenMember())?.rootOrganization?.id ?? ''
const landing = () => `${settings().global.hostName}/app/wechat/#/qrScan?`

/** What trainees scan when they arrive at the class. Companies on the shared site have their landing page below its folder; it opens the class. */
export async function checkInCode(classId: string): Promise<string> {
  const domain = window._domain_ ?? ''
  if (!domain.includes('/saas/'))
    return `${landing()}&businessId=${classId}&businessType=${CHECK_IN}&organization=${await organization()}`
  return `${domain.replace(/\/app(\/.*)?$/, '')}/app/wechat/#/qrScan?businessId=${classId}&businessType=${CLASS}&organization=${await organization()}&company_id=${window.companyId ?? ''}`
}

/** Of one sign-in, each time with a new stamp: older codes are worth nothing. */
export async function signCode(classId: string, id: string): Promise<string> {
  const [{ timeStamp }, own] = await Promise.all([signUpdate({ id }), organization()])
  return `${landing()}signId=${id}&timeStamp=${timeStamp}&businessId=${classId}&businessType=${SIGN_IN}&organization=${own}`
}
