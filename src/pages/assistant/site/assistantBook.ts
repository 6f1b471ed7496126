import type { AnswerSource } from '../shared/chat.types'
import { fromNow, type Company, makeId, say } from '~/local/site/types'
import type { Found } from './companyKnowledge'

export interface ChatRecord {
  id: string
  question: string
  answer: string
  source?: AnswerSource
  /** Pages of its files. */
  passages: Found['passages']
  likeStatus?: number
  favorite?: boolean
  /** Not yet, or never, answered to the end. */
  isOpen?: boolean
}
export interface ChatSession {
  id: string
  memberId: string
  knowledgeId?: string
  createTime: number
  records: ChatRecord[]
}

const HOUR = 3_600_000

/** What the assistant knows of everybody. Tests read and set it with `site.state('assistant', makeAssistantBook)`. */
export function makeAssistantBook({ members, files }: Company) {
  const sessions: ChatSession[] = []
  let count = 0
  const nextId = (kind: string) => makeId(kind, count++)
  // Each member has asked before, and kept one answer.
  for (const { id: memberId } of members)
    sessions.push({
      id: nextId('chatSession'),
      memberId,
      createTime: fromNow(-20 * HOUR),
      records: [
        {
          id: nextId('chat'),
          get question() {
            return say('上锁挂牌有几步？', 'How many steps has a lock-out?')
          },
          get answer() {
            return say(
              '一共**六步**：告知、停机、断能、上锁、释放残余能量、试启动。',
              '**Six**: tell, stop, cut off, lock, release, try.',
            )
          },
          get source() {
            return {
              label: say('来自 1 份企业资料', 'From 1 company document'),
              files: [{ attachmentId: files.rules.id, name: files.rules.filename }],
              canOpen: true,
            }
          },
          passages: [{ file: files.rules, page: 1, text: '' }],
          favorite: true,
        },
      ],
    })
  return {
    sessions,
    nextId,
    /** Whether members may use the assistant at all. */
    isOpen: true,
    /** Milliseconds between two pieces of an answer. */
    pace: 40,
    /** Set: the next answer breaks off after so many pieces. */
    breakAfter: undefined as number | undefined,
    /** Set: the next answer reads so. */
    nextAnswer: undefined as string | undefined,
    /** What was asked of the model, the last request last. */
    asked: [] as Record<string, unknown>[],
    feedback: [] as Record<string, unknown>[],
    /** By member and question of the tutor. */
    judged: new Map<string, { answer: string; evaluation: string; score: number }[]>(),
    /** By member and expert, out of 100. */
    marks: new Map<string, number>(),
    materials: new Map<string, { id: string; fileName: string; size: number; status: number }[]>(),
    sessionsOf: (memberId: string) =>
      sessions.filter((session) => session.memberId === memberId).sort((a, b) => b.createTime - a.createTime),
    recordOf: (memberId: string, chatId: string) =>
      sessions
        .filter((session) => session.memberId === memberId)
        .flatMap(({ records }) => records)
        .find(({ id }) => id === chatId),
  }
}
export type AssistantBook = ReturnType<typeof makeAssistantBook>
