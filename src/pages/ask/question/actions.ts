import type { ServedActions } from '@/common/dispatch'

export default { getJFPower: () => import('../shared/feed/feed.api') } satisfies ServedActions
