/*
 * Decides what happens when a member picks a section of a plan. A closed section only yields an
 * alert with the reason, and nothing is recorded. Otherwise the place is remembered first, and
 * then either the attempts of an exam pop up or the section itself opens.
 */
import { ref, type Ref } from 'vue'
import { alertBox, showFailure } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { quietly } from '@/common/quietly'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { openPositionThing } from '@/components/study/positions/openPositionThing'
import { EXAM, whyClosed } from '@/components/study/positions/order'
import { updateLocation, type PositionBasicInfo, type PositionChapter, type PositionSection } from './positions.api'

export interface Plan {
  info: PositionBasicInfo & { positionId: string }
  chapters: PositionChapter[]
}

/** Opens what a position asks to be learned, in the order that its plan wants. Exams that were taken show their attempts. */
export function usePlanOpening(
  plan: Ref<Plan | undefined>,
  records: Readonly<Ref<{ showPop: (examId: string) => unknown } | null>>,
) {
  const selectedSection = ref<PositionSection>()
  const { submit: open } = useSubmit(async (section: PositionSection, chapter: PositionChapter) => {
    // The plan must be loaded before open is called, because an undefined plan would throw here.
    const { info, chapters } = plan.value!
    const closed = whyClosed(chapters, chapter, section, info)
    if (closed) return alertBox({ message: t(closed) })
    // Set locally at once, so the page needn't load the plan again; the service is told without
    // waiting for its answer.
    info.lessonLocation = section.businessId
    quietly('last place', updateLocation({ positionId: info.positionId, sectionId: section.businessId }))
    // An exam that wasn't taken has no number here, so it goes on to be opened.
    if (section.businessType === EXAM && typeof section.passStatus === 'number') {
      selectedSection.value = section
      return records.value?.showPop(section.businessId)
    }
    await openPositionThing(section, info.positionId).catch(showFailure)
  })
  return { selectedSection, open }
}
