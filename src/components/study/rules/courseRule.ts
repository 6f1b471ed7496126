import type { CourseRule, CourseSection } from '@/contracts/course'

type SectionType = CourseSection['sectionType']
/** Kinds of sections by name. */
export const sectionTypes = {
  pdf: 1,
  image: 2,
  url: 3,
  scorm: 4,
  mp3: 5,
  mp4: 6,
  epub: 7,
  task: 8,
  exam: 9,
  other: 10,
  survey: 12,
  assessment: 13,
  kj: 15,
  networkVideo: 16,
  coach: 18,
} as const
const { pdf, image, url, scorm, mp3, mp4, epub, networkVideo } = sectionTypes

const among =
  (codes: readonly SectionType[]) =>
  (type: SectionType | undefined): boolean =>
    codes.includes(type as SectionType)
/** Sound and video of the company's own. */
export const isOwnMedia = among([mp3, mp4])
const hasDocumentRule = among([pdf, image, url, scorm, epub])
/** What plays: sound, video and video from outside. */
export const isMedia = among([mp3, mp4, networkVideo])

/** What a section takes to be finished: percent of a medium, seconds of a document; nothing for other kinds. */
export function requiredCompletionRule(
  { sectionType, completedRule = 0 }: Pick<CourseSection, 'sectionType' | 'completedRule'>,
  { processRule = {} }: CourseRule = {},
): number | undefined {
  const { sectionRuleSwitch, videoCompletionRule = 0, courseCompletionRule = 0 } = processRule
  const own = sectionRuleSwitch !== 0 && completedRule !== -1
  if (isOwnMedia(sectionType)) return own ? completedRule : videoCompletionRule
  if (hasDocumentRule(sectionType)) return own ? completedRule : courseCompletionRule
  return undefined
}

/** The watched stretches count. */
export const hasNewRule = ({ processRule }: CourseRule = {}): boolean => processRule?.ruleSwitch === 1

const FORBIDDEN = 2
/** Whether a section may be played faster. A switch given as text doesn't count under the new rule. */
export function playbackRatesSwitch(
  { processRule = {} }: CourseRule = {},
  aloneSpeed?: number,
  isSupervise = false,
): boolean {
  if (isSupervise) return false
  const { ruleSwitch, aloneSpeedSwitch, playSpeedSwitch, TIME_PLAY } = processRule
  if (ruleSwitch !== 1) return Boolean(Number(TIME_PLAY))
  if (aloneSpeedSwitch === 1 && aloneSpeed === 1) return true
  return playSpeedSwitch === 1 && !(aloneSpeedSwitch === 1 && aloneSpeed === FORBIDDEN)
}
