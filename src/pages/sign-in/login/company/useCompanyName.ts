import { ref, type Ref } from 'vue'
import { getLearnPlatform } from '@/common/session/session'
import { chooseCompany } from '@/components/sign-in/service/company'
import { note, showSignInFailure } from '@/components/sign-in/service/failure'
import { validateCompany } from '@/components/sign-in/service/signIn.api'
import { useSubmit } from '@/components/frame/Popup/useSubmit'

interface CompanyName {
  companyName: Ref<string>
  disabled: Ref<boolean>
  submit: () => Promise<void>
}

/** The member types the company's name; once the server knows it, the app is that company's and `go` is called. */
export function useCompanyName(go: () => unknown): CompanyName {
  const companyName = ref(getLearnPlatform().companyName)
  const { isSubmitting: disabled, submit } = useSubmit(async () => {
    const name = companyName.value.trim()
    if (!name) return note('mrl.101608')
    try {
      chooseCompany(await validateCompany(name))
      await go()
    } catch (failure) {
      showSignInFailure(failure)
    }
  })
  return { companyName, disabled, submit }
}
