import { inAddress } from '@/bridge/hosts/inAddress'
import { openPage } from '@/common/navigation/navigation'
import { forgetMember } from '@/common/identity/forget'
import { getLearnPlatform } from '@/common/identity/localUser'
import { saveNativeCache } from '@/common/session/phone'
import { endSession } from '@/common/session/session'
import { keepStored } from '@/common/stored'
import { useLoginStore } from '@/common/stores/login/login.store'
import { dropConfigMsg } from './configMsg'
import { note } from './failure'
import { getCloudCompany } from './signIn.api'

const companyInAddress = () => inAddress('organization') || inAddress('company_id')

/** Neither the edition nor the address says which company it is. */
export const canChooseCompany = (): boolean => !window.companyId && !companyInAddress()

/** From now on the app is this company's; what was loaded for another one goes, and so does its member. */
export function chooseCompany({ id, name }: { id: string; name: string }): void {
  if (getLearnPlatform().companyId !== id) {
    if (useLoginStore().isLogin) endSession()
    else forgetMember()
    dropConfigMsg()
  }
  keepStored('app_organization_id', id)
  keepStored('company_name', name)
  saveNativeCache()
}

/** Without a company nobody can be found: leads to where it is chosen. An edition of one company may leave its name out. */
export function lacksCompany(name: string): boolean {
  const isMissing = !name && canChooseCompany()
  if (isMissing) {
    note('mrl.101608')
    void openPage('/company-init')
  }
  return isMissing
}

/** Takes up the company that a link names, in editions that serve several. A member stays with their own until they sign out. */
export async function takeCompanyOfLink(): Promise<void> {
  // A service that asks for a member's code names the company in its own way.
  const id = companyInAddress() || inAddress('companyId')
  if (window.companyId || !id || id === getLearnPlatform().companyId || useLoginStore().isLogin) return
  const [company] = await getCloudCompany({ ids: id })
  if (company) chooseCompany(company)
}
