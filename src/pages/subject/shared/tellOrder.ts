import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { SubjectChapter, SubjectInfo, SubjectSection } from '@/contracts/subject'
import { heldBackBy } from './order'

/** Whether the order of a subject keeps a section closed; the member then reads why. `isOpenedFor`: the page was opened to go on with this section. */
export function tellOrder(
  subject: Pick<SubjectInfo, 'learnSequence' | 'subjectChapters'>,
  section: SubjectSection,
  chapter: SubjectChapter,
  isOpenedFor = false,
): boolean {
  const message = heldBackBy(subject, section, chapter)
  if (!message) return false
  void alertBox(
    isOpenedFor
      ? {
          title: t('mrl.105046'),
          message: t('mrl.521885887441801216', [t('mrl.105075'), section.name]),
          confirmButtonText: t('mrl.105140'),
        }
      : { title: t('mrl.105046'), message: t(message), confirmButtonText: t('mrl.105045') },
  )
  return true
}
