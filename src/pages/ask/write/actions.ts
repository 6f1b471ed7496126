/*
 * Points both writing actions at one module, imported on demand.
 */
import type { ServedActions } from '@/common/dispatch'

const write = () => import('./write.actions')

export default { SET_ARTICLE_ITEM: write, addArticleTag: write } satisfies ServedActions
