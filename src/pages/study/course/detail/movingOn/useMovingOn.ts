import { onScopeDispose, reactive, watch } from 'vue'
import { dispatch } from '@/common/dispatch'
import { t } from '@/common/i18n/i18n'
import { currentPage } from '@/common/navigation/navigation'
import { quietly } from '@/common/quietly'
import { root } from '@/common/root'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import type { PlayEndTexts } from '@/contracts/players'
import type { CourseBus } from '@/components/players/VideoPlayer/player.types'
import type { CoursePage } from '../coursePage'
import type { StudyGuards } from '../guards/useStudyGuards'
import type { StudyLog } from '../guards/useStudyLog'
import { heldBackBy } from '../sections/order'
import type { Sections } from '../sections/useSections'
import { isMedia, isOwnMedia } from '@/components/study/rules/courseRule'
import { isFinished } from '@/components/study/rules/sections'
import { wantsAgain } from './wantsAgain'
import { autoCutOf, endDialog, hasEndedAll, isHeldHere, playPositonCaculate, type PositionInfo } from './nextPlace'

const SUBJECT = 6
const OF_SUBJECT = 10

interface Parts {
  courseBus: CourseBus
  beginLearning: Sections['beginLearning']
  guards: StudyGuards
  log: StudyLog
  /** The member is rating the course: the dialog waits until that is done. */
  isRating: () => boolean
}

