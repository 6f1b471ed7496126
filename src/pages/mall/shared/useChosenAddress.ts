import { computed, onActivated, onDeactivated } from 'vue'
import { quietly } from '@/common/quietly'
import { useIntegralMallStore } from './mall.store'

/** Where something goes: to the default address, until the member chooses another. */
export function useChosenAddress() {
  const mall = useIntegralMallStore()
  const address = computed(() => mall.orderInfo.curSelAddress)
  async function findAddress(): Promise<void> {
    if (address.value) return
    const list = await mall.getAddressList()
    // On a slow line the member may have chosen one meanwhile.
    if (address.value) return
    mall.SET_ORDER_INFO_ADDRESS(list.find(({ isDefault }) => isDefault === 1) ?? null)
  }
  // Whoever went to add the first one finds it here; whoever deletes the chosen one chooses anew.
  let hadNone = false
  onDeactivated(() => (hadNone = !address.value))
  onActivated(() => hadNone && quietly('addresses', findAddress()))
  return { address, findAddress }
}
