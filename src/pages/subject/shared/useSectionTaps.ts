import { nextTick, ref, shallowRef, type Ref } from 'vue'
import { showFailure } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { browseDetailApp } from '@/common/guests/guests'
import { quietly } from '@/common/quietly'
import { statusOf } from '@/common/request/failure'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import type { SubjectChapter, SubjectRegisterRequest, SubjectSection } from '@/contracts/subject'
import { makeHandOffs, PRACTICE, type CourseWish } from './handOffs'
import { newRegisterSubject } from './subject.api'
import type { SubjectPrice } from './useSubjectPrice'

interface Taps {
  /** Where it isn't the id that the member is registered with. */
  subjectId?: string
  source: () => SubjectRegisterRequest
  isRegister: Ref<boolean>
  isHere: () => boolean
  refresh: () => Promise<unknown>
  /** The popup with the member's attempts at an exam. */
  records: Ref<{ showPop: (examId: string) => void } | null>
  /** Tells why a section must wait, if it must. */
  isHeldBack: (section: SubjectSection, chapter: SubjectChapter) => boolean
  /** Without it nothing here is sold. */
  price?: Pick<SubjectPrice, 'owes'>
  /** On a learning map there are no trials. */
  hasTrials?: boolean
  /** False: the page serves whoever comes. */
  hasGate?: boolean
  wish?: () => CourseWish
  isSupervise?: () => boolean
  isReplace?: boolean
}

/** What stands between a tap on a section and the section: sign-in, price, order, registration. */
export function useSectionTaps({
  subjectId = '',
  source,
  isRegister,
  isHere,
  refresh,
  records,
  isHeldBack,
  price,
  hasTrials = true,
  hasGate = true,
  wish = () => ({}),
  isSupervise = () => false,
  isReplace,
}: Taps) {
  const selectedSection = shallowRef<SubjectSection>()
  const userPassStatus = ref(0)
  const showFeeModal = ref(false)
  const toDetail = makeHandOffs({
    subjectId: subjectId || source().subjectId,
    wish,
    isSupervise,
    isReplace,
    refresh,
    async showRecords(section, status) {
      userPassStatus.value = status
      await nextTick()
      records.value?.showPop(section.resourceId)
    },
  })

  /** An AI practice is registered each time, with its section. */
  async function register({ id, sectionType }: SubjectSection, isTrial: boolean): Promise<boolean> {
    const isPractice = sectionType === PRACTICE
    if ((isRegister.value || isTrial) && !isPractice) return true
    const { subjectId: registeredId, homeConfigId, ...from } = source()
    const isDone =
      (await masked(() =>
        newRegisterSubject({
          subjectId: registeredId,
          homeConfigId,
          ...(!isRegister.value && !isTrial && from),
          ...(isPractice && { sectionId: id }),
        }),
      )) === true
    if (isDone && !isTrial) isRegister.value = true
    return isDone
  }

  const { submit: link } = useSubmit(async (section: SubjectSection, chapter: SubjectChapter) => {
    selectedSection.value = section
    if (hasGate && browseDetailApp()) return
    try {
      const mayTry = hasTrials && Boolean(section.isTrialWatch)
      const owes = price ? await masked(price.owes) : false
      if (!isHere()) return
      if (owes && !mayTry) return void (showFeeModal.value = true)
      // What holds it back may be done by now, on another device too: the next tap knows.
      if (!owes && isHeldBack(section, chapter)) return quietly('order', refresh())
      if (!(await register(section, owes))) return showFailure(undefined)
      if (isHere()) await toDetail(section, owes)
    } catch (failure) {
      console.warn('section', failure)
      // Nobody's sign-in has run out: a guest hasn't any.
      if (statusOf(failure) !== 401 || !browseDetailApp()) showFailure(failure)
    }
  })
  return { link, selectedSection, userPassStatus, showFeeModal }
}
