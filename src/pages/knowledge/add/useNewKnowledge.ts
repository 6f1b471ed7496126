import { watch } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'
import { emptyKnowledge, type NewKnowledge, useKnowledgeStore } from '@/components/knowledge/knowledge.store'

/**
 * The item that is being written. It is kept on the phone as well, under its member: while they pick a picture the
 * system may end the app. An upload or an edited item begins a new record, so nothing has to be compared.
 */
export function useNewKnowledge() {
  const store = useKnowledgeStore()
  const key = `newKnowledge_${memberId()}`
  if (!store.newKnowledge.resourceId) store.SET_NEW_KNOWLEDGE(readStored<NewKnowledge>(key, emptyKnowledge()))
  watch(
    () => store.newKnowledge,
    (record) => {
      // The next member's record is none of this one's.
      if (key === `newKnowledge_${memberId()}`) keepStored(key, record)
    },
    { deep: true, immediate: true },
  )
  return store
}
