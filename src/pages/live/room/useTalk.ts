import { type Ref, shallowRef } from 'vue'
import { now } from '@/common/clock'
import { showFailure } from '@/common/feedback/feedback'
import { root } from '@/common/root'
import { getModuleCoverUrl } from '@/common/settings/addresses'
import { checkWords } from '../shared/live.api'
import type { TalkEntry } from '../shared/roomLine.types'

/** Own lines stand at once; one that didn't get through stays, to be sent again. */
export interface ShownEntry extends TalkEntry {
  state?: 'sending' | 'failed'
}

export interface Talk {
  entries: Ref<ShownEntry[]>
  merge: (news: ShownEntry[]) => void
  /** The host took them back. */
  withdraw: (those: { ids?: string[]; memberId?: string }) => void
  say: (text: string) => Promise<void>
  sendAgain: (entry: ShownEntry) => Promise<void>
}

let count = 0

/** Chat or questions of a room. An entry that comes again, as an echo or after a lost connection, takes its own place. `hasPortraits`: the service shows who writes. */
export function useTalk(send: (entry: { id: string; text: string }) => Promise<void>, hasPortraits = false): Talk {
  const entries = shallowRef<ShownEntry[]>([])

  function merge(news: ShownEntry[]): void {
    const all = new Map(entries.value.map((entry) => [entry.id, entry]))
    for (const entry of news) all.set(entry.id, entry)
    entries.value = [...all.values()]
  }
  const stateOf = (id: string) => entries.value.find((entry) => entry.id === id)?.state

  async function deliver(entry: ShownEntry): Promise<void> {
    merge([{ ...entry, state: 'sending' }])
    try {
      const { text } = await checkWords(entry.text)
      await send({ id: entry.id, text })
      // The echo brings the text as the others see it; it may have come first.
      if (stateOf(entry.id)) merge([{ ...entry, text, state: undefined }])
    } catch (failure) {
      if (!stateOf(entry.id)) return
      merge([{ ...entry, state: 'failed' }])
      showFailure(failure)
    }
  }
  return {
    entries,
    merge,
    withdraw({ ids = [], memberId }) {
      if (ids.length || memberId)
        entries.value = entries.value.filter((entry) => !ids.includes(entry.id) && entry.memberId !== memberId)
    },
    say(text) {
      const { id = '', fullName = '', headPortraitPath } = root.global.currentUser ?? {}
      return deliver({
        id: `${id}-${Date.now()}-${count++}`,
        memberId: id,
        name: fullName,
        text,
        time: Math.floor(now() / 1000),
        ...(hasPortraits && { portrait: getModuleCoverUrl(headPortraitPath, 'user') }),
      })
    },
    sendAgain: async (entry) => {
      if (stateOf(entry.id) === 'failed') await deliver(entry)
    },
  }
}
