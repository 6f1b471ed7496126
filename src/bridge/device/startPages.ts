import { currentPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'
import { keptHome } from '@/common/stores/home/keptHome'

const START_PAGES = ['prestart', 'startAD', 'guide']

/** A branch's home, the member's own, is drawn by another page than the company's. */
function leadsToBranch(): boolean {
  const { name, query } = currentPage()
  return name === 'home-index' && Boolean(keptHome<{ type?: number }>('own')?.type) && !query.id && !query.homeConfigId
}

/** These pages lead on by themselves, and would take away whatever opens meanwhile. */
export const isStarting = (): boolean =>
  !root.initLoading || START_PAGES.includes(String(currentPage().name)) || leadsToBranch()
