import { defineStore } from 'pinia'
import type { OpenLive } from '@/contracts/activity'

/** The live that was asked for last: whoever was turned away because too many came tries it again. */
export const useGenseeStore = defineStore('gensee', {
  state: () => ({ vhall: { inspectPayload: undefined as OpenLive | undefined } }),
})
