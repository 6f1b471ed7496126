import { computed, onScopeDispose, ref } from 'vue'
import { quietly } from '@/common/quietly'
import { CLASS_TUTOR, COURSE_TUTOR, type ChatType } from '../../shared/chat.types'
import { geGuideQuestionListApi, getGuideAnswerListApi, getTutorGuideAnswerApi, type GuideQuestion } from '../chat.api'
import { failureText } from '../useConversation'
import { useAigcStore } from './aigc.store'

export interface TutorEntry {
  type: 'question' | 'answer' | 'evaluation'
  content: string
  contentHtml?: string
  /** Hundredths of a point, out of 10. */
  score?: number
  /** Its stream broke off. */
  isBroken?: boolean
}
/** One question with all that belongs to it: what comes late lands there, whichever question is open by then. */
interface Thread {
  question: GuideQuestion
  entries: TutorEntry[]
}

export const GUIDE = 'teacher-guide'

/** The tutor's own questions: the member answers them, and hears what the answer is worth. */
export function useTutor(
  tell: (text: string) => void,
  /** An answer that nobody has judged can be sent again. */
  giveBack: (answer: string) => void,
) {
  const store = useAigcStore()
  const threads = ref<Thread[]>([])
  const current = ref<Thread>()
  const questionList = computed(() => threads.value.flatMap(({ entries }) => entries))
  const loading = ref(false)
  let handle: AbortController | undefined
  let breakOff: (() => void) | undefined
  let asked = 0

  const noteDots = () =>
    store.SET_TABS_DOTS({
      key: GUIDE,
      value: store.tutorList.some(({ children }) => children.some(({ red }) => red)),
    })

  async function getTutorList(chatType: ChatType, knowledgeId?: string): Promise<void> {
    const own = ++asked
    store.SET_TUTOR_LIST([])
    store.SET_TABS_DOTS({ key: GUIDE, value: false })
    if (!knowledgeId || (chatType !== COURSE_TUTOR && chatType !== CLASS_TUTOR)) return
    const found = await geGuideQuestionListApi({ id: knowledgeId })
    if (own !== asked) return
    store.SET_TUTOR_LIST(found?.guideQuestionList ?? [])
    store.SET_TABS_DOTS({ key: GUIDE, value: Boolean(found?.red) })
  }

  /** Opens a question, with what the member has answered before. */
  function toTutor(question: GuideQuestion): void {
    const known = threads.value.find((thread) => thread.question.id === question.id)
    // What is being judged lands there.
    if (known && loading.value) return void (current.value = known)
    threads.value = threads.value.filter((thread) => thread !== known)
    const entries: TutorEntry[] = [{ type: 'question', content: question.content }]
    threads.value.push({ question, entries })
    const thread = threads.value[threads.value.length - 1]!
    current.value = thread
    if (question.red) return
    quietly(
      'earlier answers',
      getGuideAnswerListApi({ id: question.id }).then((earlier) => {
        const told = (earlier ?? []).flatMap(({ answer, evaluation, score = 0 }): TutorEntry[] => [
          { type: 'answer', content: answer },
          { type: 'evaluation', content: evaluation, score },
        ])
        thread.entries.splice(1, 0, ...told)
      }),
    )
  }

  /** Its best mark counts, of its own judgements alone. */
  function note({ question, entries }: Thread): void {
    const marks = entries.filter(({ type }) => type === 'evaluation').map(({ score }) => score ?? 0)
    for (const item of store.tutorList.flatMap(({ children }) => children))
      if (item.id === question.id) Object.assign(item, { red: false, score: Math.max(item.score ?? 0, ...marks) })
    noteDots()
  }

  function end(): void {
    const open = handle
    handle = breakOff = undefined
    loading.value = false
    open?.abort()
  }
  function stop(): void {
    breakOff?.()
    end()
  }

  function submitTutorQue(answer: string): void {
    const thread = current.value
    if (!thread || loading.value) return
    thread.entries.push({ type: 'answer', content: answer })
    loading.value = true
    let entry: TutorEntry | undefined
    const open = () => {
      thread.entries.push({ type: 'evaluation', content: '', score: 0 })
      return thread.entries[thread.entries.length - 1]!
    }
    breakOff = () => {
      entry ??= open()
      entry.isBroken = true
      if (thread === current.value) giveBack(answer)
    }
    const own: AbortController = getTutorGuideAnswerApi({
      params: { id: thread.question.id, answer },
      onMessage(message) {
        if (own !== handle) return
        if (message.event === 'error') return tell(failureText(message))
        if (Number(message.code) !== 200 || !message.data) return
        entry ??= open()
        entry.content += message.data.delta ?? ''
        if (!message.data.finished) return
        entry.score = message.data.score ?? 0
        note(thread)
        end()
      },
      onErrorOrClose(failure) {
        // After an event that can't be read the rest still comes.
        if (own === handle && !(failure instanceof SyntaxError)) stop()
      },
    })
    handle = own
  }

  function reset(): void {
    end()
    threads.value = []
    current.value = undefined
  }
  onScopeDispose(end)
  return {
    questionList,
    /** The question that is open. */
    tutorQuestion: computed(() => current.value?.question),
    loading,
    getTutorList,
    toTutor,
    submitTutorQue,
    /** Back to the conversation; what was said stays. */
    leaveTutor: () => void (current.value = undefined),
    stop,
    reset,
  }
}
