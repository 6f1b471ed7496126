import { useHomeStore } from '@/common/stores/home/home.store'
import { keepGuestRules } from '@/common/stores/home/keptGuestRules'
import { useLoginStore } from '@/common/stores/login/login.store'

/** What a home has just told a guest holds after a reload too. A member's home may be another than the company's. */
export function rememberGuestRules(): void {
  if (!useLoginStore().isLogin) keepGuestRules(useHomeStore())
}
