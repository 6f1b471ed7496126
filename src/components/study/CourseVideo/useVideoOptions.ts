/*
 * Derives what the player is given from the section's props, its options and the stores, as
 * computed values that follow their sources. The finish status decides whether face checks still
 * restrict the section, and that restriction in turn governs skipping, dragging and the
 * picture-in-picture flag. Autoplay, trial state and total time are worked out separately, and
 * everything meets in one options object.
 */
import { computed } from 'vue'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import { hasNewRule, playbackRatesSwitch } from '@/components/study/rules/courseRule'
import { startStretches } from '@/components/study/rules/watched'
import type { PlayerOptions } from '@/contracts/players'
import { countsAsFinished } from '../learned/commitAnswers'
import type { CourseVideoProps } from './section.types'

/**
 * Props must be the reactive object itself, not a copy, because its fields are read inside the
 * computed values. The two functions are called there too, so reactive state they read is tracked.
 */
interface Host {
  props: CourseVideoProps
  /** The section may not be studied. */
  isDisabled: () => boolean
  needPay: () => boolean
}

/** The switch that the member set in the player stands before the company's. */
function autoPlays(companyWish: unknown): boolean {
  // Only a missing entry falls through to the company's wish: a stored '0' keeps autoplay off even
  // if the company has it on. The wish may be 1, '1' or true, while undefined becomes NaN and
  // counts as off.
  return Number(localStorage.getItem('autoPlayConfig') ?? companyWish) === 1
}

/** What the player is given, from the section, the course's rule and the stores. */
export function useVideoOptions({ props, isDisabled, needPay }: Host) {
  const study = useStudyStore()
  const sys = useSysStore()
  const rule = computed(() => usePersistenceStore().courseRule)
  const options = computed(() => props.options ?? {})
  const isTrial = computed(() => Boolean(study.trialWatchInfo.isCanPreview))

  /** As the chapter list shows it: it is brought up to date after each section. */
  const finishStatus = computed(
    () =>
      study.courseChapters
        .find(({ id }) => id === study.activeChapter)
        ?.courseChapterSections.find(({ resourceId }) => resourceId === study.activeSection)?.finishStatus ?? 0,
  )
  /** Until the faces are checked nothing may be skipped. */
  const isFaceRestricted = computed(() => Boolean(props.courseFaceOpen) && !countsAsFinished(finishStatus.value))
  // A preview time other than 0 wins, even in a trial. A trial without one reports 0 instead of
  // the section's real length.
  const totalTime = computed(
    () => options.value.previewTime || (isTrial.value ? 0 : (study.activeSectionData.totalTime ?? 0)),
  )
  const tellsStretches = computed(() => !props.frompage)

  const autoplay = computed(() => {
    const { isRegisterCourse, playerConfig } = study.course
    return (
      !isDisabled() &&
      isRegisterCourse &&
      Boolean(options.value.goesOn || props.frompage === 'outDetail' || autoPlays(playerConfig.autoPlay?.open))
    )
  })
  // The order matters: an unfinished section with face checks yields 1 even in a preview or where
  // payment is due. Only after that do those two yield 0, and otherwise the section's own option
  // holds.
  const skipStatus = computed(() => {
    if (isFaceRestricted.value) return 1
    return props.preview || needPay() ? 0 : options.value.skipStatus
  })

  // The defaults stand in for undefined fields only, so null or an empty string passes through.
  // Without a type, both the player and its single source get 'video/mp4'.
  const playerOptions = computed((): PlayerOptions => {
    const {
      url = '',
      type = 'video/mp4',
      location = '0',
      size = 0,
      sourcesList,
      changeDurationTime,
      imgCover,
      attachmentId,
      aloneSpeed,
      webvttPath,
      subtitlePath,
      isShowAudioIcon,
      showBarrageBtn,
      hasBarrage,
    } = options.value
    const section = study.activeSectionData
    return {
      size,
      type,
      sourcesList,
      changeDurationTime,
      imgCover,
      attachmentId,
      webvttPath,
      subtitlePath,
      isShowAudioIcon,
      showBarrageBtn,
      hasBarrage,
      start: location,
      sources: [{ src: url, type }],
      courseRule: rule.value,
      autoplay: autoplay.value,
      poster: imgCover,
      needM3U8Token: '1',
      completedLocation: startStretches(section),
      useNewRule: tellsStretches.value && hasNewRule(rule.value),
      totalTime: totalTime.value,
      aloneSpeed: Number(aloneSpeed),
      courseId: section.courseId,
      cloudFileOpenFlag: sys.cloudFileOpenFlag,
      showSetBtn: !props.preview,
      showShareBtn: props.showShareBtn,
      playerConfig: study.course.playerConfig,
      isVIPPreview: isTrial.value,
      skipStatus: skipStatus.value,
      finishStatus: finishStatus.value,
      disableDragProgress: isFaceRestricted.value,
      hidePipBtnFlag: isFaceRestricted.value,
    }
  })

  return {
    playerOptions,
    finishStatus,
    isTrial,
    totalTime,
    tellsStretches,
    rule,
    playbackRatesSwitch: computed(() =>
      playbackRatesSwitch(rule.value, study.activeSectionData.aloneSpeed, props.isSupervise),
    ),
  }
}
