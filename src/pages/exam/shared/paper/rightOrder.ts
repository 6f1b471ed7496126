import { isOrder, letterOf } from '@/components/questions/letters'
import type { QuestionOption } from '../exam.types'

/** The reference counts the options as their author wrote them; on the screen this attempt may have them in another order. */
export function rightOrder(all: readonly QuestionOption[]): string {
  const shown = all.filter(({ value }) => !isOrder(value))
  const written = [...shown].sort((a, b) => a.name - b.name)
  return (all.find(({ value }) => isOrder(value))?.value ?? '')
    .split('|')
    .filter(Boolean)
    .map((place) => letterOf(shown.indexOf(written[Number(place)]!)))
    .join('')
}
