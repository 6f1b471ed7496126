import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { saveNativeCache } from '@/common/session/phone'
import { keepStored } from '@/common/stored'
import { chooseCompany } from '@/components/sign-in/service/company'
import { codeOf } from '@/common/request/failure'
import { showSignInFailure } from '@/components/sign-in/service/failure'
import { validateCompany } from '@/components/sign-in/service/signIn.api'

/** The company as the server knows it is the one that the face belongs to. */
export async function confirmCompany(companyName: string): Promise<void> {
  const company = await validateCompany(companyName)
  for (const key of ['recognition_companyName', 'company_name']) keepStored(key, company.name)
  // In an edition of several companies its rules and settings count from now on, too.
  if (!window.companyId) chooseCompany(company)
  saveNativeCache()
}

/** An edition of one company asks for no name: its page only leads on. */
export async function enterOwnCompany(companyName: string): Promise<boolean> {
  try {
    await confirmCompany(companyName)
    return true
  } catch (failure) {
    if (codeOf(failure) === 90123) toast(t('mrl.214151086460768257'), { duration: 3000 })
    else showSignInFailure(failure)
    return false
  }
}
