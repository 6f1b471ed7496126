import { ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'

/** Figures under tabs: those of the first came with the board, the others are asked for. Only the chosen tab's answer shows. */
export function useTabs<Answer>(first: Answer | undefined, ask: (tab: number) => Promise<Answer | undefined>) {
  const tab = ref(0)
  const answer = useAnswer(async () => (tab.value || !first ? ask(tab.value) : first), { about: () => tab.value })
  return { tab, ...answer }
}
