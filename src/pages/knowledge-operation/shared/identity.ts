import { confirmBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { askHere } from '@/common/navigation/stillHere'
import { getAdentity } from './article.api'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

async function readIdentity(): Promise<void> {
  const store = useKnowledgeOperationStore()
  const before = store.isSharer
  const isSharer = Boolean((await getAdentity())?.hasIdentity)
  // Whoever became one while this was asked still is one.
  if (isSharer || store.isSharer === before) store.SET_SHARER_FLAG(isSharer)
}
/** The question on its way: the same one again would be answered only after it. */
let asked: Promise<void> | undefined
/** Whether the member has an account to publish under. */
export const askIdentity = (): Promise<void> => (asked = readIdentity().finally(() => (asked = undefined)))

/** For a tap that means one thing to sharers and another to the rest. On a slow line nobody may know yet who is one. */
export async function bySharer(sharer: () => unknown, other: () => unknown): Promise<void> {
  const store = useKnowledgeOperationStore()
  try {
    if (store.isSharer === undefined) await askHere(() => asked ?? askIdentity())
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
