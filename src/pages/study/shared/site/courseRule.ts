import type { CourseRule } from '@/contracts/course'

/** The watched stretches count: 80 % of a medium, half a minute of a document. */
export const sampleRule = (): CourseRule => ({
  processRule: {
    ruleSwitch: 1,
    sectionRuleSwitch: 0,
    videoCompletionRule: 80,
    courseCompletionRule: 30,
    aloneSpeedSwitch: 0,
    playSpeedSwitch: 1,
    TIME_PLAY: '1',
    VIDEO_PALY_THRESHOLD: '80',
    VIDEO_PROCESS_THRESHOLD: '80',
  },
  courseTime: { courseCompletionRules: '30', maximumLengthAvailable: '', maximumCumulativeLearningDuration: '' },
})
