import type { CompletedLocation, VideoSource } from './players'

/**
 * Kind of a section: 1 pdf, 2 image, 3 url, 4 scorm, 5 mp3, 6 mp4, 7 epub, 8 task, 9 exam, 10 other, 12 survey, 13 assessment,
 * 15 kj, 16 a video from outside, 18 AI practice. "recording" is recorded sound, opened like mp3.
 */
export type SectionType = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 | 12 | 13 | 15 | 16 | 18 | 'recording'

/** 0 or missing: not started, 1 started, 2 and 4 finished; 3, 5, 6 and 7 as the server sets them. */
export type FinishStatus = number

export interface CourseSection {
  /** Study logs, downloads and offline records go by it. */
  id: string
  /** What the section plays; the active section and `currentResourceId` hold this one. */
  resourceId: string
  chapterId: string
  courseId: string
  name: string
  sectionType: SectionType
  /** Extension without the dot. */
  fileType?: string
  /** 1: compulsory. */
  required?: number
  finishStatus?: FinishStatus
  /** Where the member stopped, in seconds; page of a document. */
  lessonLocation?: number | string
  /** Seconds that the players add to the learned time. */
  changeDurationTime?: number
  /** Percent for media, seconds for documents, -1: as the course rule says. */
  completedRule?: number
  completedRate?: number
  completedLocation?: CompletedLocation
  /** Seconds learned, and length of the media. */
  studyTotalTime?: number
  totalTime?: number
  attachmentId?: string
  /** The document beside a sound section. */
  subFileId?: string
  subfileName?: string
  /** The section's own say on playing faster: 1 allows, 2 forbids. */
  aloneSpeed?: number
  /** 1: in the company's file cloud; on a link 2: of the resource platform. */
  isCloud?: number
  /** Ids of derived files, joined with ",". */
  convertFileId?: string
  /** The section that its quizzes belong to. */
  initSectionId?: string
  exerciseCount?: number
  exercise?: InteractiveExercise[]
  segmentCount?: number
  segment?: KnowledgeSegment[]
  /** The video carries questions over the picture. */
  guideStudyFlag?: boolean | number
  /** May be studied without buying. */
  isTrialWatch?: boolean
  /** Hundredths, and -1 when no score may be shown. */
  topScore?: number
  showAnswerRule?: number
  /** Closed by the order rules. */
  lockIcon?: boolean
  url?: string
  /** Broadcast form of a document section. */
  broastLocation?: number | string
  mp3Url?: string
  jsonUrl?: string
}

export interface CourseChapter {
  id: string
  name: string
  /** 1: its sections are studied in order. */
  learnSequence?: number
  lockIcon?: boolean
  courseChapterSections: CourseSection[]
}

export interface CourseLecturer {
  lecturerId: string
  lecturerName: string
  lectureLevelName?: string
  headPortraitPath?: string
  /** 0: one of the company's own, with a page. */
  lecturerType?: number
  memberId?: string
}

export interface CourseInfo {
  id: string
  name: string
  cover?: string
  coverPath?: string
  /** HTML. */
  description?: string
  avgScore?: number
  visits?: number
  /** 10: of the outside resource platform. */
  source?: number
  /** 1: the chapters are studied in order. */
  learnSequence?: number
  /** 2: titled chapters; else one list. */
  addType?: number
  /** 1: not for the app. */
  publishClient?: number
  courseHour?: number
  credit?: number
  releaseOrg?: string
  releaseTime?: string
  lecturers?: (string | CourseLecturer)[]
  courseChapters: CourseChapter[]
  /** `currentResourceId`: the section studied last. */
  studyProgress?: { id?: string; currentResourceId?: string }
}

/** A file beside the course or subject. `attachmentType` is a section type. */
export interface StudyAttachment {
  id?: string
  attachmentId: string
  attachmentType: SectionType
  name: string
  isCloud?: number
  courseId?: string
}

/** A named stretch of a video, in seconds. */
export interface KnowledgeSegment {
  id: string
  name: string
  timeStart: number
  timeEnd: number
  content?: string
}

/** A question that opens at a second of the video. */
export interface InteractiveExercise {
  id: string
  name: string
  questionId: string
  timeStart: number
  /** 0: the right answer is shown afterwards. */
  showStatus?: number
  /** 1: no dragging ahead in the video (read from the first one). */
  skipStatus?: number
  /** 0: stays closed once the section is finished (read from the first one). */
  exitStatus?: number
}

/** The course's progress rule. */
export interface CourseRule {
  processRule?: {
    /** 1: the watched stretches count. */
    ruleSwitch?: number
    /** 0: the rules of the course, else those of each section. */
    sectionRuleSwitch?: number
    /** Percent of media, seconds of documents. */
    videoCompletionRule?: number
    courseCompletionRule?: number
    aloneSpeedSwitch?: number
    playSpeedSwitch?: number | string
    TIME_PLAY?: string
    VIDEO_PALY_THRESHOLD?: string
    VIDEO_PROCESS_THRESHOLD?: string
  }
  courseTime?: {
    courseCompletionRules?: string
    maximumLengthAvailable?: string
    maximumCumulativeLearningDuration?: string
  }
}

/** What the course page hands to the component or page that shows a section. */
export interface SectionPlayOptions {
  id: string
  name: string
  courseId?: string
  url: string
  /** Content type. */
  type: string
  /** Bytes. */
  size: number
  /** Second, or page of a document. */
  location: number | string
  attachmentId?: string
  resourceId?: string
  changeDurationTime?: number
  subFileId?: string
  subfileName?: string
  aloneSpeed?: number
  sourcesList?: VideoSource[]
  imgCover?: string
  subtitlePath?: string
  webvttPath?: string
  skipStatus?: number
  previewTime?: number
  isShowAudioIcon?: boolean
  /** It has played in another form until now. */
  goesOn?: boolean
  showBarrageBtn?: boolean
  hasBarrage?: boolean
  isCloud?: number
  needCommitProgress?: boolean
  needWaterMask?: boolean
  notIncludesFilePath?: boolean
}

/** Where the assistant goes on with a question from a course: query of the route "aigc". */
export interface AigcCourseGuideQuery {
  attachmentId?: string
  courseId: string
  knowledgeId: string
  fromCourseGuide: 1
  /** Goes up with every hand-over. */
  cid: number
  /** Second of the video. */
  askTime?: number
  isVideo?: 1
  /** The question, URI-encoded, and a number that makes sure it is asked once. */
  content?: string
  askId?: number
  /** The course page has recorded the question. */
  isAddOne?: 1
}

/** What the page of the route "course-detail-index" exposes to the assistant's button; false: no tutor for this course. */
export interface CoursePageExposed {
  goToAigcPage(): { name: 'aigc'; query: AigcCourseGuideQuery } | false
}
