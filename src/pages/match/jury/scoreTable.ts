/** What a judge can choose. `name` identifies it, `value` is rich text, `score` in hundredths. */
export interface ScoringOption {
  name: number | string
  value: string
  score: number
}
export interface ScoringItem {
  id: string
  /** 1 single choice, 5 free text, 9 several choices below one question. */
  type: number
  /** Rich text; plain in `subs`. */
  content: string
  questionAttrs?: ScoringOption[]
  subs?: ScoringItem[]
  /** The judge's answer: the `name` of an option, or a text. */
  choose?: string
  score?: number
  /** Of one in `subs`: unfolded. */
  showTab?: boolean
}
export interface Dimension {
  id: string
  name?: string
  questions: ScoringItem[]
}

const SINGLE = 1
export const OPINION = 5
const GROUP = 9

const choicesIn = (dimensions: readonly Dimension[]): ScoringItem[] =>
  dimensions.flatMap(({ questions }) =>
    questions.flatMap((item) => (item.type === GROUP ? (item.subs ?? []) : item.type === SINGLE ? item : [])),
  )
/** An opinion is welcome, a choice is a must. */
export const firstOpen = (dimensions: readonly Dimension[]): ScoringItem | undefined =>
  choicesIn(dimensions).find(({ choose, questionAttrs }) => questionAttrs?.length && !choose)
export const totalOf = (dimensions: readonly Dimension[]): number =>
  choicesIn(dimensions).reduce((sum, { score = 0 }) => sum + score, 0)

const allIn = (dimensions: readonly Dimension[]): ScoringItem[] => [
  ...choicesIn(dimensions),
  ...dimensions.flatMap(({ questions }) => questions.filter(({ type }) => type === OPINION)),
]
/** What is sent: each answer under the id of its item. */
export interface ScoreAnswer {
  id: string
  choose: string
}
export const answersIn = (dimensions: readonly Dimension[]): ScoreAnswer[] =>
  allIn(dimensions).flatMap(({ id, choose }) => {
    const text = String(choose ?? '').trim()
    return text ? { id, choose: text } : []
  })
/** Lays answers given earlier over the items; an option that is gone is none. */
export function fill(dimensions: readonly Dimension[], answers: readonly ScoreAnswer[]): void {
  for (const item of allIn(dimensions)) {
    const given = answers.find(({ id }) => id === item.id)?.choose
    const option = item.questionAttrs?.find(({ name }) => String(name) === given)
    if (option) choose(item, option)
    else if (given && item.type === OPINION) write(item, given)
  }
}

/** The answers stand on the items themselves: the page reads them there. */
export const choose = (item: ScoringItem, { name, score }: ScoringOption): void => {
  Object.assign(item, { choose: String(name), score })
}
export const write = (item: ScoringItem, text: string): void => {
  item.choose = text
}
export const fold = (item: ScoringItem): void => {
  item.showTab = !item.showTab
}
