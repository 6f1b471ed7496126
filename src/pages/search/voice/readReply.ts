/*
 * Boils an answer of the dialogue service down to the one thing that `useDialogue` has to do. Only
 * the first response and its first action count. Spoken answers are picked out first, then
 * questions back, then function calls; whatever fits none of these is a failure.
 */
import { readText } from '@/common/stored'
import type { DialogueReply, Option } from './dialogue.api'

/** Areas of the search by the functions that the dialogue service calls. */
const AREAS: Record<string, string> = {
  1: 'course',
  2: 'special',
  3: 'class',
  4: 'knowledge',
  5: 'exam',
  6: 'competition',
  7: 'activity',
  17: 'activity',
  12: 'gensee',
  18: 'knowledgeOperation',
  19: 'question',
}

export type Reply =
  | { kind: 'say'; text: string }
  | { kind: 'search'; area: string; keyword: string; searchText?: string }
  | { kind: 'collection' | 'tasks' | 'failure' }
  | { kind: 'clarify'; sessionId: string; options: Option[] }

/** What the app does with an answer of the dialogue service. */
export function readReply({ result }: DialogueReply, categories: Record<string, string>): Reply {
  const response = result.response_list[0]
  const action = response?.action_list[0]
  if (!response || !action) return { kind: 'failure' }
  // For a "built" skill the type of the action doesn't matter; without a text it says nothing.
  if ((action.type === 'satisfy' && response.schema.intent === 'ASK_WHO') || categories[response.origin] === 'built')
    return { kind: 'say', text: action.say ?? '' }
  if (action.type === 'clarify')
    return { kind: 'clarify', sessionId: result.session_id, options: action.refine_detail?.option_list ?? [] }
  if (action.type !== 'event') return { kind: 'failure' }
  // The function may come as a number or as text; both end up as text to fit the comparisons and
  // the keys of `AREAS`.
  const func = String(readText<{ func?: string | number }>(action.custom_reply, {}).func ?? '')
  if (func === '13') return { kind: 'collection' }
  if (func === '14') return { kind: 'tasks' }
  const slots = response.schema.slots ?? []
  // Function 1 searches `course`; one that `AREAS` lacks is passed on as the area itself. The
  // keyword is the last slot of whatever name, and `searchText` stays undefined without a
  // `user_resource_item`.
  return {
    kind: 'search',
    area: AREAS[func] ?? func,
    keyword: slots[slots.length - 1]?.normalized_word ?? '',
    searchText: slots.filter(({ name }) => name === 'user_resource_item').pop()?.normalized_word,
  }
}
