import { forbiddenKeyApi } from '@/common/api/system.api'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keptHome } from '@/common/stores/home/keptHome'

const BUSINESS_HOME = 2
interface Home {
  id: string
  type?: number
}
/** The home that the member came from; after a reload the phone still knows it. */
function home(): Home {
  const { homeSelectConfigId: id, homeSelectConfigType: type } = useHomeStore()
  return id ? { id, type } : (keptHome<Home>('frame') ?? { id: '' })
}
/** Whether the member may not write on this home's board: business homes have a rule of their own. */
export const isBanned = async (): Promise<boolean> =>
  (await forbiddenKeyApi(home().type === BUSINESS_HOME ? 10 : 11)).estoppelBool
/** Each home has a board of its own. */
export const boardId = (): string => home().id
