import { onDeactivated, onScopeDispose } from 'vue'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { onSessionChange } from '@/common/session/session'
import type { AigcCourseGuideQuery } from '@/contracts/course'
import type { StoredChat } from '../shared/chat.types'
import { getHistoryListByKnowledgeIdApi, loadChat } from '../shared/history.api'

/** Shared with the course page for as long as the app runs. */
interface CourseMarks {
  hasAskQuestion?: boolean
  lastAskId?: string
  isFirstTimeToAigc?: boolean
}
const marks = window as CourseMarks
onSessionChange(() => {
  delete marks.hasAskQuestion
  delete marks.lastAskId
})
export const noteQuestion = (): void => void (marks.hasAskQuestion = true)

/** Milliseconds: the member sees the page before the question goes out. */
const PAUSE = 1500
type GuideQuery = Partial<Record<keyof AigcCourseGuideQuery, string>>

async function latestChat(knowledgeId: string): Promise<StoredChat | undefined> {
  const [session] = (await getHistoryListByKnowledgeIdApi({ knowledgeId, page: 1, pageSize: 3 })) ?? []
  return session && { list: await loadChat(session.id), data: { ...session, detailType: 1 } }
}

interface Page {
  /** Puts the question into the box. */
  write: (question: string) => void
  show: (chat: StoredChat) => void
  ask: (question: string, isAddOne: boolean) => void
}

/**
 * A course hands a question over: it is asked once, after what was said last about the course. `isHandedOver`: what a
 * link brings in its place isn't asked in the member's name.
 */
export function useCourseGuide({ write, show, ask }: Page) {
  let waiting: ReturnType<typeof setTimeout> | undefined
  let run = 0
  function stop(): void {
    run++
    clearTimeout(waiting)
  }
  onDeactivated(stop)
  onScopeDispose(stop)

  async function enter({ knowledgeId, content, askId, isAddOne }: GuideQuery, isHandedOver: boolean): Promise<void> {
    stop()
    const own = run
    const question = decodeURIComponent(content ?? '')
    const isNew = Boolean(isHandedOver && question && askId && askId !== marks.lastAskId)
    write(isNew ? question : '')
    if (knowledgeId && marks.isFirstTimeToAigc !== true && marks.hasAskQuestion) {
      // Without it the question is asked all the same.
      const chat = await latestChat(knowledgeId).catch((failure: unknown) => void console.info('last chat', failure))
      if (own !== run) return
      if (chat) show(chat)
    }
    if (!isNew) return
    waiting = setTimeout(() => {
      marks.lastAskId = askId
      ask(question, Boolean(isAddOne))
    }, PAUSE)
  }
  return { enter, stop }
}

/** A question asked in the chat during a video belongs to the video as well. */
export function handleAsk(question: string, { courseId, attachmentId, askTime }: GuideQuery): void {
  if (!courseId) return
  quietly(
    'question',
    dispatch('saveBarrageQuestionApi', {
      courseId,
      attachmentId,
      content: encodeURIComponent(question),
      askTime: Number(askTime ?? 0),
    }),
  )
}
