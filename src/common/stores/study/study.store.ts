import { defineStore } from 'pinia'
import type { CourseChapter, CourseInfo, CourseSection, StudyAttachment } from '@/contracts/course'
import type { PlayerConfig } from '@/contracts/players'
import type { ScormItem } from '@/contracts/studyService'
import '../pinia'

/** The course on screen: its record and chapters, the section in hand, and the logs that study is counted in. */
export const useStudyStore = defineStore('study', {
  state: () => ({
    courseInfo: {} as Partial<CourseInfo>,
    /** Those of the course, with `lockIcon` as the order rules give it. */
    courseChapters: [] as CourseChapter[],
    courseAttachments: [] as StudyAttachment[],
    courseTopics: [] as { id: string; name?: string }[],
    course: {
      isRegisterCourse: false,
      /** The section that the page considers current; empty once the course is left for good. */
      currentResourceId: '',
      /** The company's settings of the players; empty until `chooseVideo` or the rules have brought them. */
      playerConfig: {} as PlayerConfig,
      /** The member opened a file beside the course. */
      clickAttachmentFlag: false,
    },
    /** Chapter by id, section by `resourceId`. */
    activeChapter: '',
    activeSection: '',
    activeSectionData: {} as Partial<CourseSection>,
    /** Study log by section id. */
    logIds: {} as Record<string, string>,
    /** Trial of paid content. */
    trialWatchInfo: {} as { businessId?: string; isCanPreview?: boolean },
    showDownloadBtnConfig: false,
    /** The section to jump to when one is opened next. */
    coursePosId: '',
    /** Items of the open package. */
    scormList: [] as ScormItem[],
    /** How the member came to the course (`entrance` of `validateCourseInfo`). */
    courseEntrance: undefined as number | undefined,
    /** Names this visit of the course. */
    courseUuid: '',
    /** When the offline record began that is being added to the log. */
    localCreateTime: undefined as number | string | undefined,
    /** How the outside learning platform has its courses studied. */
    resourceStudyConfig: {} as Record<string, unknown>,
  }),
  getters: {
    /** Id of the section in hand; logs go by it. */
    currentSection: (state): string => state.activeSectionData.id ?? '',
  },
  actions: {
    SET_COURSE_REGISTERINFO(isRegistered: boolean) {
      this.course.isRegisterCourse = isRegistered
    },
    SET_CURRENT_RESOURCEID(resourceId: string) {
      this.course.currentResourceId = resourceId
    },
    SET_PLAYER_CONFIG(config: PlayerConfig) {
      this.course.playerConfig = config
    },
    SET_CLICK_ARRACHMENTFLAG(isOpened: boolean) {
      this.course.clickAttachmentFlag = isOpened
    },
    SET_ACTIVE_CHAPTER(id: string) {
      this.activeChapter = id
    },
    SET_ACTIVE_SECTION(resourceId: string) {
      this.activeSection = resourceId
    },
    SET_ACTIVE_SECTION_DATA(section: Partial<CourseSection>) {
      this.activeSectionData = section
    },
    SET_STUDY_LOG_ID({ key, val }: { key: string; val: string }) {
      this.logIds[key] = val
    },
    storeTrialWatchInfo(trial: { businessId?: string; isCanPreview?: boolean }) {
      this.trialWatchInfo = trial
    },
    SET_COURSE_POS_ID(sectionId: string) {
      this.coursePosId = sectionId
    },
    SET_COURSE_ENTRANCE(entrance: number | undefined) {
      this.courseEntrance = entrance
    },
    SET_COURSE_UUID(id: string) {
      this.courseUuid = id
    },
    SET_RESOURCE_STUDY_CONFIG(config: Record<string, unknown>) {
      this.resourceStudyConfig = config
    },
    // No page needs these yet.
    SET_SCORM_LIST(items: ScormItem[]) {
      this.scormList = items
    },
    SET_LOCAL_CREATE_TIME(time: number | string | undefined) {
      this.localCreateTime = time
    },
  },
})
