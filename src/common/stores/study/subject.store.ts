import { defineStore } from 'pinia'
import type { SubjectInfo, SubjectSection } from '@/contracts/subject'
import '../pinia'

/** How the study of a subject is supervised; `logId`: its own study log. */
export interface SuperviseConfig {
  logId?: string
  [field: string]: unknown
}

/** The learning path on screen, which courses opened from it refer to. */
export const useSubjectStore = defineStore('subject', {
  state: () => ({
    subjectInfo: {} as Partial<SubjectInfo>,
    /** The items of each chapter, in the order of `subjectChapters`. */
    subjectContentItems: [] as SubjectSection[][],
    subjectSuperviseConfig: {} as SuperviseConfig,
  }),
  actions: {
    SET_SUBJECT_INFO(subject: Partial<SubjectInfo>) {
      this.subjectInfo = subject
      this.subjectContentItems = (subject.subjectChapters ?? []).map(
        ({ courseChapterSections }) => courseChapterSections,
      )
    },
    SET_SUPERVISE_CONFIG(config: SuperviseConfig) {
      this.subjectSuperviseConfig = config
    },
  },
})
