import { dispatch } from '@/common/dispatch'
import { useKnowledgeOperationStore } from './knowledgeOperation.store'

/** Whether the company shows communities; answers with all that it has switched. */
export async function readSwitches() {
  const switches = await dispatch('shareAcountsHotApi')
  useKnowledgeOperationStore().setCommunityIsOpen(Number(switches.knowledgeCircleShowSwitch) === 1)
  return switches
}
