import type { ServedActions } from '@/common/dispatch'

export default { showAiEnter: () => import('./aiEnter') } satisfies ServedActions
