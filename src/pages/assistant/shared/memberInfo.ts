import { useSysStore } from '@/common/stores/sys/sys.store'

/** Who asks, as the assistant's service wants to know it. */
export const memberInfo = (): { memberId?: string; companyId?: string } => {
  const { currentUser, organization } = useSysStore().settingData
  return { memberId: currentUser?.id, companyId: organization?.id }
}
