import { reactive } from 'vue'
import { shortTime } from '@/common/format/shownTimes'
import type { AnswerRecord, PageType, ResearchOption, ResearchQuestionary, ServerQuestion } from './research.api'
import { isTran } from './research.api'

export const SINGLE = 1
export const SEVERAL = 2
export const TEXT = 5
export const MATRIX = 9
/** The app has no field for others: a paper is answered without them. */
const KINDS = [SINGLE, SEVERAL, TEXT, MATRIX]
/** An option that wants a word about it. */
export const OTHER = 11

export interface ResearchQuestion extends ServerQuestion {
  /** As loaded; rules may change `required` for a while. */
  requiredinit: boolean
  isRequired: boolean
  /** Rules hide questions. */
  isShowQuestion: boolean
  /** Option names, or one text. A matrix keeps its answers in its rows. */
  answer: string[]
  remark: string
  /** The remark shows. */
  isShowAre: boolean
  /** Place of its dimension. */
  dimension: number
  createTime?: string
}

/** The views write what the member answers into the question. */
export const write = (
  question: ResearchQuestion,
  answer: Partial<Pick<ResearchQuestion, 'answer' | 'remark' | 'isShowAre'>>,
): void => void Object.assign(question, answer)

export const isAnswered = ({ type, answer, subs }: ResearchQuestion): boolean =>
  type === MATRIX ? Boolean(subs?.some(({ choose }) => choose)) : answer.some(Boolean)

/** Kinds 2 to 4 ask for a word about the answers 3 and 4, kinds up to 4 about "other". */
export const wantsRemark = (kind: number, { answer, questionAttrs = [] }: ResearchQuestion): boolean =>
  kind <= 4 &&
  (questionAttrs.some(({ name, type }) => Number(type) === OTHER && answer.includes(name)) ||
    (kind >= 2 && answer.some((name) => name === '3' || name === '4')))

/** Answers are texts, also where the service numbers its options. */
const named = (options: readonly ResearchOption[] = []): ResearchOption[] =>
  options.map((option) => ({ ...option, name: String(option.name) }))

export function preparePaper(research: ResearchQuestionary, type: PageType): ResearchQuestion[] {
  const questions = research.dimensions.flatMap(({ questions: own }, dimension) =>
    own
      .filter((question) => KINDS.includes(question.type))
      .map((question): ResearchQuestion => ({
        ...question,
        questionAttrs: named(question.questionAttrs),
        subs: question.subs?.map((row) => ({ ...row, questionAttrs: named(row.questionAttrs) })),
        requiredinit: Boolean(question.required),
        isRequired: Boolean(question.required),
        isShowQuestion: true,
        remark: '',
        isShowAre: false,
        dimension,
        // Class papers begin with the first choice ticked.
        answer:
          type === 'tranDetail' && question.type === SEVERAL
            ? named(question.questionAttrs?.slice(0, 1)).map(({ name }) => name)
            : [],
      })),
  )
  const records = research.researchAnswerRecordMaps?.flatMap(({ researchAnswerRecords }) => researchAnswerRecords)
  if (!records) return reactive(questions)
  for (const question of questions) {
    const record = records.find(({ questionId }) => questionId === question.id)
    for (const row of question.subs ?? [])
      row.choose = records.find(({ questionId }) => questionId === row.id || questionId === row.questionId)?.answer
    question.answer =
      question.type === SEVERAL
        ? (record?.answer ?? '').split(',').filter(Boolean)
        : record?.answer
          ? [record.answer]
          : []
    question.remark = record?.remark ?? ''
    question.isShowAre = Boolean(question.remark)
    question.createTime = record?.createTime ? shortTime(record.createTime) : undefined
    // What a rule had left out was never answered.
    question.isShowQuestion = !hasRules(questions) || Boolean(record) || isAnswered(question)
  }
  return reactive(questions)
}

export const hasRules = (questions: readonly ResearchQuestion[]): boolean =>
  questions.some(
    ({ dimensionQuestion, questionAttrs }) =>
      dimensionQuestion?.skipRule || questionAttrs?.some(({ skipRule }) => skipRule),
  )

