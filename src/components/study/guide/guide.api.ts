import { idPath, servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { SILENCE } from '@/common/request/silent'

/** A question in a video. Only approvers get it with its answer. */
export interface InteractiveQuestion {
  /** HTML. */
  content?: string
  /** 1 one choice, 2 several, 3 true or false. */
  type: number
  attrs?: { value: string; index?: number; answer?: number }[]
  parsing?: string
}
export interface InteractiveAnswer {
  /** Of the question. */
  id: string
  exerciseId: string
  /** Place of the chosen option; several as text, joined with ",". */
  index: number | string
  /** The right answer may be told. */
  showStatus: boolean
}
export interface InteractiveResult {
  /** 1: right. */
  answerStatus: number
  /** Places of the right options, joined with ",". */
  answers?: string
  parsing?: string
}

/** A question that somebody asked at a second of the video. */
export interface BarrageQuestion {
  id: string
  content: string
  askTime?: number
  /** Members who ask the same. */
  num?: number
}

const exercisePath = (path: string) => servicePath(`course-study/exercise/${path}`)

export const getInteractiveStudyApi = (questionId: string): Promise<InteractiveQuestion> =>
  http.get(exercisePath(`question/${idPath(questionId)}`))
export const getInteractivePreviewApi = (questionId: string): Promise<InteractiveQuestion> =>
  http.get(exercisePath(`preview/${idPath(questionId)}`))
/** The video waits for it: what says nothing for long is sent anew. */
export const submitInteractiveStudyApi = (answer: InteractiveAnswer): Promise<InteractiveResult> =>
  http.post(exercisePath('answer'), answer, { timeout: SILENCE })
export const getBarrageQuestionApi = async (params: {
  courseId?: string
  attachmentId?: string
  beginTime: number
  endTime: number
}): Promise<BarrageQuestion[]> =>
  (await http.get<BarrageQuestion[] | null>(servicePath('course-study/barrage-question'), { params })) ?? []
