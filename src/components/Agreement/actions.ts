import type { ServedActions } from '@/common/dispatch'

export default { openAgreement: () => import('./openAgreement') } satisfies ServedActions
