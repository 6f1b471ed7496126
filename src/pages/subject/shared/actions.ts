/*
 * Ties action names to the modules that serve them, imported on demand; the names that share a
 * loader share one loaded module.
 */
import type { ServedActions } from '@/common/dispatch'

const subject = () => import('./subjectInfo')

export default {
  getSubjectInfoDetail: subject,
  updateSubjectChapters: subject,
  isHeldInSubject: subject,
  registerSubject: subject,
  getSuperviseSubjectConfig: subject,
  getAttachmentPlayer: () => import('./files/getAttachmentPlayer'),
  getSubjectCatalogue: () => import('./catalogue/getSubjectCatalogue'),
} satisfies ServedActions
