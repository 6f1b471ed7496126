import { forbiddenKeyApi } from '@/common/api/system.api'
import { useHomeStore } from '@/common/stores/home/home.store'
import { keptHome } from '@/common/stores/home/keptHome'
import { keepWithPage, keptWithPage } from '../shared/pageMemory'

const BUSINESS_HOME = 2
interface Home {
  id: string
  type?: number
}
/** The home that has opened the page, else the one that the member came from. After a reload the phone still knows that; after a sign-in that had run out only the page does. */
function home(): Home {
  const { homeSelectConfigId: id, homeSelectConfigType: type } = useHomeStore()
  const own = keptWithPage<Home>('boardHome') ?? (id ? { id, type } : keptHome<Home>('frame'))
  if (own) keepWithPage('boardHome', { id: own.id, type: own.type })
  return own ?? { id: '' }
}
/** For pages that one page of the board opens. */
export const withBoard = () => ({ boardHome: home() })
/** Whether the member may not write on this home's board: business homes have a rule of their own. */
export const isBanned = async (): Promise<boolean> =>
  (await forbiddenKeyApi(home().type === BUSINESS_HOME ? 10 : 11)).estoppelBool
/** Each home has a board of its own. */
export const boardId = (): string => home().id
