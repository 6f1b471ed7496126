import type { CourseSection } from '@/contracts/course'
import type { WatchedStretch } from '@/contracts/players'
import { isMedia, requiredCompletionRule } from '@/components/study/rules/courseRule'
import { finishedBefore, isNewcomer } from '~/local/site/histories'
import { type Company, makeId } from '~/local/site/types'
import { makeFaceChecks } from '@/pages/study/site/faceChecks'
import { makeCourses } from './courses'
import { sampleRule } from './courseRule'

/** One visit of one section on one device. */
export interface StudyLog {
  id: string
  memberId: string
  /** Its sign-in: each has a token of its own. */
  device: string
  sectionId: string
  /** Opened for study without a network: it holds nothing else. */
  isOffline: boolean
  /** Seconds. Media and offline study tell a running total, of which the largest counts; documents are timed by the clock. */
  studyTime: number
  /** When it was opened or last heard of. */
  seen: number
  isClosed?: boolean
}

export interface SectionStudy {
  finishStatus: number
  lessonLocation: number
  /** Second of a document that is listened to: its page is another matter. */
  broastLocation?: number
  stretches: WatchedStretch[]
}

export interface Commit {
  logId: string
  studyTime?: number | string
  lessonLocation?: number | string
  resourceTotalTime?: number | string
  completedLocation?: string
  useNewRule?: boolean | string
  flush?: boolean | string
}

export const FINISHED = 2
/** Documents report each minute: a phone that slept longer was not read. */
const LONGEST_PAUSE = 90
const STARTED = 1

