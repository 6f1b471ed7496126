/*
 * Opens a subject by its type: 3 goes to `openThing` with its own address, any other or none to
 * the page given.
 */
import { showFailure } from '@/common/feedback/feedback'
import { openPage } from '@/common/navigation/navigation'
import { openThing } from '@/common/navigation/openThing'
import type { LearningRow } from './catalogue.api'

const OUTSIDE = 3

/** `page`: where the company's own subjects open; members and guests have one each. */
export async function openSubject(
  subject: LearningRow,
  page: 'subject-detail-index' | 'previewSubjectDetail',
): Promise<void> {
  // Both ways are awaited in here, so a rejected one reaches `showFailure` and not the caller.
  try {
    if (subject.subjectType === OUTSIDE)
      await openThing('activity', subject.id, { url: subject.url, name: subject.name })
    else await openPage({ name: page, params: { id: subject.id }, query: { subjectType: subject.subjectType } })
  } catch (failure) {
    showFailure(failure)
  }
}
