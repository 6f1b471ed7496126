/*
 * Keeps the state of the form for a new member's details and checks it against the tenant's rules.
 * Values live in `formData` and `confirmPword`, messages in `errors` under the field's name; an
 * empty or absent message means nothing is wrong. Typing removes a field's message through the
 * watcher, and the checks write new ones. `validate` runs the checks for the fields that are
 * shown, waits for the server about the account, and then reads the result from `errors`.
 */
import { computed, reactive, ref, watch, type ComputedRef, type Ref } from 'vue'
import { checkUserRepeatApi } from '@/common/api/register.api'
import { formValidators } from '@/common/format/validators'
import { t } from '@/common/i18n/i18n'
import { getLearnPlatform } from '@/common/session/session'
import { codeOf, isRefused } from '@/common/request/failure'
import { displays, requires, type RegisterConfig } from './improveType'
import { PasswordRuleList } from './passwordRules'

const emptyForm = () => ({
  fullName: '',
  pword: '',
  registerCompanyName: '',
  registerJobName: '',
  userName: '',
  organizationId: '',
  organizationName: '',
  phoneNumber: '',
  tempCode: '',
  registerJob: '',
  registerEducation: '',
  registerEducationDesc: '',
  registerCredentialType: '',
  registerCredentialTypeDesc: '',
  registerCredentialValue: '',
  sex: '',
  sexDesc: '',
  ethnicity: '',
  ethnicityDesc: '',
})
export type ImproveForm = ReturnType<typeof emptyForm>
/**
 * The repeated password has messages like the others but is kept out of `formData`.
 */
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
  checkAccount: () => Promise<void>
  /** `isNeeded`: a code shall be sent there. */
  isPhoneRight: (isNeeded?: boolean) => boolean
  /** The whole form; false when a field says what is wrong. */
  validate: () => Promise<boolean>
}

/** Nothing when the server can't say: the registration itself will tell. */
async function isAccountFree(userName: string): Promise<boolean | undefined> {
  try {
    const answer = (await checkUserRepeatApi({ userName, companyId: getLearnPlatform().companyId })) as
      | { repeat?: boolean }
      | boolean
      | null
    // Either a bare `true` or a set `repeat` says that the account is taken; other answers count
    // as free.
    return !(answer === true || (answer && answer.repeat))
  } catch (failure) {
    // A refusal with a code counts as taken. Other failures stay undecided, so a broken connection
    // doesn't blame the account.
    return codeOf(failure) && isRefused(failure) ? false : undefined
  }
}

/** What a new member tells of themselves, as far as the tenant asks for it. */
export function useImproveForm(config: () => RegisterConfig): FormState {
  const formData = reactive(emptyForm())
  const confirmPword = ref('')
  const errors = reactive<Partial<Record<Field, string>>>({})
  const valideAccountRes = ref(false)
  // What was wrong isn't any more, as far as anybody knows.
  watch(
    () => ({ ...formData, confirmPword: confirmPword.value }),
    (now, before) => {
      // The watcher's source copies the form each time; watching the reactive object itself would
      // give the same object as `now` and `before`, and no change would show.
      for (const field of Object.keys(now) as Field[]) if (now[field] !== before[field]) delete errors[field]
      // The server's verdict was about the former account and must not pass to the new one.
      if (now.userName !== before.userName) valideAccountRes.value = false
    },
  )
  const pwdValidatorMsg = computed(() =>
    PasswordRuleList.map(({ key, params, test }) => ({ text: t(key, params), check: test(formData.pword) })),
  )

  function accountError(account: string): string {
    if (!account) return t('mrl.255526875160514560')
    if (!formValidators.userName.fn(account)) return t('mrl.261695765926252544')
    // 50 characters are still accepted, 51 are not.
    return account.length > MOST ? t('mrl.255528744691830784', [MOST]) : ''
  }

  async function checkAccount(): Promise<void> {
    const account = formData.userName.trim()
    // Faults that show without the server end the check here and save the request.
    errors.userName = accountError(account)
    if (errors.userName) return
    const isFree = await isAccountFree(account)
    // Another one may have been typed meanwhile.
    if (account !== formData.userName.trim()) return
    // An undecided answer sets neither the tick nor a message, so it doesn't hold up `validate`.
    valideAccountRes.value = isFree === true
    if (isFree === false) errors.userName = t('mrl.258750896580726784')
  }

  // The default is worked out at each call, so it follows rules that arrive later. Whoever sends a
  // code passes true, since even an optional number is needed then.
  function isPhoneRight(isNeeded = requires(config(), 'phoneNumber')): boolean {
    const { phoneNumber } = formData
    // A number that is there must have the right form even where it is optional; an empty one is
    // wrong only where it is needed.
    errors.phoneNumber = phoneNumber
      ? formValidators.phone.fn(phoneNumber)
        ? ''
        : formValidators.phone.message
      : isNeeded
        ? t('mrl.1065698')
        : ''
    return !errors.phoneNumber
  }

  /** Fields that only have to be there, with the name that the tenant's rule gives them. */
  const plain: [field: keyof ImproveForm, shownAs: string][] = [
    ['fullName', 'fullName'],
    ['organizationId', 'organization'],
    ['registerCompanyName', 'registerCompanyName'],
    ['registerJobName', 'registerJob'],
    ['registerEducation', 'registerEducation'],
    ['registerCredentialType', 'registerCredential'],
    ['registerCredentialValue', 'registerCredential'],
    ['sex', 'sex'],
    ['ethnicity', 'ethnicity'],
  ]

  async function validate(): Promise<boolean> {
    // A field must be both shown and required to count, so a hidden one can't block the form.
    // Blanks alone don't fill it. Credential type and value both follow the one rule
    // "registerCredential".
    for (const [field, shownAs] of plain)
      errors[field] =
        displays(config(), shownAs) && requires(config(), shownAs) && !formData[field].trim()
          ? formValidators.required.message
          : ''
    if (displays(config(), 'pword')) errors.confirmPword = confirmPword.value === formData.pword ? '' : t('mrl.101704')
    if (displays(config(), 'phoneNumber')) {
      isPhoneRight()
      // The code is asked for as soon as there is a number, also an optional one; without a number
      // none is missed.
      errors.tempCode = formData.phoneNumber && !formData.tempCode.trim() ? t('mrl.101699') : ''
    }
    // Has to be awaited: the message about a taken account is written only after the reply, and
    // the next line reads it.
    if (displays(config(), 'accountMethod')) await checkAccount()
    // Checks leave empty strings for fields that are right, so the values count here, not the
    // keys.
    return Object.values(errors).every((error) => !error)
  }
  return { formData, confirmPword, errors, pwdValidatorMsg, valideAccountRes, checkAccount, isPhoneRight, validate }
}
