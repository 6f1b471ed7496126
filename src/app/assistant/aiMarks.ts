import type { Actions } from '@/common/dispatch'
import { onSessionChange } from '@/common/session/session'
import { findMarked } from './aiMarks.api'

const marks = new Map<string, Promise<boolean>>()
onSessionChange(() => marks.clear())
/** By kind: the ids that go out together. */
const waiting = new Map<number, { ids: string[]; answer: Promise<string[]> }>()

/** A list asks for each of its rows in the same moment: that is one request. */
function askTogether(kind: number, id: string): Promise<boolean> {
  let round = waiting.get(kind)
  if (!round) {
    const ids: string[] = []
    const answer = Promise.resolve().then(() => {
      waiting.delete(kind)
      return findMarked(kind, ids)
    })
    round = { ids, answer }
    waiting.set(kind, round)
  }
  round.ids.push(id)
  return round.answer.then((marked) => marked.map(String).includes(String(id)))
}

export const getAiMarker: Actions['getAiMarker'] = (kind, id) => {
  const key = `${kind} ${id}`
  const known = marks.get(key)
  if (known) return known
  const asked = askTogether(kind, id)
  marks.set(key, asked)
  asked.catch(() => marks.delete(key))
  return asked
}
export const clearAiMarker: Actions['clearAiMarker'] = async () => marks.clear()
