/*
 * Keeps up to ten searched words in a ref for the page and in the phone's storage, under a key
 * with the member's id.
 */
import { ref } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { keepStored, readStored } from '@/common/stored'

const MOST = 10
/**
 * Worked out at each use, so a change of member leads to another list.
 */
const keyOf = () => `${memberId()}_searchHistory`

/** What this member searched for on this phone, the last first. */
export function useHistory() {
  const read = () => readStored<string[]>(keyOf(), [])
  const history = ref(read())
  const keep = (words: string[]) => {
    history.value = words
    keepStored(keyOf(), words)
  }
  return {
    history,
    refresh: () => (history.value = read()),
    // Builds on the stored list, as another user of it may have written since. With b, a stored,
    // searching a gives a, b.
    remember: (word: string) => keep([word, ...read().filter((other) => other !== word)].slice(0, MOST)),
    forget: () => keep([]),
  }
}
