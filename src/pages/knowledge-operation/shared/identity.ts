import { confirmBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { getAdentity } from './article.api'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

/** Whether the member has an account to publish under. */
export async function askIdentity(): Promise<void> {
  useKnowledgeOperationStore().SET_SHARER_FLAG(Boolean((await getAdentity())?.hasIdentity))
}

/** For a tap that means one thing to sharers and another to the rest. On a slow line nobody may know yet who is one. */
export async function bySharer(sharer: () => unknown, other: () => unknown): Promise<void> {
  const store = useKnowledgeOperationStore()
  try {
    if (store.isSharer === undefined) await askHere(askIdentity)
  } catch (failure) {
    return showFailure(failure)
  }
  await (store.isSharer ? sharer : other)()
}

/** Only sharers found communities; others learn how to become one. */
export const foundCommunity = (): Promise<void> =>
  bySharer(
    () => openPage({ path: '/create-community', query: { fromPublish: 0 } }),
    async () => {
      const question = { message: t('mrl.353778994778345472'), confirmButtonText: t('mrl.article.apply') }
      if (await confirmBox(question)) await openPage('/sharer-apply')
    },
  )
