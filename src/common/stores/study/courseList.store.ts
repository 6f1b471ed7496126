import { defineStore } from 'pinia'
import '../pinia'

export interface CourseListItem {
  id: string
  visits?: number
  avgScore?: number
  [field: string]: unknown
}

/** The course rows that are loaded, so that a course page can bring its own row up to date. */
export const useCourseListStore = defineStore('courseList', {
  state: () => ({ courseList: [] as CourseListItem[] }),
  actions: {
    SET_COURSE_LIST(rows: CourseListItem[]) {
      this.courseList = rows
    },
    UPDATE_COURSE_LIST_ITEM({ id, next }: { id: string; next: (row: CourseListItem) => void }) {
      for (const row of this.courseList) if (row.id === id) next(row)
    },
  },
})
