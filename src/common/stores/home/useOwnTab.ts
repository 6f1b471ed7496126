import { computed, type ComputedRef } from 'vue'
import { useRouter } from 'vue-router'
import { usePageRoute } from '@/common/navigation/pageParams'
import { useHomeStore } from './home.store'

/** Whether the footer itself leads to this page. Anybody can write a link to a tab that shows another site: such a page has to say whose it is. */
export function useOwnTab(): ComputedRef<boolean> {
  const [router, route, home] = [useRouter(), usePageRoute(), useHomeStore()]
  return computed(() =>
    home.homeBottomNavConfig.some(({ url }) => url && router.resolve(url).fullPath === route.value.fullPath),
  )
}
