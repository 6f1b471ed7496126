import { computed, ref, type ComputedRef, type Ref } from 'vue'
import { getRule } from '@/common/api/rules.api'
import { readText } from '@/common/stored'
import { note } from '@/components/sign-in/service/failure'
import { getWebConfByKeyAction } from '@/components/sign-in/service/signIn.api'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { passwordFraction } from './passwordFraction'

const KEY = 'PSW_FORCE_UPDATE'

/** The strength that the tenant wants; 1 when its rule says nothing or can't be read. */
async function readLevel(isPublic: boolean): Promise<number> {
  const organizationId = window.companyId || useSysStore().settingData.organization?.id || ''
  const { value } = await (isPublic
    ? getWebConfByKeyAction({ oid: `${KEY}&organizationId=${encodeURIComponent(organizationId)}` })
    : getRule({ key: KEY }))
  const { pswLevelRequired } = readText<{ pswLevelRequired?: number | string }>(value, {})
  return Number(pswLevelRequired) || 1
}

interface PasswordLevel {
  /** What the tenant requires. */
  passwordLevel: Ref<number>
  /** What the typed password has; empty while there is none. */
  passwordGear: ComputedRef<1 | 2 | 3 | ''>
  /** Says so when the password is weaker than required. */
  isStrongEnough: () => boolean
}

/** The strength of the new password on a page. `isPublic`: nobody is signed in there. */
export function usePasswordLevelMixin(password: () => string, isPublic = false): PasswordLevel {
  const passwordLevel = ref(1)
  readLevel(isPublic).then(
    (level) => (passwordLevel.value = level),
    (error: unknown) => console.warn(KEY, error),
  )
  const passwordGear = computed(() => (password() ? passwordFraction(password()) : ''))
  return {
    passwordLevel,
    passwordGear,
    isStrongEnough() {
      const isStrong = Number(passwordGear.value) >= passwordLevel.value
      if (!isStrong) note('mrl.password.weak')
      return isStrong
    },
  }
}
