import { ref, watch, type Ref } from 'vue'
import { t } from '@/common/i18n/i18n'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf } from '@/common/request/failure'
import { getLearnPlatform } from '@/common/session/session'
import { chooseCompany } from '@/components/sign-in/service/company'
import { showSignInFailure, tableMessage } from '@/components/sign-in/service/failure'
import { validateCompany } from '@/components/sign-in/service/signIn.api'
import { useSubmit } from '@/components/frame/Popup/useSubmit'

const NO_COMPANY = 90123

interface CompanyName {
  companyName: Ref<string>
  disabled: Ref<boolean>
  /** What is wrong with the name. */
  error: Ref<string>
  submit: () => Promise<void>
}

/** The member types the company's name; once the server knows it, the app is that company's and `go` is called. */
export function useCompanyName(go: () => unknown): CompanyName {
  const companyName = ref(getLearnPlatform().companyName)
  const error = ref('')
  const isLeft = useLeft()
  watch(companyName, () => (error.value = ''))
  const { isSubmitting: disabled, submit } = useSubmit(async () => {
    const name = companyName.value.trim()
    if (!name) return void (error.value = t('mrl.101608'))
    try {
      const company = await validateCompany(name)
      // Whoever went Back meanwhile has given it up.
      if (isLeft()) return
      chooseCompany(company)
      await go()
    } catch (failure) {
      if (codeOf(failure) === NO_COMPANY) error.value = tableMessage(failure)
      else showSignInFailure(failure)
    }
  })
  return { companyName, disabled, error, submit }
}