/** What follows when a section has ended. */
export function useMovingOn(
  { state, courseId, subjectId, params, player, isPlain, isPreview, asksAgain, frompage }: CoursePage,
  { courseBus, beginLearning, guards, log, isRating }: Parts,
) {
  const study = useStudyStore()
  const end = reactive({
    showPlayEndModal: false,
    playEndTipsText: '',
    confirmButtonText: '',
    playAgainBusinessState: false,
  })
  let positionInfo: PositionInfo | undefined
  let autoCutTimer: ReturnType<typeof setInterval> | undefined
  const stopCountDown = () => clearInterval(autoCutTimer)
  onScopeDispose(stopCountDown)

  function close(): void {
    stopCountDown()
    end.showPlayEndModal = false
  }
  // The member has chosen another section from the list.
  watch(() => state.selectedSection?.id, close)
  // Nothing else starts while they rate the course.
  watch(isRating, (isIt) => {
    if (!isIt || !end.showPlayEndModal) return
    close()
    end.playAgainBusinessState = true
  })

  function onCountDownOver(seconds: number, label: string): void {
    let left = seconds
    const show = () => (end.confirmButtonText = `${left}s ${label}`)
    show()
    autoCutTimer = setInterval(() => {
      left--
      if (left > 0) show()
      else void toPlayNext()
    }, 1000)
  }

  function playAgainBusiness(position: PositionInfo | undefined): void {
    stopCountDown()
    positionInfo = position
    const autoCut = autoCutOf(study.course.playerConfig)
    const { text, confirm, countdown, isOpenTimer } = endDialog(position, autoCut)
    Object.assign(end, { showPlayEndModal: true, playEndTipsText: t(text), confirmButtonText: t(confirm) })
    if (position?.nextsection && !isOwnMedia(position.nextsection.sectionType)) guards.stopWatching()
    const texts: PlayEndTexts = {
      playerEndText: t(text),
      playAgainText: t('mrl.202441'),
      playNextOrCloseText: t(confirm),
      isOpenTimer,
      time: autoCut.time,
    }
    courseBus.emit('toChildrenEvent', { type: 'transferTextToApp', value: JSON.stringify(texts) })
    if (countdown) onCountDownOver(countdown, t(confirm))
  }

  /** What the order of the course still keeps closed isn't promised; a section that holds its chapter back says so itself. */
  function isOutOfTurn(position: PositionInfo): boolean {
    const { nextchapter, nextsection } = position
    if (!nextchapter || !nextsection || isHeldHere(position)) return false
    return Boolean(heldBackBy(nextchapter, nextsection))
  }

  /** Pages without the dialog: the next one starts at once, or the phone asks. */
  async function goOn(position: PositionInfo | undefined): Promise<void> {
    positionInfo = position
    await (asksAgain && (await wantsAgain(position)) ? toPlayAgain() : toPlayNext())
  }

  /** Nothing while the service hasn't said what follows the course. */
  let nextCourse: string | undefined = ''
  function doPlayAgainBusiness(): void {
    end.playAgainBusinessState = isRating()
    if (end.playAgainBusinessState) return
    player.value?.pause?.()
    const position = playPositonCaculate(
      study.courseChapters,
      study.activeChapter,
      state.selectedSection?.id,
      nextCourse ?? '',
      frompage && (({ sectionType }) => isMedia(sectionType)),
    )
    // The rest of the course goes on without that answer.
    if (nextCourse === undefined && position?.isLastCourseware) return
    if (isPlain) quietly('next section', goOn(position))
    else playAgainBusiness(position && isOutOfTurn(position) ? undefined : position)
  }

  async function findNextCourse(): Promise<void> {
    const { knowledgePaymentEnable } = params.value
    const asked = { resourceId: courseId, courseId: subjectId }
    nextCourse = undefined
    const { success } = await dispatch('courseHasFinished', { ...asked, sectionType: '10' })
    const next = (await dispatch('checkCourseJump', { ...asked, knowledgePaymentEnable }))?.resourceId ?? ''
    const finishedId = success ? courseId : undefined
    nextCourse = next && (await dispatch('isHeldInSubject', { subjectId, courseId: next, finishedId })) ? '' : next
  }

  async function moveOn(): Promise<void> {
    const section = state.selectedSection?.id
    const from = currentPage()
    await Promise.all([
      // The catalogue shows what has just been finished, and the order rules know it.
      isPreview
        ? undefined
        : dispatch('updateCourseProgress').catch((failure: unknown) => console.warn('progress', failure)),
      subjectId ? findNextCourse().catch((failure: unknown) => console.warn('next course', failure)) : undefined,
    ])
    // Whoever has gone elsewhere meanwhile stays there, unless the video goes along in its small window; whoever plays it again isn't interrupted.
    const isHere = currentPage() === from || usePlayersStore().isVideoPip
    if (isHere && state.selectedSection?.id === section && player.value?.getPlayerStatus?.() !== 'playing')
      doPlayAgainBusiness()
  }
  const playerEnded = () => quietly('end of the section', moveOn())
  // On a bad line the service learns of its last seconds only now: the way on is open, also to the next course.
  watch(
    () => Boolean(state.selectedSection && isFinished(state.selectedSection)),
    (isDone) => isDone && end.showPlayEndModal && playerEnded(),
  )

  const linkCourse = (id: string) =>
    dispatch('validateCourseInfo', {
      courseId: id,
      type: SUBJECT,
      entrance: OF_SUBJECT,
      sourceId: subjectId,
      isCoursePreview: String(params.value.isCoursePreview) === 'true',
      knowledgePaymentEnable: params.value.knowledgePaymentEnable,
      notAddHistoryRecord: true,
      isSupervise: String(params.value.isSupervise) === 'true',
    })

  async function toPlayNext(): Promise<void> {
    close()
    const position = positionInfo
    if (!position || hasEndedAll(position) || (!isPreview && isHeldHere(position))) return
    if (position.hasNextCourse) await linkCourse(position.hasNextCourse)
    else if (position.nextchapter && position.nextsection)
      await beginLearning('next', position.nextchapter, position.nextsection)
  }

  /** From the start, in a log of its own. */
  async function toPlayAgain(): Promise<void> {
    close()
    const opening = log.restartLog()
    // Without a network the log comes later.
    if (root.isConnectNetwork) await opening
    player.value?.toSeek?.(0)
    player.value?.doPlay?.()
  }

  return {
    end,
    close,
    toPlayNext,
    toPlayAgain,
    playerEnded,
    /** The rating is given or put off. */
    resume: () => {
      if (end.playAgainBusinessState) doPlayAgainBusiness()
    },
  }
}
export type MovingOn = ReturnType<typeof useMovingOn>
