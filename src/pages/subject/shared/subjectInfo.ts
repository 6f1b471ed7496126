import type { Actions } from '@/common/dispatch'
import type { HttpFailure } from '@/common/request/http.types'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import type { SubjectChapter, SubjectInfo, SubjectRegisterRequest, SuperviseRefusal } from '@/contracts/subject'
import { heldBackBy } from './order'
import { askChapters, askGuestSubject, askSubject, askSupervision } from './subject.api'

export { registerSubject } from './subject.api'

/** The service leaves out what is empty, or says null. */
const whole = (chapters?: SubjectChapter[] | null) =>
  (chapters ?? []).map((chapter) => ({ ...chapter, courseChapterSections: chapter.courseChapterSections ?? [] }))

let asked = 0
/** The subject that was asked for last stays in the store, whichever answer comes last. */
async function keep(answer: Promise<SubjectInfo>): Promise<SubjectInfo> {
  const mine = ++asked
  const found = await answer
  const subject = { ...found, subjectChapters: whole(found.subjectChapters) }
  if (mine === asked) useSubjectStore().SET_SUBJECT_INFO(subject)
  return subject
}

export const getSubjectInfoDetail: Actions['getSubjectInfoDetail'] = ({ subjectId, resourcesPlat }) =>
  keep(askSubject(subjectId, resourcesPlat))
export const getGuestSubject = (from: SubjectRegisterRequest): Promise<SubjectInfo> => keep(askGuestSubject(from))
/** As whoever is here may see it. */
export const findSubject = (from: SubjectRegisterRequest): Promise<SubjectInfo> =>
  useLoginStore().isLogin ? getSubjectInfoDetail(from) : getGuestSubject(from)

/** For the member who comes back to a subject: what was studied meanwhile counts. */
export const renewChapters = (subject: SubjectInfo): Promise<SubjectInfo> =>
  keep(askChapters(subject.id).then((subjectChapters) => ({ ...subject, subjectChapters })))

export const updateSubjectChapters: Actions['updateSubjectChapters'] = async ({ subjectId }) => {
  const { subjectInfo } = useSubjectStore()
  if (subjectInfo.id === subjectId) await renewChapters(subjectInfo as SubjectInfo)
}

export const isHeldInSubject: Actions['isHeldInSubject'] = async ({ subjectId, courseId, finishedId }) => {
  const store = useSubjectStore()
  if (store.subjectInfo.id !== subjectId) return false
  await updateSubjectChapters({ subjectId })
  const { learnSequence, subjectChapters: all = [] } = store.subjectInfo
  // The subject may not have heard yet of what has just been finished.
  const subjectChapters = all.map((chapter) => ({
    ...chapter,
    courseChapterSections: chapter.courseChapterSections.filter(
      ({ resourceId }) => !finishedId || resourceId !== finishedId,
    ),
  }))
  // A course may stand twice: one open place is enough.
  const places = subjectChapters.flatMap((chapter) =>
    chapter.courseChapterSections
      .filter(({ resourceId }) => resourceId === courseId)
      .map((section) => heldBackBy({ learnSequence, subjectChapters }, section, chapter)),
  )
  return places.length > 0 && places.every(Boolean)
}

export const getSuperviseSubjectConfig: Actions['getSuperviseSubjectConfig'] = async (subject) => {
  try {
    useSubjectStore().SET_SUPERVISE_CONFIG((await askSupervision(subject)) ?? {})
  } catch (failure) {
    const { returnCode, returnMsg = '' } = ((failure as Partial<HttpFailure>).body ?? {}) as Partial<SuperviseRefusal>
    // Without a code nobody has refused anything: the question got lost.
    throw returnCode === undefined ? failure : { returnCode: String(returnCode), returnMsg }
  }
}
