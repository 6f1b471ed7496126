import { defineStore } from 'pinia'
import type { CourseRule } from '@/contracts/course'
import '../pinia'

/** Seconds by attachment or resource id. */
export type PlayPositions = Record<string, number>

/** What outlives the course page: its progress rule, and where media were left. */
export const usePersistenceStore = defineStore('persistence', {
  state: () => ({
    courseRule: {} as CourseRule,
    /** Key: member id directly followed by course id. */
    saveLocalCurrentTime: {} as Record<string, PlayPositions>,
  }),
  actions: {
    /** Replaces the whole record of each key that is given. */
    SET_LOCAL_CURRENTTIME(positions: Record<string, PlayPositions>) {
      Object.assign(this.saveLocalCurrentTime, positions)
    },
    DELETE_LOCAL_CURRENTTIME(key: string) {
      delete this.saveLocalCurrentTime[key]
    },
  },
})
