/*
 * Fetches the notices on the member's applications and shows them in a row, awaiting each box
 * before the next one opens. `words` makes the three lines of text out of the status, the type and
 * the name. `isTelling` is shared by all callers, so a call made while another still runs returns
 * at once and no notice is shown twice side by side.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { clearCertificationStatus, getShareCertificationStatus } from '../shared/article.api'
import { enjoyTypeName } from '../shared/enjoyTypes'
import { useKnowledgeOperationStore } from '../shared/knowledgeOperation.store'
import type { CertificationNotice } from '../shared/knowledge.types'

const APPROVED = 1
const words = ({ auditStatus, enjoyType, name }: CertificationNotice): string => {
  const isApproved = Number(auditStatus) === APPROVED
  return [
    t(isApproved ? 'mrl.262734865982689280' : 'mrl.262735034451103744', { 1: enjoyTypeName(enjoyType) }),
    t('mrl.marked', [name]).trim(),
    `${t(isApproved ? 'mrl.262735134179069952' : 'mrl.262735249526624256')}${t('mrl.exclamation')}`,
  ].join('\n')
}

let isTelling = false
/** Tells the member what has become of their applications as a sharer, one after the other, each once. */
export async function tellResults(): Promise<void> {
  if (isTelling) return
  isTelling = true
  try {
    for (const notice of (await getShareCertificationStatus()) ?? []) {
      // Set before the box opens, so the page behind it already knows the member as a sharer.
      if (Number(notice.auditStatus) === APPROVED) useKnowledgeOperationStore().SET_SHARER_FLAG(true)
      await alertBox({ title: t('mrl.105046'), message: words(notice), confirmButtonText: t('mrl.105045') })
      // Cleared only after the box was answered, and not awaited, so the next notice needn't wait
      // for it.
      quietly('result seen', clearCertificationStatus({ id: notice.id }))
    }
  } finally {
    // Also reached when the request or a box fails; otherwise no later call would tell anything.
    isTelling = false
  }
}
