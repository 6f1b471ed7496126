import { shallowRef, type ShallowRef } from 'vue'
import { dispatch } from '@/common/dispatch'
import { usePageParams, usePageRoute } from '@/common/navigation/pageParams'

/** The rule that a page hands to its blocks. The branch page inside the home is often opened without one: then its home has it. */
export function useViewRule(): ShallowRef<unknown> {
  const params = usePageParams<{ viewRule: unknown; branchId: string }>()
  const viewRule = shallowRef<unknown>(params.value.viewRule)
  const configId = params.value.branchId
  if (!viewRule.value && configId && usePageRoute().value.name === 'home-branch-list') {
    dispatch('getHomeConfig', { configId }).then(
      (home) => (viewRule.value = home.viewRule),
      (error: unknown) => console.warn('view rule', error),
    )
  }
  return viewRule
}
