import { dispatch } from '@/common/dispatch'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
import { viewBuryPoint } from '@/common/reports/reports'
import { shareContentBrowseCountApi } from './article.api'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

/**
 * Opens an article from a list, once it is loaded. `seconds`: where its sound or video stood there; `konwledgeId`: the
 * community that it was found in.
 */
export async function openArticle(id: string, { seconds = 0, konwledgeId = '' } = {}): Promise<void> {
  const from = currentPage()
  try {
    await masked(() => dispatch('knowledgeOperation/getArticleDetailData', { id }))
  } catch (failure) {
    if (currentPage() === from) showFailure(failure)
    return
  }
  // Whoever has gone back meanwhile isn't taken there.
  if (currentPage() !== from) return
  useKnowledgeOperationStore().SET_PLAY_TIME({ [id]: seconds })
  void viewBuryPoint({ id })
  quietly('read', shareContentBrowseCountApi({ businessId: id }))
  await openPage({
    path: `/artical-detail/${encodeURIComponent(id)}`,
    query: { needStoreStartTime: 1, ...(konwledgeId && { konwledgeId }) },
  })
}
