export interface StudySpan {
  /** Milliseconds, and the day as it shows. */
  selectStartTimeObj: { timestamp: number | ''; englishTime: string }
  selectEndTimeObj: { timestamp: number | ''; englishTime: string }
  /** The archive answers for it. */
  isArchiver: boolean
  /** Last year, all of which is archived: nothing of it is to be found here. */
  fileThisYear: boolean
}
