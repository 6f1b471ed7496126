import { deleteQueImg, setMediaData } from '@/components/questions/media/questionMedia'
import type {
  AnswerRecord,
  ExamQuestion,
  OrderEntry,
  QuestionType,
  ServerAnswer,
  ServerOption,
  ServerQuestion,
} from '../exam.types'

/** A paper shows its questions by type, in this order. */
export const TYPE_ORDER: readonly QuestionType[] = [1, 2, 10, 3, 8, 4, 5, 6]

export const isMultiple = (type: number): boolean => type === 2 || type === 10
/** Wherever they travel or are kept, the names of several options are one text. */
export const joinAnswer = (answer: string | string[]): string => (Array.isArray(answer) ? answer.join(',') : answer)
export const splitAnswer = (type: number, answer: string): string | string[] =>
  isMultiple(type) ? answer.split(',').filter(Boolean) : answer

/** What a marker gave, in points as they would type it. */
const pointsOf = (score: unknown) => (typeof score === 'number' && !Number.isNaN(score) ? String(score / 100) : '')

export function dataModel(type: QuestionType, given?: ServerAnswer | null): AnswerRecord {
  if (!given) return { answer: isMultiple(type) ? [] : '', answerImageList: [], isCheck: false, markpaper: '' }
  const { answer, answerImageList, isCheck = false, isRight, score, aiParsingText } = given
  return {
    answer: splitAnswer(type, answer ?? ''),
    answerImageList: answerImageList ?? [],
    isCheck,
    isRight,
    score: score === undefined ? null : score,
    markpaper: pointsOf(score),
    aiParsingText,
  }
}

const LAST = Number.MAX_SAFE_INTEGER

const readOptions = (options: readonly ServerOption[] = [], byName: boolean) =>
  options
    .map(({ id, name, value, type = '', order }) => ({
      id,
      name: Number(name),
      value,
      type: String(type),
      order: Number(byName ? name : (order ?? LAST)),
    }))
    .sort((a, b) => a.order - b.order)
    // Letters follow the place, whatever numbers the order list holds.
    .map((option, place) => ({ ...option, order: place }))

/** Inside a composite what was left empty has its 0 points: no marker is asked for them. */
function asInside(question: ExamQuestion, given?: ServerAnswer | null): ExamQuestion {
  if (!given?.answer && !given?.answerImageList?.length) question.answerRecord.markpaper ||= '0'
  return question
}

/** `byName`: the options stand as the paper's author wrote them, for markers. */
export function setQueData(question: ServerQuestion, { byName = false } = {}): ExamQuestion {
  const { id, type, score, content, parsing = '', questionAttrCopys, answerRecord, subs = [] } = question
  const medium = setMediaData(content)
  return {
    id,
    type,
    score,
    parsing,
    ...medium,
    keyIndex: 0,
    content: deleteQueImg(content, medium.mediaId),
    questionAttrCopys: readOptions(questionAttrCopys, byName),
    answerRecord: dataModel(type, answerRecord),
    subs:
      type === 6
        ? [...subs]
            .sort((a, b) => TYPE_ORDER.indexOf(a.type) - TYPE_ORDER.indexOf(b.type))
            .map((sub) => asInside(setQueData(sub, { byName }), sub.answerRecord))
        : [],
  }
}

/** The questions as this attempt sees them; what the list doesn't name keeps its place behind the others. */
export function sortQuestion(questions: readonly ServerQuestion[], list: readonly OrderEntry[] = []): ServerQuestion[] {
  const entries = new Map(list.map((entry) => [entry.questionId, entry]))
  return questions
    .map((question, place) => {
      const entry = entries.get(question.id)
      const orders = new Map(entry?.attrOrder?.map(({ attrId, order }) => [attrId, order]))
      return {
        ...question,
        order: entry?.order ?? LAST - questions.length + place,
        questionAttrCopys: question.questionAttrCopys?.map((option) => ({
          ...option,
          // Where only the questions are shuffled, the options keep their own.
          order: orders.size ? orders.get(option.id) : option.order,
        })),
        subs: question.subs && sortQuestion(question.subs, entry?.subsOrder),
      }
    })
    .sort((a, b) => a.order - b.order)
}

/** All questions of a paper in the order in which they are shown and numbered. */
export function readQuestions(questions: readonly ServerQuestion[], options?: { byName?: boolean }): ExamQuestion[] {
  const read = questions.map((question) => setQueData(question, options))
  return TYPE_ORDER.flatMap((type) => read.filter((question) => question.type === type)).map((question, index) => ({
    ...question,
    keyIndex: index + 1,
    subs: question.subs.map((sub, place) => ({ ...sub, keyIndex: place + 1 })),
  }))
}

export interface QuestionGroup {
  type: QuestionType
  questions: ExamQuestion[]
}
export const groupByType = (questions: readonly ExamQuestion[]): QuestionGroup[] =>
  TYPE_ORDER.map((type) => ({ type, questions: questions.filter((question) => question.type === type) })).filter(
    ({ questions: own }) => own.length,
  )

/** What can be answered: a composite stands for the questions inside it. */
export const answerable = (questions: readonly ExamQuestion[]): ExamQuestion[] =>
  questions.flatMap((question) => (question.type === 6 ? question.subs : question))
