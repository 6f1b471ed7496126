import { defineStore } from 'pinia'

/** "pause" is no question's id, so it silences all of them. */
export const SILENCE = 'pause'

/** What pages outside the exams tell them. */
export const useExamStore = defineStore('exam', {
  state: () => ({
    /** The question whose sound plays: of all on a page only one may. */
    audioPlayQueId: '',
    /** The phone's picker leaves the app for a moment: the next return is no switch to another app. */
    isIgnoreSwitch: false,
  }),
  actions: {
    SET_AUDIO_PLAY_QUE_ID(id: string) {
      this.audioPlayQueId = id
    },
    SET_IS_IGNORE_SWITCH(isIgnored: boolean) {
      this.isIgnoreSwitch = isIgnored
    },
  },
})
