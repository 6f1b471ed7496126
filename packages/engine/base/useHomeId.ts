import { computed, type ComputedRef } from 'vue'
import { usePageParams } from '@/common/navigation/pageParams'
import { useSaasData } from '../../saas-components/base/saasData'

/** The home configuration that a block stands on: its lists are asked for it, and what it opens is told of it. */
export function useHomeId(): ComputedRef<string> {
  const params = usePageParams<{ branchId: string }>()
  const host = useSaasData()
  return computed(() => host.branch.id || params.value.branchId || '')
}
