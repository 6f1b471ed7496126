import { t } from '@/common/i18n/i18n'
import { letterOf } from '@/components/questions/letters'
import { type CoachQuestion, type CoachQuestionOption, IN_JUDGEMENT, RIGHT, type Verdict, WRONG } from '../coach.types'

export const KINDS = { single: 1, multiple: 2, judgement: 3, essay: 5 } as const

const isRightOption = ({ type }: CoachQuestionOption) => String(type) === '0'

/** Keys of the chosen options; they arrive as a list or as one text. */
export const chosenOf = ({ answer = '' }: Pick<CoachQuestion, 'answer'>): string[] =>
  (Array.isArray(answer) ? answer : String(answer).split(',')).map(String).filter(Boolean)

export const hasAnswer = ({ answer = '' }: Pick<CoachQuestion, 'answer'>): boolean => String(answer).length > 0

/** As the service wants it. */
export const sentAnswer = (question: CoachQuestion): string =>
  question.type === KINDS.essay ? String(question.answer) : chosenOf(question).join()

/** As the service sends it, with its choices in their order. Elsewhere the first option says what is right. */
export const readQuestion = (sent: CoachQuestion): CoachQuestion => {
  const attrs = [...(sent.attrs ?? [])]
  const isChoice = sent.type === KINDS.single || sent.type === KINDS.multiple
  return { ...sent, attrs: isChoice ? attrs.sort((one, other) => Number(one.name) - Number(other.name)) : attrs }
}

export function calcIsCorrect(question: CoachQuestion): Verdict {
  const { type, attrs } = question
  if (type === KINDS.essay) return IN_JUDGEMENT
  const chosen = chosenOf(question).map(Number)
  // True or false: the first option's key is the right answer.
  const right = (type === KINDS.judgement ? attrs.slice(0, 1) : attrs.filter(isRightOption)).map(({ name }) =>
    Number(name),
  )
  const isCorrect =
    type === KINDS.multiple
      ? right.length === chosen.length && right.every((key) => chosen.includes(key))
      : right.includes(chosen[0] ?? -1)
  return isCorrect ? RIGHT : WRONG
}

const word = (key: number | string | undefined) => t(Number(key) === 0 ? 'mrl.105111' : 'mrl.203019')
const letters = ({ attrs }: CoachQuestion, isMeant: (option: CoachQuestionOption) => boolean) =>
  attrs.flatMap((option, place) => (isMeant(option) ? [letterOf(place)] : []))

export function getStandardAnswer(question: CoachQuestion): string {
  const { type, attrs } = question
  if (type === KINDS.essay) return attrs[0]?.value ?? ''
  if (type === KINDS.judgement) return word(attrs[0]?.name)
  const right = letters(question, isRightOption)
  return (type === KINDS.single ? right.slice(0, 1) : right).join()
}

export function getMyAnswer(question: CoachQuestion): string {
  if (question.type === KINDS.essay) return String(question.answer ?? '')
  const chosen = chosenOf(question)
  if (question.type === KINDS.judgement) return chosen.length ? word(chosen[0]) : ''
  return letters(question, ({ name }) => chosen.includes(String(name))).join()
}

/** What the page writes onto a question once its answer is in. */
export const judged = (question: CoachQuestion) => ({
  isSubmit: true,
  isRight: calcIsCorrect(question),
  standardAnswer: getStandardAnswer(question),
  myAnswer: getMyAnswer(question),
})
