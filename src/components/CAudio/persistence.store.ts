/*
 * Holds a course rule and the places where media were left, for components to share.
 */
import { defineStore } from 'pinia'
import type { CourseRule } from '@/contracts/course'
import '@/common/stores/pinia'

/** Where media were left: seconds by attachment, by member and course. */
type Positions = Record<string, Record<string, number>>

export const usePersistenceStore = defineStore('persistence', {
  state: () => ({
    courseRule: {} as Partial<CourseRule>,
    saveLocalCurrentTime: {} as Positions,
  }),
  actions: {
    // Merges by the outer key only: the record given for a key replaces the former one whole, with
    // its attachments.
    SET_LOCAL_CURRENTTIME(positions: Positions) {
      Object.assign(this.saveLocalCurrentTime, positions)
    },
    DELETE_LOCAL_CURRENTTIME(key: string) {
      delete this.saveLocalCurrentTime[key]
    },
  },
})
