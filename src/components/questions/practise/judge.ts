import { examCheck } from '@/common/format/dictionaries'
import { t } from '@/common/i18n/i18n'
import { isOrder, letterOf, readOrder } from '../letters'
import { deleteQueImg, setMediaData } from '../media/questionMedia'
import type { Judgement, PractiseItem, PractiseOption } from './practise.types'

/** Options as the services send them. "0" marks a right one; `isRight` does in practices. */
export interface SentOption {
  id: string
  name: number | string
  value: string
  type?: number | string
  isRight?: number
  order?: number
}
export interface SentQuestion {
  id: string
  type: number
  content: string
  parsing?: string
  questionAttrCopys?: SentOption[]
  questionAttrCopies?: SentOption[]
  questionAttrs?: SentOption[]
}

export function readItem({ id, type, content, parsing = '', ...sent }: SentQuestion): PractiseItem {
  // Practices say how their options follow each other; those of the question bank go by their names.
  const placeOf = ({ order, name }: SentOption) => Number((sent.questionAttrCopys && order) ?? name)
  const options = [...(sent.questionAttrCopies ?? sent.questionAttrCopys ?? sent.questionAttrs ?? [])].sort(
    (a, b) => placeOf(a) - placeOf(b),
  )
  const medium = setMediaData(content)
  const read = (option: SentOption): PractiseOption => ({
    id: option.id,
    name: String(option.name),
    value: option.value,
    isRight: option.isRight === undefined ? Number.parseInt(String(option.type), 10) === 0 : option.isRight === 1,
  })
  const base = { id, type, parsing, ...medium, content: deleteQueImg(content, medium.mediaId) }
  const word = (value: number) => t(examCheck[value] ?? '')
  // Practices send both answers to choose from; elsewhere one record holds the right value.
  if (type === 3 && options.length > 1)
    return { ...base, options: options.map((option) => ({ ...read(option), value: word(Number(option.value)) })) }
  if (type === 3)
    return {
      ...base,
      options: [1, 0].map((value) => ({
        id: String(value),
        name: String(value),
        value: word(value),
        isRight: Number(options[0]?.value) === value,
      })),
    }
  // Blanks and short answers hold their reference there, nothing to choose from.
  if (type === 4 || type === 5) return { ...base, options: [] }
  if (type !== 8) return { ...base, options: options.map(read) }
  return {
    ...base,
    options: options.filter(({ value }) => !isOrder(value)).map(read),
    order: readOrder(options.find(({ value }) => isOrder(value))?.value ?? ''),
  }
}

/** `chosen`: names of options; letters, however written, for an ordering question. */
export function judge({ type, options, order = '' }: PractiseItem, chosen: readonly string[]): Judgement {
  if (type === 8) {
    const own = chosen
      .join('')
      .toUpperCase()
      .replace(/[^A-Z]/g, '')
    return { isCorrect: own === order, right: order, own }
  }
  const say = (list: readonly PractiseOption[]) =>
    list.map((option) => (type === 3 ? option.value : letterOf(options.indexOf(option)))).join(' ')
  const right = options.filter(({ isRight }) => isRight)
  const own = options.filter(({ name }) => chosen.includes(name))
  return {
    isCorrect: right.length === own.length && own.every(({ isRight }) => isRight),
    right: say(right),
    own: say(own),
  }
}

/** "66.67": percent, without needless zeros; 0 while nothing is answered. */
export const ratioOf = (right: number, all: number): number => (all ? Math.round((right / all) * 10_000) / 100 : 0)
