import { reactive, watch, type Ref } from 'vue'
import { useDraft } from '@/common/draft/useDraft'
import type { ResearchQuestion } from './paper'

/** What an answer is made of, with what the rules have made of it. */
const stateOf = ({ id, answer, remark, isShowAre, isShowQuestion, isRequired, subs }: ResearchQuestion) => ({
  id,
  own: { answer, remark, isShowAre, isShowQuestion, isRequired },
  rows: subs?.map(({ choose }) => choose ?? ''),
})
type State = ReturnType<typeof stateOf>

/** Answers stay on the phone until they are sent, for each person that the questionnaire is about. */
export function useKeptAnswers(name: string, person: Ref<string>, questions: Ref<ResearchQuestion[]>) {
  const kept = reactive<Record<string, State[]>>({})
  const draft = useDraft('research', name, 0, kept)
  const untouched: Record<string, string> = {}

  watch(
    () => questions.value.map(stateOf),
    (states) => {
      const about = person.value
      if (untouched[about] === undefined) return
      if (JSON.stringify(states) === untouched[about]) delete kept[about]
      else kept[about] = states
    },
    { deep: true },
  )
  return {
    /** Lays what was answered before over a paper that has just come. */
    restore(about: string, paper: ResearchQuestion[]): void {
      untouched[about] = JSON.stringify(paper.map(stateOf))
      for (const { id, own, rows } of kept[about] ?? []) {
        const question = paper.find((one) => one.id === id)
        if (!question) continue
        Object.assign(question, own)
        question.subs?.forEach((row, place) => (row.choose = rows?.[place]))
      }
    },
    clear: draft.clear,
  }
}
