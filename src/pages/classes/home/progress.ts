/*
 * Works out how far a trainee has come in a class: the bar, the step to open and the figures.
 * `barLevel` goes by steps or by requirements, depending on `assessmentType`. The bar and the
 * figures both read requirements through `targets`, so they leave out the same ones.
 */
import type {
  ClassInfo,
  RequirementKey,
  RequirementProgress,
  StepProgress,
  StepRecord,
  UpgradeRequirement,
} from '../shared/class.types'

/** -1 none, 0 below the standard, 1 standard, 2 excellent; `percent` of the way to the next one. */
export interface BarLevel {
  level: number
  percent: number
  levels: number
}
const NONE: BarLevel = { level: -1, percent: 0, levels: 0 }
const STANDARD = 1
const EXCELLENT = 2
const percentOf = (part: number) => Number((part * 100).toFixed(2))

function stepLevel({
  progressFlag,
  chapterNum = 0,
  excellentChapterNum = 0,
  chapterAllNum = 0,
}: StepProgress): BarLevel {
  if (progressFlag !== STANDARD && progressFlag !== EXCELLENT) return NONE
  // Without chapters the share is 0, which avoids dividing by zero.
  const part = (done: number) => (chapterAllNum ? done / chapterAllNum : 0)
  const [standard, excellent] = [part(chapterNum), part(excellentChapterNum)]
  if (progressFlag === STANDARD) return { level: standard < 1 ? 0 : 1, percent: percentOf(standard), levels: 2 }
  // Excellent chapters count only once the standard is complete: 4 of 4 with 1 excellent gives
  // level 1 at 25 percent.
  return standard < 1
    ? { level: 0, percent: percentOf(standard), levels: 3 }
    : { level: excellent < 1 ? 1 : 2, percent: percentOf(excellent), levels: 3 }
}

/**
 * Leaves out the grade and targets that are 0 or unset, so nothing is later divided by zero.
 */
const targets = ({ assessment: _assessment, ...requirement }: UpgradeRequirement) =>
  (Object.entries(requirement) as [RequirementKey, number | undefined][]).filter(([, target]) => target)
function requirementPercent(progress: RequirementProgress, requirement: UpgradeRequirement): number {
  // Each score stops at 1, so a surplus in one requirement can't make up for another.
  const scores = targets(requirement).map(([key, target]) => Math.min(1, (progress[key] ?? 0) / target!))
  return scores.length ? percentOf(scores.reduce((sum, score) => sum + score, 0) / scores.length) : 100
}
function requirementLevel(progress: RequirementProgress): BarLevel {
  const requirements = progress.upgradeRequirement ?? []
  const [standard, excellent] = [STANDARD, EXCELLENT].map((grade) =>
    requirements.find(({ assessment }) => assessment === grade),
  )
  if (!standard && !excellent) return NONE
  const levels = requirements.length > 1 ? 3 : 2
  // A missing standard counts as met, and so does one without targets.
  const percent = standard ? requirementPercent(progress, standard) : 100
  if (percent < 100 || !excellent) return { level: percent < 100 ? 0 : 1, percent, levels }
  const further = requirementPercent(progress, excellent)
  return { level: further < 100 ? 1 : 2, percent: further, levels }
}

const BY_STEPS = 2
const BY_REQUIREMENTS = 3
export const barLevel = ({ assessmentType }: ClassInfo, progress: StepProgress & RequirementProgress): BarLevel =>
  assessmentType === BY_STEPS
    ? stepLevel(progress)
    : assessmentType === BY_REQUIREMENTS
      ? requirementLevel(progress)
      : NONE

/** The first step without a grade. */
export const stepToOpen = (steps: readonly StepRecord[]): number =>
  Math.max(
    0,
    steps.findIndex(({ studentAssessment }) => !studentAssessment),
  )

export interface Figure {
  key: RequirementKey
  currNum: number
  requireNum: number
  percent: number
}
const HOURS: RequirementKey[] = ['mustCourseHour', 'chooseCourseHour']
/** What is asked for and what is reached, the standard first. */
export function figuresOf(progress: RequirementProgress): Figure[][] {
  // Copied first, since `sort` would reorder the caller's array.
  return [...(progress.upgradeRequirement ?? [])]
    .sort((a, b) => a.assessment - b.assessment)
    .map((requirement) =>
      targets(requirement).map(([key, target]) => {
        // Course hours are divided by 100, so 150 reads 1.5; `percent` uses the raw values and may
        // pass 1.
        const unit = (value: number) => (HOURS.includes(key) ? Number((value / 100).toFixed(2)) : value)
        return {
          key,
          currNum: unit(progress[key] ?? 0),
          requireNum: unit(target!),
          percent: (progress[key] ?? 0) / target!,
        }
      }),
    )
}
