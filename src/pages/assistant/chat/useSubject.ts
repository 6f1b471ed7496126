import { reactive, ref } from 'vue'
import { COURSE_TUTOR, EXAM_ANALYSIS, type ChatResource, type ChatType, type ExamQuestion } from '../shared/chat.types'
import { memberInfo } from '../shared/memberInfo'
import { getExamAnswerApi, getResourceList } from './chat.api'

const PAGE = 50
const PAGES = 20
/** The service looks for names and `knowledgeId` alone: to find any other id, its list is gone through. */
async function findResource(type: ChatType, ids: { knowledgeId: string; businessId: string }) {
  const { knowledgeId, businessId } = ids
  for (let page = 1; page <= PAGES; page++) {
    const range = { page, pageSize: PAGE, ...(knowledgeId && { knowledgeId }) }
    const list = (await getResourceList({ type, ...memberInfo(), ...range })) ?? []
    const found = list.find((one) => !businessId || String(one.businessId) === businessId)
    if (found || list.length < PAGE) return found
  }
  return undefined
}

/** What tutor and exam analysis are about: a course, a class or an exam. */
export function useSubject() {
  const subject = reactive({ knowledgeId: '', businessId: '', businessName: '' })
  const resource = ref<ChatResource>()
  const examAnswer = ref<{ questions: ExamQuestion[] } | null>(null)
  const isLoading = ref(false)
  const hasFailed = ref(false)
  let asked = 0

  function choose(chosen?: ChatResource): void {
    asked++
    resource.value = chosen
    const { knowledgeId = '', businessId = '', businessName = '' } = chosen ?? {}
    Object.assign(subject, { knowledgeId, businessId, businessName })
  }
  /** `query`: a course gives its ids under other names. Without any the member chooses; of exams the first is taken. */
  async function findSubject(chatType: ChatType, query: Record<string, unknown>): Promise<void> {
    choose()
    examAnswer.value = null
    isLoading.value = hasFailed.value = false
    let own = asked
    const text = (name: string) => String(query[name] ?? '')
    const ids =
      chatType === COURSE_TUTOR
        ? { knowledgeId: text('knowledgeId'), businessId: text('courseId') }
        : { knowledgeId: text('id'), businessId: text('businessId') }
    if (!ids.businessId && !ids.knowledgeId && chatType !== EXAM_ANALYSIS) return
    isLoading.value = true
    try {
      const found = await findResource(chatType, ids)
      if (own !== asked || !found?.knowledgeId) return
      choose(found)
      own = asked
      if (chatType !== EXAM_ANALYSIS) return
      const answer = await getExamAnswerApi({ id: found.knowledgeId })
      if (own === asked) examAnswer.value = answer
    } catch (failure) {
      if (own === asked) hasFailed.value = true
      throw failure
    } finally {
      if (own === asked) isLoading.value = false
    }
  }
  return { subject, resource, examAnswer, isLoading, hasFailed, choose, findSubject }
}
