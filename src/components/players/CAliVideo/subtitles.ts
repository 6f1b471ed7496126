/*
 * Loads a list of timed cues and offers the text for the current position. `follow` must be called
 * as playback moves on, for `line` changes only with the index it sets or with newly loaded cues.
 */
import { computed, ref, shallowRef } from 'vue'
import { getUrl } from '@/common/api/url.api'

/** Milliseconds. */
export interface Cue {
  start: number
  end: number
  text: string
}

const AT_THE_END = /[,.?;:!、，。？；：！]+$/

/**
 * Gives -1 between cues, which `line` turns into an empty text.
 */
export const cueAt = (cues: readonly Cue[], second: number): number =>
  cues.findIndex(({ start, end }) => start <= second * 1000 && second * 1000 < end)
export const withoutEndMarks = (text: string): string => text.replace(AT_THE_END, '')

/** The line under the picture. It stays empty when its file can't be had. */
export function useSubtitles() {
  const vttJson = shallowRef<Cue[]>([])
  const idx = ref(-1)
  return {
    line: computed(() => withoutEndMarks(vttJson.value[idx.value]?.text ?? '')),
    follow: (position: number) => void (idx.value = cueAt(vttJson.value, Math.floor(position))),
    async load(address: string): Promise<void> {
      try {
        vttJson.value = (await getUrl<Cue[]>(address)) ?? []
      } catch (failure) {
        console.warn('subtitles', failure)
      }
    },
  }
}
