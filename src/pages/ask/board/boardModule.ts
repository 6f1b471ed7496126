import { forbiddenKeyApi } from '@/common/api/system.api'
import { useHomeStore } from '@/common/stores/home/home.store'

const BUSINESS_HOME = 2
/** Whether the member may not write on this home's board: business homes have a rule of their own. */
export const isBanned = async (): Promise<boolean> =>
  (await forbiddenKeyApi(useHomeStore().homeSelectConfigType === BUSINESS_HOME ? 10 : 11)).estoppelBool
/** Each home has a board of its own. */
export const boardId = (): string => useHomeStore().homeSelectConfigId ?? ''
