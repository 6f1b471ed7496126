import { confirmBox } from '@/common/feedback/feedback'
import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { getAdentity } from './article.api'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

/** Whether the company shows communities; answers with all that it has switched. */
export async function readSwitches() {
  const switches = await dispatch('shareAcountsHotApi')
  useKnowledgeOperationStore().setCommunityIsOpen(Number(switches.knowledgeCircleShowSwitch) === 1)
  return switches
}

/** Whether the member has an account to publish under. */
export async function askIdentity(): Promise<void> {
  useKnowledgeOperationStore().SET_SHARER_FLAG(Boolean((await getAdentity())?.hasIdentity))
}

/** Only sharers found communities; others learn how to become one. */
export async function foundCommunity(): Promise<void> {
  if (useKnowledgeOperationStore().isSharer)
    return void openPage({ path: '/create-community', query: { fromPublish: 0 } })
  const question = { message: t('mrl.353778994778345472'), confirmButtonText: t('mrl.article.apply') }
  if (await confirmBox(question)) await openPage('/sharer-apply')
}
