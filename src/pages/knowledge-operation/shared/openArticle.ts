import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { quietly } from '@/common/quietly'
import { viewBuryPoint } from '@/common/reports/reports'
import { shareContentBrowseCountApi } from './article.api'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

/**
 * Opens an article from a list, once it is loaded. `seconds`: where its sound or video stood there; `konwledgeId`: the
 * community that it was found in.
 */
export async function openArticle(id: string, { seconds = 0, konwledgeId = '' } = {}): Promise<void> {
  try {
    await askHere(() => dispatch('knowledgeOperation/getArticleDetailData', { id }))
  } catch (failure) {
    return showFailure(failure)
  }
  useKnowledgeOperationStore().SET_PLAY_TIME({ [id]: seconds })
  void viewBuryPoint({ id })
  quietly('read', shareContentBrowseCountApi({ businessId: id }))
  await openPage({
    path: `/artical-detail/${encodeURIComponent(id)}`,
    query: { needStoreStartTime: 1, ...(konwledgeId && { konwledgeId }) },
  })
}
