import { onScopeDispose, ref, shallowRef, watch } from 'vue'
import { getUrl } from '@/common/api/url.api'
import type { Cue } from '@/components/players/CAliVideo/subtitles'

/** A spoken sentence; those of one paragraph have the same `group`. */
export interface SubtitleCue extends Cue {
  group?: number | string
  index: number
}

/** Sentences of a document follow each other without gaps. */
export function toCues(found: unknown, isDocument: boolean): SubtitleCue[] {
  const cues = Array.isArray(found) ? (found as Omit<SubtitleCue, 'index'>[]) : []
  return cues.map((cue, index) => ({ ...cue, index, ...(isDocument && { start: cues[index - 1]?.end ?? 0 }) }))
}
/** Between two sentences there is none. */
export const cueAt = (cues: readonly SubtitleCue[], second: number): number =>
  cues.findIndex(({ start, end }) => (start || 0) <= second * 1000 && second * 1000 < end)

/** The words of the section that is heard, and the sentence being spoken. Without them it is only heard. */
export function useCues(about: () => { id?: string; jsonUrl?: string; isDocument: boolean }) {
  const vttJson = shallowRef<SubtitleCue[]>([])
  const idx = ref(-1)
  let turn = 0
  onScopeDispose(() => turn++)

  watch(
    () => about().jsonUrl && about().id,
    async () => {
      const own = ++turn
      const { jsonUrl, isDocument } = about()
      vttJson.value = []
      idx.value = -1
      if (!jsonUrl) return
      try {
        const found = await getUrl(jsonUrl)
        if (own === turn) vttJson.value = toCues(found, isDocument)
      } catch (failure) {
        console.warn('spoken words', failure)
      }
    },
    { immediate: true },
  )

  return {
    vttJson,
    idx,
    follow(second: number): void {
      const at = cueAt(vttJson.value, second)
      if (at >= 0) idx.value = at
    },
  }
}
