/*
 * Maps two action names to the store, imported on demand.
 */
import type { ServedActions } from '@/common/dispatch'

const store = () => import('./shared/search.store')

export default { emptySearchDatas: store, searchSetHistoryShow: store } satisfies ServedActions
