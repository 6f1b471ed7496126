import type { RouteLocationNormalized } from 'vue-router'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { dashList } from './boards.api'
import { useDashboardStore } from './dashboard.store'

/** Members without boards stay where they are; whoever came by a link has no page to stay on. */
export async function checkBoards(
  _to: RouteLocationNormalized,
  from: RouteLocationNormalized,
): Promise<boolean | string> {
  const store = useDashboardStore()
  if (store.dashListDatas.length) return true
  try {
    store.SET_DASH_LIST_DATAS(await dashList())
    if (store.dashListDatas.length) return true
    toast(t('mrl.102461'))
  } catch (failure) {
    showFailure(failure)
  }
  return from.matched.length ? false : '/home'
}
