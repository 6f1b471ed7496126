import { openPage } from '@/common/navigation/navigation'
import { basePointNetRequest } from '@/common/reports/reports'
import { useHomeStore } from '@/common/stores/home/home.store'

const tellView = (itemid: string) => void basePointNetRequest({ action_type: 'view', business_type: 'race', itemid })

export function openMatch({ id }: { id: string }): Promise<void> {
  tellView(id)
  return openPage({ name: 'match-detail', params: { id } })
}
/** `isJudges`: from what a judge has to score. */
export function openWork({ id }: { id: string }, { isJudges = false } = {}): Promise<void> {
  tellView(id)
  return openPage({ name: 'match-worksDetail', params: { id }, query: { isJudges: isJudges ? 1 : undefined } })
}

/** What the open home adds to a question; an organisation's home is no filter. */
export function ofHome(): { homeConfigId?: string } {
  const { homeSelectConfigId, homeSelectConfigType } = useHomeStore()
  return homeSelectConfigType && homeSelectConfigId ? { homeConfigId: homeSelectConfigId } : {}
}
