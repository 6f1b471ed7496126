/*
 * Holds what is typed into a registration form and checks it by the tenant's rules. The checks
 * write their messages to the shared `errors`, where an empty string or a missing entry means that
 * nothing is wrong, and a watcher drops a field's message once its value changes. `validate` runs
 * the checks for the whole form and judges by `errors`, not by what the single checks return. The
 * rules are fetched through `config()` at each check, so a configuration that comes later still
 * counts.
 */
import { computed, reactive, ref, watch, type ComputedRef, type Ref } from 'vue'
import { checkUserRepeatApi } from '@/common/api/register.api'
import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'
import { codeOf } from '@/common/session/signIn/failure'
import { displays, requires, type RegisterConfig } from './improveType'
import { PasswordRuleList } from './passwordRules'

/**
 * A function, so that each form starts with an object of its own; `ImproveForm` is derived from
 * it, and a field added here is known to the type as well.
 */
const emptyForm = () => ({
  fullName: '', pword: '', registerCompanyName: '', registerJobName: '', userName: '', organizationId: '', organizationName: '', phoneNumber: '', tempCode: '',
  registerJob: '', registerEducation: '', registerEducationDesc: '', registerCredentialType: '', registerCredentialTypeDesc: '', registerCredentialValue: '',
  sex: '', sexDesc: '', ethnicity: '', ethnicityDesc: '',
})
export type ImproveForm = ReturnType<typeof emptyForm>
type Field = keyof ImproveForm | 'confirmPword'

const MOST = 50

interface FormState {
  formData: ImproveForm
  confirmPword: Ref<string>
  /** What is wrong, by field. */
  errors: Partial<Record<Field, string>>
  pwdValidatorMsg: ComputedRef<{ text: string; check: boolean }[]>
  /** The server has found the typed account to be free. */
  valideAccountRes: Ref<boolean>
  checkAccount: () => Promise<boolean>
  isPhoneRight: () => boolean
  /** The whole form; false when a field says what is wrong. */
  validate: () => Promise<boolean>
}

/** What a new member tells of themselves, as far as the tenant asks for it. */
export function useImproveForm(config: () => RegisterConfig): FormState {
  const formData = reactive(emptyForm())
  const confirmPword = ref('')
  const errors = reactive<Partial<Record<Field, string>>>({})
  const valideAccountRes = ref(false)
  // What was wrong isn't any more, as far as anybody knows.
  watch(() => ({ ...formData, confirmPword: confirmPword.value }), (now, before) => {
    // The getter copies the fields into a new object each time; watching `formData` itself would
    // hand over the same object twice, and no difference would show.
    for (const field of Object.keys(now) as Field[]) if (now[field] !== before[field]) delete errors[field]
  })
  const pwdValidatorMsg = computed(() => PasswordRuleList.map(({ key, params, test }) => ({ text: t(key, params), check: test(formData.pword) })))

  // The first rule that is broken gives the message: empty, then form, then length. 50 characters
  // pass, 51 don't.
  function accountError(account: string): string {
    if (!account) return t('mrl.255526875160514560')
    if (!formValidators.userName.fn(account)) return t('mrl.261695765926252544')
    return account.length > MOST ? t('mrl.255528744691830784', [MOST]) : ''
  }

  // True means that the account doesn't stand in the way, not that it is free: when no answer
  // comes, the result is true while `valideAccountRes` stays false.
  async function checkAccount(): Promise<boolean> {
    const account = formData.userName.trim()
    // Reset before anything else, so that the answer for an earlier name doesn't vouch for this
    // one.
    valideAccountRes.value = false
    errors.userName = accountError(account)
    if (errors.userName) return false
    try {
      const answer = await checkUserRepeatApi({ userName: account, companyId: getLearnPlatform().companyId }) as { repeat?: boolean } | boolean | null
      // Taken is a plain `true` or an object whose `repeat` is set; `false`, `null` and an object
      // without it mean free.
      valideAccountRes.value = !(answer === true || (answer && answer.repeat))
    } catch (failure) {
      // A refusal means that somebody has it; without an answer the registration itself will tell.
      if (!codeOf(failure)) return true
    }
    // A refusal gets here too, with the flag still false from the start, and so shows the same
    // message as a taken account.
    if (!valideAccountRes.value) errors.userName = t('mrl.258750896580726784')
    return valideAccountRes.value
  }

  // An empty number that isn't required leaves no message, yet the result is false: there is no
  // number to work with. `validate` therefore ignores the result and reads the message.
  function isPhoneRight(): boolean {
    const isMissing = !formData.phoneNumber && requires(config(), 'phoneNumber')
    errors.phoneNumber = isMissing ? t('mrl.1065698') : formData.phoneNumber && !formValidators.phone.fn(formData.phoneNumber) ? formValidators.phone.message : ''
    return !errors.phoneNumber && Boolean(formData.phoneNumber)
  }

  /** Fields that only have to be there, with the name that the tenant's rule gives them. */
  const plain: [field: keyof ImproveForm, shownAs: string][] = [
    ['fullName', 'fullName'], ['organizationId', 'organization'], ['registerCompanyName', 'registerCompanyName'], ['registerJobName', 'registerJob'],
    ['registerEducation', 'registerEducation'], ['registerCredentialType', 'registerCredential'], ['registerCredentialValue', 'registerCredential'], ['sex', 'sex'], ['ethnicity', 'ethnicity'],
  ]

  async function validate(): Promise<boolean> {
    // A field is demanded only if the tenant both shows and requires it; blanks alone count as
    // empty. The type and the value of a credential hang on one rule, so they are demanded
    // together.
    for (const [field, shownAs] of plain) errors[field] = displays(config(), shownAs) && requires(config(), shownAs) && !formData[field].trim() ? formValidators.required.message : ''
    if (displays(config(), 'pword')) errors.confirmPword = confirmPword.value === formData.pword ? '' : t('mrl.101704')
    if (displays(config(), 'phoneNumber')) {
      isPhoneRight()
      // A number that was typed needs its code even where the number itself is optional.
      errors.tempCode = formData.phoneNumber && !formData.tempCode.trim() ? t('mrl.101699') : ''
    }
    // Waited for, because its message must be in `errors` before the last line reads them.
    if (displays(config(), 'accountMethod')) await checkAccount()
    return Object.values(errors).every((error) => !error)
  }
  return { formData, confirmPword, errors, pwdValidatorMsg, valideAccountRes, checkAccount, isPhoneRight, validate }
}