/** What the study service knows of everybody. Tests read it with `site.state('study', makeStudyBook)`. */
export function makeStudyBook(company: Company) {
  const { courses, files, renditions } = makeCourses(company)
  const logs: StudyLog[] = []
  const sections = new Map<string, SectionStudy>()
  const registered = new Set<string>()
  /** Sections studied last, by member and course. */
  const last = new Map<string, string>()
  const places = courses
    .flatMap(({ courseChapters }) => courseChapters)
    .flatMap(({ courseChapterSections }) => courseChapterSections)

  const before = finishedBefore(company).map(({ id }) => id)
  const finishedSections = new Set(
    courses
      .filter(({ id }) => before.includes(id))
      .flatMap(({ courseChapters }) => courseChapters)
      .flatMap(({ courseChapterSections }) => courseChapterSections.map(({ id }) => id)),
  )
  const sectionOf = (id: string): CourseSection | undefined => places.find((section) => section.id === id)
  const logsOf = (memberId: string, sectionId: string) =>
    logs.filter((log) => log.memberId === memberId && log.sectionId === sectionId)
  const studyOf = (memberId: string, sectionId: string): SectionStudy => {
    const key = `${memberId} ${sectionId}`
    const wasDone = finishedSections.has(sectionId) && !isNewcomer(company.members.find(({ id }) => id === memberId))
    const known = sections.get(key) ?? {
      finishStatus: wasDone ? FINISHED : 0,
      lessonLocation: 0,
      stretches: [],
    }
    sections.set(key, known)
    return known
  }

  const book = {
    /** The company's rule configurations, as the last request saw them. */
    companyRules: {} as Record<string, unknown>,
    /** Where each member began to study last. */
    deviceOf: new Map<string, string>(),
    /** One device at a time. */
    isUnique: (): boolean =>
      Number(
        (book.companyRules.ANTI_BRUSH_COURSE_MECHANISM as { enableUnique?: number | string } | undefined)?.enableUnique,
      ) === 1,
    /** What everybody finished before this app; tests may begin without it. */
    finishedSections,
    courses,
    files,
    renditions,
    logs,
    registered,
    last,
    /** How the sections count; tests may change it. */
    rule: sampleRule(),
    /** Refusals for the next commits, oldest first: 40907, 40909, 40910, 40911, 40913 or 40920. */
    refusals: [] as number[],
    sectionOf,
    studyOf,
    /** Where faces are checked, once the company's rule says so: two points of one video. */
    faces: makeFaceChecks(
      () => {
        const { faceContrastCourse, faceNameAuthenticationCourse } = (book.companyRules.FACE_CONFIG ?? {}) as Record<
          string,
          unknown
        >
        return Boolean(faceContrastCourse || faceNameAuthenticationCourse)
      },
      new Map([
        [
          courses.find(({ id }) => id === company.courses.machine.id)!.courseChapters[0].courseChapterSections[0].id,
          [60, 120],
        ],
      ]),
    ),
    /** Seconds that a member has learned in a section. */
    seconds: (memberId: string, sectionId: string): number =>
      logsOf(memberId, sectionId).reduce((sum, log) => sum + Math.floor(log.studyTime), 0),

    open(memberId: string, device: string, sectionId: string, isOffline = false): StudyLog {
      const log: StudyLog = {
        id: makeId('studyLog', logs.length),
        memberId,
        device,
        sectionId,
        isOffline,
        studyTime: 0,
        seen: Date.now(),
      }
      logs.push(log)
      book.deviceOf.set(memberId, device)
      const study = studyOf(memberId, sectionId)
      study.finishStatus ||= STARTED
      return log
    },

    /** What lies behind an open face check waits there. */
    watched(memberId: string, sectionId: string, told: readonly WatchedStretch[]): void {
      const study = studyOf(memberId, sectionId)
      study.stretches = merge([...study.stretches, ...book.faces.count(memberId, sectionId, told)])
    },

    /** Takes a commit in: nothing is ever taken away. */
    add(log: StudyLog, commit: Commit): SectionStudy {
      const section = sectionOf(log.sectionId)!
      const study = studyOf(log.memberId, log.sectionId)
      const told = Number(commit.studyTime) || 0
      if (isMedia(section.sectionType) || log.isOffline || told) log.studyTime = Math.max(log.studyTime, told)
      else log.studyTime += Math.min(LONGEST_PAUSE, (Date.now() - log.seen) / 1000)
      log.seen = Date.now()
      if (!isMedia(section.sectionType) && commit.resourceTotalTime !== undefined)
        study.broastLocation = Number(commit.lessonLocation)
      else if (commit.lessonLocation !== undefined)
        study.lessonLocation = Math.min(
          Number(commit.lessonLocation),
          book.faces.openFrom(log.memberId, section.id) - 1,
        )
      book.watched(log.memberId, section.id, JSON.parse(commit.completedLocation || '[]') as WatchedStretch[])
      if (String(commit.flush) === 'true') log.isClosed = true
      if (study.finishStatus !== FINISHED && book.isDone(section, log.memberId)) study.finishStatus = FINISHED
      return study
    },

    /** Percent of a medium that counts as reached. */
    rate(section: CourseSection, memberId: string): number {
      const total = section.totalTime || 1
      const { stretches } = studyOf(memberId, section.id)
      const seconds =
        book.rule.processRule?.ruleSwitch === 1 && stretches.length
          ? stretches.reduce((sum, [, span]) => sum + span + 1, 0)
          : book.seconds(memberId, section.id)
      return Math.min(100, Math.floor((Math.min(seconds, book.faces.openFrom(memberId, section.id)) / total) * 100))
    },
    isDone(section: CourseSection, memberId: string): boolean {
      // The service counts a video from outside like the company's own.
      const needed = requiredCompletionRule(
        section.sectionType === 16 ? { ...section, sectionType: 6 } : section,
        book.rule,
      )
      if (needed === undefined) return false
      return (
        (isMedia(section.sectionType) ? book.rate(section, memberId) : book.seconds(memberId, section.id)) >= needed
      )
    },
  }
  return book
}
export type StudyBook = ReturnType<typeof makeStudyBook>

/** One list without overlaps, in ascending order. */
export function merge(stretches: readonly WatchedStretch[]): WatchedStretch[] {
  const merged: WatchedStretch[] = []
  for (const [start, span] of [...stretches].sort(([a], [b]) => a - b)) {
    const before = merged[merged.length - 1]
    if (before && start <= before[0] + before[1] + 1) before[1] = Math.max(before[1], start + span - before[0])
    else merged.push([start, span])
  }
  return merged
}
