import {
  AI_SEARCH,
  ASSISTANT,
  CLASS_TUTOR,
  COURSE_TUTOR,
  CREATION,
  EXAM_ANALYSIS,
  EXPERTS,
  type ChatType,
} from '../shared/chat.types'

export const TALK = 'chat-detail-view'

export interface ChatView {
  chatType: ChatType
  /** "chat-detail-view" in a conversation, else the home or the list of the kind. */
  active: '' | typeof TALK
  fromCourseGuide: boolean
  tab: number
  isSearching: boolean
}

const TYPES: readonly number[] = [COURSE_TUTOR, CLASS_TUTOR, EXAM_ANALYSIS, CREATION, EXPERTS, AI_SEARCH]
const ALWAYS_TALK: readonly number[] = [COURSE_TUTOR, CLASS_TUTOR, EXAM_ANALYSIS, AI_SEARCH]

/** What the page shows stands in its address: Back, reloads and links need nothing else. */
export function readView(query: Record<string, unknown>): ChatView {
  const fromCourseGuide = String(query.fromCourseGuide ?? '') === '1'
  const view = Number(query.view)
  const chatType = fromCourseGuide ? COURSE_TUTOR : ((TYPES.includes(view) ? view : ASSISTANT) as ChatType)
  return {
    chatType,
    active: query.type === TALK || ALWAYS_TALK.includes(chatType) ? TALK : '',
    fromCourseGuide,
    tab: Number(query.tab) === 2 ? 2 : 1,
    isSearching: query.search === 'true',
  }
}
