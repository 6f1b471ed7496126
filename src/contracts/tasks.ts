/**
 * Kind of a study task: 1 course, 2 subject, 3 and 7 exam, 4 questionnaire, 5 and 18 training class, 6 and 12 live room, 8 and 13 study push,
 * 9 assessment, 14 qualification, 15 on-the-job plan, 16 position study, 17 hour credits, 19 duty study, 20 group study.
 */
export type TaskBusinessType = number

/**
 * Kind of a to-do: 0 homework to review, 1 exam paper to mark, 2 approval, 3 class report, 4 class management, 5 lesson, 6 competition work to judge,
 * 7 position audit, 8 satisfaction survey, 9 invigilation, 10 workflow step, 11 talent test, 12 protocol to sign.
 */
export type TodoBusinessType = number

/** The yearly study bill. */
export interface StudyBillingInfo {
  id?: string
  billYear?: string | number
  /** 0 technology, 1 fresh, 2 book, 3 custom, 4 starry sky. */
  globalStyle?: number | string
  /** Cover of the custom style. */
  globalHomebg?: string
}

declare module '@/common/dispatch' {
  interface Actions {
    /** How many are open for the member. */
    getStudyTaskCount: () => Promise<number>
    getTodoTaskCount: () => Promise<number>
    /** Opens what waits for the member where it is done; a record of the list of to-dos. */
    openTodo: (item: { businessType: TodoBusinessType; businessId: string; [field: string]: unknown }) => Promise<void>
    /** This year's bill; without `id` there is none. */
    getStudyBilling: () => Promise<StudyBillingInfo>
  }
}
