import { until } from '@vueuse/core'
import { computed, reactive, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { alertBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { isIOS } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useSubjectStore } from '@/common/stores/study/subject.store'
import type { SuperviseProgress } from '@/components/study/CourseVideo/section.types'
import { markLocks } from '@/components/study/rules/sections'
import type { SuperviseRefusal } from '@/contracts/subject'
import type { CoursePage } from '../coursePage'
import type { StudyLog } from '../guards/useStudyLog'
import { calcVideoSuperviseTime, dueCheck, isPending, type PendingChecks } from './checks'
import { noteStudy, tellRest, tellStudy } from './reports'
import { superviseRegisterProgress, superviseVideoOnHook } from './supervise.api'
import type {
  CheckCounts,
  CheckKind,
  SuperviseCheckPlan,
  SupervisedProgress,
  SuperviseSettings,
} from './supervise.types'

/** Only videos are supervised, also while they play as their sound alone. */
const VIDEOS = [6, 16]
const FINISHED = 2
const NOTHING: PendingChecks = { points: [], needsStartFace: false }

/** A section in one player, from the beginning of its study log. */
interface Watch {
  playing: unknown
  done?: Promise<void>
  isDone?: true
  settings?: SuperviseSettings
  plan?: SuperviseCheckPlan
  /** Its end has been told. */
  isOver?: true
}

/** A course that was opened from a supervised subject: an outside service hears of its study, and asks for proofs that the member is there. */
export function useSupervision({ state, params, player }: CoursePage) {
  const study = useStudyStore()
  const subject = useSubjectStore()
  // It must be there when the line is bad.
  quietly('supervision', import('./SupervisePop.vue'))
  const isSupervised = computed(() => VIDEOS.includes(Number(state.selectedSection?.sectionType)))

  const check = reactive({
    /** Each popup is a new one. */
    count: 0,
    isShown: false,
    /** Asked for and not passed: until then nothing plays. */
    owed: undefined as CheckKind | undefined,
    kind: 1 as CheckKind,
    place: 0,
    pending: NOTHING,
    isLocked: false,
  })
  const reset = () => Object.assign(check, { isShown: false, owed: undefined, pending: NOTHING })

  let section: Watch | undefined
  watch(
    player,
    (playing) => {
      if (!playing || section?.playing === playing) return
      section = undefined
      reset()
      check.isLocked = study.activeSectionData.finishStatus !== FINISHED
    },
    { flush: 'sync' },
  )
  const isLeft = (own: Watch) => section !== own || player.value !== own.playing

  /** `message`: what the service says about it. */
  function disableStudyCourse(message?: string): void {
    reset()
    // The last seconds are still told as the player goes.
    Object.assign(state, { activePlayer: 'c-default', hasFailed: true })
    quietly(
      'supervision',
      import('./ownTexts').then(() =>
        alertBox({ title: t('mrl.supervise.stoppedTitle'), message: message || t('mrl.supervise.stopped') }),
      ),
    )
  }

  async function getSuperviseRegisterProgress(own: Watch): Promise<void> {
    const { courseId = '', chapterId = '', id: sectionId = '' } = study.activeSectionData
    const about = {
      subjectId: params.value.subjectId || params.value.sourceId || '',
      deviceType: isIOS ? 4 : 3,
    } as const
    await tellRest()
    await dispatch('getSuperviseSubjectConfig', about)
    if (isLeft(own)) return
    const place = { ...about, courseId, chapterId, sectionId }
    const { returnCode, data } = await superviseRegisterProgress(place)
    if (String(returnCode) !== '0' || !data) throw new Error(`not registered: ${returnCode}`)
    own.settings = { ...subject.subjectSuperviseConfig, ...place, sectionProgressId: data.id, logId: data.logId }
    if (isLeft(own)) return
    subject.SET_SUPERVISE_CONFIG({ ...own.settings })
    await getCourseVideoSuperviseInfo(own, own.settings)
  }

  async function getCourseVideoSuperviseInfo(own: Watch, settings: SuperviseSettings): Promise<void> {
    const { subjectId, sectionProgressId = '', videoOnHook, videoStartFace, videoPlayRecord } = settings
    if (!videoOnHook && !videoStartFace && !videoPlayRecord) return
    own.plan = await superviseVideoOnHook({ sectionProgressId, subjectId })
    if (isLeft(own)) return
    check.pending = calcVideoSuperviseTime(settings, own.plan)
    if (check.pending.needsStartFace) openDue(0)
  }

  /** A study log has begun: the supervision service counts in one of its own. */
  function register(): Promise<void> {
    const playing = player.value
    if (!isSupervised.value || !playing) return Promise.resolve()
    if (section?.done && !section.isDone) return section.done
    reset()
    const own: Watch = (section = { playing })
    return (own.done = getSuperviseRegisterProgress(own)
      .catch((failure: Partial<SuperviseRefusal>) => {
        console.warn('supervision', failure)
        if (!isLeft(own)) disableStudyCourse(failure.returnMsg)
      })
      .finally(() => (own.isDone = true)))
  }

  function openSupervisePop(kind: CheckKind): void {
    Object.assign(check, {
      count: check.count + 1,
      owed: kind,
      kind,
      isShown: true,
      place: Math.floor(player.value?.getVideoCurrentTime?.() ?? 0),
    })
    player.value?.doPause?.()
  }
  function openDue(second: number): boolean {
    const kind = check.owed ? undefined : dueCheck(check.pending, second)
    if (kind) openSupervisePop(kind)
    return Boolean(kind)
  }

  /** The new count goes into the plan: the check that was passed isn't asked for again. */
  function superviseSubmitSuccess(count: CheckCounts): void {
    if (!section?.plan || !section.settings) return
    Object.assign(section.plan, count)
    Object.assign(check, {
      isShown: false,
      owed: undefined,
      pending: calcVideoSuperviseTime(section.settings, section.plan),
    })
    if (!openDue(check.place) && player.value?.getPlayerStatus?.() !== 'ended') player.value?.doPlay?.()
  }

  /** What the supervision service has recorded shows in the catalogue. */
  function changeProgress({ resourceId, ...progress }: SupervisedProgress): void {
    const known = study.courseChapters
      .flatMap(({ courseChapterSections }) => courseChapterSections)
      .find((one) => one.resourceId === resourceId)
    if (!known) return
    Object.assign(known, progress)
    markLocks(study.courseChapters, study.courseInfo)
  }

  function tell(
    own: Watch,
    { logId = '', sectionProgressId = '', subjectId, studyHourLimit, deviceType }: SuperviseSettings,
    { lessonLocation, studyTime, isBeforeDestroy }: SuperviseProgress,
  ): void {
    if (isBeforeDestroy) own.isOver = true
    noteStudy(
      { logId, sectionProgressId, subjectId, lessonLocation, studyTime, studyHourLimit, deviceType },
      isBeforeDestroy,
    )
    void tellStudy(logId, { progress: changeProgress, stop: (message) => isLeft(own) || disableStudyCourse(message) })
  }
  function commitSuperviseVideoProgress(progress: SuperviseProgress): void {
    if (section?.settings) tell(section, section.settings, progress)
  }

  /** Loading and the first play both ask for it. */
  let registering: Promise<void> | undefined

  return {
    check,
    /** The same log, whose every beginning is supervised. */
    around: (log: StudyLog): StudyLog => ({
      ...log,
      restartLog: () => log.restartLog().then(register),
      registerCourse: (opensLog) =>
        (registering ??= log
          .registerCourse(opensLog)
          .then(() => (opensLog ? register() : undefined))
          .finally(() => (registering = undefined))),
    }),
    /** The member, a notice that closes, the phone that wakes up: whoever lets it play. */
    whenPlays(): void {
      // A copy on the phone would play without anybody watching.
      if (isSupervised.value && !root.isConnectNetwork && !section?.settings) {
        player.value?.pause?.()
        return toast(t('mrl.supervise.offline'))
      }
      if (section?.playing !== player.value) return
      if (check.isShown) player.value?.doPause?.()
      else if (check.owed) openSupervisePop(check.owed)
      else if (section?.isOver) void register()
    },
    /** What is still due at the end is asked for before the next section begins. False: the member has gone on by themselves. */
    async hasPassedAll(): Promise<boolean> {
      const own = section
      while (isSupervised.value && section === own && (check.owed || openDue(Infinity)))
        await until(() => check.owed).toBeUndefined()
      return section === own
    },
    /** For the player. */
    watching: computed(() =>
      isSupervised.value
        ? {
            isSupervise: true,
            needDisableProgressBar: check.isLocked,
            needTriggerSupervise: isPending(check.pending),
            onSuperviseTriggerTimer: openDue,
            onCommitSuperviseVideoProgress: commitSuperviseVideoProgress,
          }
        : {},
    ),
    popup: computed(() => ({
      isShowSupervisePop: check.isShown,
      subjectSuperviseConfig: subject.subjectSuperviseConfig as Partial<SuperviseSettings>,
      superviseType: check.kind,
      playerLessonLocation: check.place,
      onSuperviseSubmitSuccess: superviseSubmitSuccess,
      onSwitchSupervisePop: () => void (check.isShown = false),
    })),
  }
}
export type Supervision = ReturnType<typeof useSupervision>