/** How content people are with a part, from hundredths; only kinds above 2 tell it. */
export const averageOf = (kind: number, { avgScorePercent }: { avgScorePercent?: number | null }): string =>
  kind > 2 ? String(Number(((avgScorePercent ?? 0) / 100).toFixed(2))) : ''

const END = 1
const JUMP = 2
const BY_OPTION = 1
const BY_QUESTION = 2

/**
 * After an answer has changed: where its rule, or that of its option, leaves out others than before, all later answers are
 * cleared. True when the paper is over with this answer.
 */
export function followRules(
  questions: ResearchQuestion[],
  changed: ResearchQuestion,
  option?: ResearchOption,
): boolean {
  const later = questions.slice(questions.indexOf(changed) + 1)
  const { skipMode } = changed.dimensionQuestion ?? {}
  const rule =
    skipMode === BY_OPTION && changed.type === SINGLE
      ? option
      : skipMode === BY_QUESTION && isAnswered(changed)
        ? changed.dimensionQuestion
        : undefined
  const isOver = rule?.skipRule === END
  const target = rule?.skipRule === JUMP ? later.findIndex(({ id }) => id === rule.nextQuestionId) : -1
  if (rule?.skipRule === JUMP && target < 0)
    console.warn('提示：请检查nextQuestionId设置是否正确', changed.id, rule.nextQuestionId)
  const leavesOut = isOver ? later.length : Math.max(target, 0)
  // What stands hidden right behind it was left out by this question alone.
  const isAsBefore = later
    .slice(0, leavesOut + 1)
    .every((question, place) => question.isShowQuestion === place >= leavesOut)
  if (!isAsBefore)
    later.forEach((question, place) => {
      const isShowQuestion = place >= leavesOut
      Object.assign(question, {
        isShowQuestion,
        isRequired: isShowQuestion && question.requiredinit,
        answer: [],
        remark: '',
        isShowAre: false,
      })
      for (const row of question.subs ?? []) row.choose = undefined
    })
  const next = later[leavesOut]
  if (next) next.isRequired = target >= 0 || next.requiredinit
  // Of several choices, or rows, this may be the first; who writes may not be done.
  return isOver && changed.type === SINGLE && !changed.isShowAre
}

/** What keeps a paper from being handed in: the question, and the text that says why. */
export function findGap(
  questions: readonly ResearchQuestion[],
): { question: ResearchQuestion; message: string } | undefined {
  const shown = questions.filter(({ isShowQuestion }) => isShowQuestion)
  const missing = shown.find((question) => question.isRequired && !isAnswered(question))
  if (missing) return { question: missing, message: 'mrl.1065779' }
  const few = shown.find(
    ({ type, minChoice = 0, isRequired, answer }) =>
      type === SEVERAL && answer.length < minChoice && (isRequired || answer.length > 0),
  )
  return few && { question: few, message: 'mrl.1065780' }
}
export const countOpen = (questions: readonly ResearchQuestion[]): number =>
  questions.filter((question) => question.isShowQuestion && !isAnswered(question)).length

const RATED = 3
export function buildRecords(
  questions: readonly ResearchQuestion[],
  kind: number,
  type: PageType,
  researchRecordId?: string,
): AnswerRecord[] {
  return questions
    .filter(({ isShowQuestion }) => isShowQuestion)
    .flatMap((question): AnswerRecord[] => {
      const { id: questionId, type: form, answer: names, remark, questionAttrs = [] } = question
      const base = {
        questionId,
        answer: names.join(),
        remark,
        researchRecordId: researchRecordId ?? question.dimensionId,
      }
      const score = form === SINGLE ? questionAttrs[Number.parseInt(base.answer, 10)]?.score : undefined
      if (kind === RATED && form === SINGLE) return [{ ...base, score }]
      if (isTran(type)) return [{ ...base, score: score ?? 0 }]
      if (form === MATRIX)
        return (question.subs ?? []).map((row) => ({
          answer: row.choose ?? '',
          score: row.questionAttrs.find(({ name }) => name === row.choose)?.score ?? 0,
          questionId: row.id,
          parentId: questionId,
          type: MATRIX,
          researchRecordId: base.researchRecordId,
        }))
      return [{ ...base, type: form }]
    })
}
