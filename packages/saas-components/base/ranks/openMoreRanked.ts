import { openPage } from '@/common/navigation/navigation'

/** The full ranking that a home shows the top of; `type`: its time. The last two say whose home it is. */
export const openMoreRanked = (
  kind: string,
  type: number | string | undefined,
  title: string,
  branchId: string,
  companyId: string,
): Promise<void> => openPage({ path: `/home/more/${kind}/false`, query: { type, title, branchId, companyId } })
