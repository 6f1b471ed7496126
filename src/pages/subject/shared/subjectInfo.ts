import type { Actions } from '@/common/dispatch'
import type { HttpFailure } from '@/common/request/http.types'
import { onSessionChange } from '@/common/session/session'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import type { SubjectChapter, SubjectInfo, SubjectRegisterRequest, SuperviseRefusal } from '@/contracts/subject'
import { askChapters, askGuestSubject, askSubject, askSupervision } from './subject.api'

export { registerSubject } from './subject.api'

/** The service leaves out what is empty, or says null. */
const whole = (chapters?: SubjectChapter[] | null) =>
  (chapters ?? []).map((chapter) => ({ ...chapter, courseChapterSections: chapter.courseChapterSections ?? [] }))

let asked = 0
// What the former member asked for is nobody's now.
onSessionChange(() => void asked++)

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

export const updateSubjectChapters: Actions['updateSubjectChapters'] = async ({ subjectId }) => {
  const mine = ++asked
  const subjectChapters = whole(await askChapters(subjectId))
  const store = useSubjectStore()
  if (mine === asked && store.subjectInfo.id === subjectId)
    store.SET_SUBJECT_INFO({ ...store.subjectInfo, subjectChapters })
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
