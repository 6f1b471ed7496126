import { onSessionChange } from '@/common/identity/forget'

const FRESH = 30_000

/** What was asked for before its page stands: the page takes it, once, and never the next member's. */
export function makeHandOver<T>() {
  let held: { id: string; answer: T; since: number } | undefined
  onSessionChange(() => (held = undefined))
  return {
    give: (id: string, answer: T): void => void (held = { id, answer, since: Date.now() }),
    take(id: string): T | undefined {
      const known = held
      held = undefined
      return known?.id === id && Date.now() - known.since < FRESH ? known.answer : undefined
    },
  }
}
