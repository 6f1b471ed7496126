/*
 * Keeps the worn medal in one Pinia store, null until set; the action replaces the whole record or
 * clears it.
 */
import { defineStore } from 'pinia'
import type { MedalRecord } from '@/common/api/medal.api'
import '@/common/stores/pinia'

export const useMedalStore = defineStore('medal', {
  state: () => ({
    /** What the signed-in member wears. */
    currWearMedal: null as MedalRecord | null,
  }),
  actions: {
    SET_CURR_WEAR_MEDAL(medal: MedalRecord | null) {
      this.currWearMedal = medal
    },
  },
})
