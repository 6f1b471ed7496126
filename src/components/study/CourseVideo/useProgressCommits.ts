import { reactive } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import type { tipsMap } from '@/common/format/tips'
import { currentPage } from '@/common/navigation/navigation'
import { accessWay } from '@/common/platform/container'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useStudyTipsStore } from '@/common/stores/study/studyTips.store'
import { hasNewRule } from '@/components/study/rules/courseRule'
import { learnedIntervals, parseStretches } from '@/components/study/rules/watched'
import type { PlayerProgress, VideoCalls } from '@/components/players/VideoPlayer/player.types'
import type { FaceCheckGatherHour } from '@/contracts/players'
import type { VideoProgressAnswer, VideoProgressCommit } from '@/contracts/studyProgress'
import { countsAsFinished, limitTip, readRefusal } from './commitAnswers'
import { commitLater, settleCommit } from './lateCommits'
import { makeLearnedTime } from './learnedTime'
import { useStudyDialogs } from './useStudyDialogs'
import { beforeFaceCheck, LONGEST_TEXT } from './watchedStretches'

/** A section that plays a medium, as far as its progress is concerned. */
export interface MediaSection {
  player: () => VideoCalls | null
  /** The watched stretches are told in the course pages' own flow only. */
  tellsStretches: () => boolean
  /** Nobody's progress is kept: approvers, guests, trials, a section that may not be studied. */
  isBarred: () => boolean
  isSupervise: () => boolean
  faceChecks: () => readonly FaceCheckGatherHour[]
  /** Seconds that the section adds to the learned time. */
  extraTime: () => number
  /** A supervised section tries to commit. */
  supervised: (reading: PlayerProgress, studyTime: number, isBeforeDestroy: boolean) => void
  /** The video has ended, and its last commit is answered. */
  ended: () => void
}

/** A commit on its way. By its answer another section may be on screen. */
interface Sent { commit: VideoProgressCommit; sectionId: string; isBeforeDestroy: boolean }

const SETTLE = 100

/** Tells the study service what was learned, and does what it answers. */
export function useProgressCommits(section: MediaSection) {
  const study = useStudyStore()
  const players = usePlayersStore()
  const learned = makeLearnedTime()
  const { logIds } = study
  /** Another member has signed in since: what is left here isn't theirs. */
  const isForeign = () => study.logIds !== logIds
  const state = reactive({
    sectionId: study.currentSection, needCommit: true, touchSeekFlag: false, faceVerifing: false, isStudyFinished: false, isPlayerEnded: false,
    /** The last limit of study time that the service has told. */
    courseTimeOverflow: 0,
    /** Length of the medium, for when the player doesn't know it. */
    localTotalTime: 0,
  })
  /** Its last commit has left. Without an answer nobody knows whether it still counts. */
  let closedLog = ''
  const { tellLimit, tellRefusal } = useStudyDialogs(state, section.player)

  const isOpen = (sectionId: string) => study.currentSection === sectionId
  let watched = players.canvasArray
  /** The next section's array takes the place of this one's before this one has told its last. */
  function watchedArray(): number[] {
    if (isOpen(state.sectionId)) watched = players.canvasArray
    return watched
  }
  const openLog = (sectionId = state.sectionId) => dispatch('startProgress', sectionId).catch((failure: unknown) => console.warn('study log', failure))
  const report = (problem: unknown, value: string | number) => void dispatch('reportError', problem, { name: 'videoProgress', value }).catch((error: unknown) => console.warn('report', error))

  function readPlayer(): PlayerProgress | undefined {
    const reading = section.player()?.progressAPI()
    if (reading) learned.read(reading.studyTime)
    return reading
  }

  function makeCommit(reading: PlayerProgress, flush: boolean): VideoProgressCommit {
    const logId = study.logIds[state.sectionId] ?? ''
    const commit: VideoProgressCommit = {
      encrypt: true,
      logId,
      studyTime: learned.totalOf(logId) + section.extraTime(),
      lessonLocation: reading.currentTime,
      resourceTotalTime: reading.duration || state.localTotalTime,
      organizationId: root.global.currentUser?.organization?.id,
      accessWay: accessWay(),
      isSupervise: section.isSupervise(),
    }
    if (section.tellsStretches() && hasNewRule(usePersistenceStore().courseRule)) {
      const { stretches, place } = beforeFaceCheck(learnedIntervals(watchedArray()), reading.currentTime, section.faceChecks())
      Object.assign(commit, { lessonLocation: place, completedLocation: JSON.stringify(stretches), useNewRule: true })
    }
    if (flush) commit.flush = true
    return commit
  }

  function commitNow(flush: boolean, isBeforeDestroy: boolean, isForced: boolean): void {
    if (section.isBarred() || isForeign()) return
    const isHeld = !isForced && (!root.isConnectNetwork || !state.needCommit || state.touchSeekFlag || state.faceVerifing)
    const reading = isHeld && !isBeforeDestroy ? undefined : readPlayer()
    if (!reading) return
    const commit = makeCommit(reading, flush)
    const { logId, studyTime, completedLocation = '' } = commit
    const sent = { commit, sectionId: state.sectionId, isBeforeDestroy }
    if (completedLocation.length > LONGEST_TEXT) return void refuse('commit40907', sent)
    if (section.isSupervise() && !isHeld) section.supervised(reading, studyTime, isBeforeDestroy)
    if (!studyTime || !logId) return
    learned.told(commit)
    // Their log is over, and nobody else would tell them.
    commitLater(learned.takeUnaccepted(logId))
    if (!isHeld) void send(sent)
  }

  async function send(sent: Sent): Promise<void> {
    let answer: VideoProgressAnswer | null
    if (sent.commit.flush) closedLog = sent.commit.logId
    try {
      answer = await dispatch('commitVideoProgress', sent.commit)
    } catch (failure) {
      return onRefused(failure as HttpFailure, sent)
    }
    learned.accepted(sent.commit)
    settleCommit(sent.commit)
    onAccepted(answer ?? {}, sent)
  }

  /** Unless a newer log was opened meanwhile. */
  function takeLog(logId: unknown, { commit, sectionId }: Sent): void {
    if (logId && logId !== commit.logId && study.logIds[sectionId] === commit.logId) study.SET_STUDY_LOG_ID({ key: sectionId, val: String(logId) })
  }

  function onAccepted(answer: VideoProgressAnswer, sent: Sent): void {
    const { commit, sectionId, isBeforeDestroy } = sent
    if (state.sectionId === sectionId) state.isStudyFinished = countsAsFinished(answer.finishStatus)
    void checkLimit(answer, isBeforeDestroy)
    if (commit.useNewRule && answer.completedLocation) keepStretches(answer.completedLocation, sent)
    if (commit.useNewRule && !isBeforeDestroy) takeLog(answer.studyTempLogId, sent)
    if (!commit.flush || state.sectionId !== sectionId) return
    if (state.isPlayerEnded) section.ended()
    else if (!isBeforeDestroy) {
      void openLog(sectionId)
      // Phones tell the end a moment after the last pause.
      setTimeout(() => state.isPlayerEnded && section.ended(), SETTLE)
    }
  }

  function keepStretches(text: string, { sectionId, isBeforeDestroy }: Sent): void {
    if (isBeforeDestroy || !isOpen(sectionId)) {
      for (const { courseChapterSections } of study.courseChapters) for (const one of courseChapterSections) if (one.id === sectionId) one.completedLocation = text
      // The sound of the same section goes on from here.
      if (isOpen(sectionId) && players.videoSwitchFlag === 'audio') players.SET_PREV_COMPLETEDLOCATION(text)
      return
    }
    bus.emit('drawStudyBar', { completedLocation: parseStretches(text), totalTime: study.activeSectionData.totalTime ?? 0 })
    if (text !== '[]') players.SET_PREV_COMPLETEDLOCATION(text)
    section.player()?.updateCompletedProgress(text)
  }

  function onRefused({ body = {} }: Partial<HttpFailure>, sent: Sent): void {
    const { errorCode, studyTempLogId } = body
    if (errorCode) report(sent.commit, errorCode)
    const refusal = readRefusal(errorCode)
    if (refusal === 'recount') {
      learned.dropped(sent.commit.logId)
      settleCommit(sent.commit)
    }
    takeLog(studyTempLogId, sent)
    if (state.isPlayerEnded && state.sectionId === sent.sectionId) section.ended()
    if (refusal === 'otherDevice') bus.emit('antiBrushingCourse')
    else if (refusal) void refuse(`commit${errorCode}` as 'commit40907', sent)
  }

  async function refuse(text: keyof typeof tipsMap & `commit${number}`, { sectionId, isBeforeDestroy }: Sent): Promise<void> {
    await tellRefusal(text, () => isOpen(sectionId))
    if (!isBeforeDestroy && readRefusal(text.slice('commit'.length)) === 'replay') section.player()?.replayPlay()
  }

  async function checkLimit(answer: VideoProgressAnswer, isBeforeDestroy: boolean): Promise<void> {
    const tips = useStudyTipsStore()
    state.courseTimeOverflow = answer.courseTimeOverflowType || state.courseTimeOverflow
    const tip = limitTip(answer, root.global.currentUser?.id ?? '', tips.tipsMessage)
    if (!tip) return
    tips.SET_TIPS_MESSAGE(tip.marks)
    await tellLimit(tip.text)
    if (state.isPlayerEnded) void openLog()
    else if (!isBeforeDestroy && String(currentPage().name).includes('course-detail-index')) section.player()?.continuePlay()
  }

  /** `isForced`: also while something holds commits back. */
  function commitProgress(flush = false, isBeforeDestroy = false, isForced = false): void {
    try {
      commitNow(flush, isBeforeDestroy, isForced)
    } catch (error) {
      report(error, 'exception')
    }
  }

  /** Opened without a network, and left before it was back: told like what is studied offline. */
  async function keepWithoutLog({ currentTime, duration }: PlayerProgress): Promise<void> {
    const own = study.courseChapters.flatMap(({ courseChapterSections }) => courseChapterSections).find(({ id }) => id === state.sectionId)
    if (!own) return
    const seconds = learned.takeUntold()
    try {
      const [{ addStudy }, { sendWhenOnline }] = await Promise.all([import('@/bridge/offline/study'), import('@/bridge/offline/upload')])
      await addStudy({ id: own.id, courseId: own.courseId, resourceId: own.resourceId, type: 'course' }, { seconds, lessonLocation: currentTime, resourceTotalTime: duration || state.localTotalTime })
      sendWhenOnline()
    } catch (error) {
      report(error, 'exception')
    }
  }

  /** The section goes away. What the service hasn't accepted by then is told again later. */
  function commitLast(): void {
    Object.assign(state, { faceVerifing: false, isStudyFinished: false })
    const reading = readPlayer()
    if (reading && !study.logIds[state.sectionId] && learned.hasUntold() && !isForeign()) return void keepWithoutLog(reading)
    if (!state.isPlayerEnded || learned.hasUntold()) commitProgress(players.videoAndAudioSwitch, true)
    if (!isForeign()) commitLater(learned.takeUnaccepted())
  }

  /** A video may go on after its last commit without the page's help; otherwise the page has opened the next log. */
  function playAgain(): void {
    if (closedLog && closedLog === study.logIds[state.sectionId]) void openLog()
    state.isPlayerEnded = false
  }

  /** A new log counts from 0; what the player has counted before stays with the old one. */
  function resetLearnTime(): void {
    readPlayer()
    section.player()?.resetLearnTime()
    learned.playerRestarts()
  }

  return { state, commitProgress, commitLast, playAgain, resetLearnTime, openLog, watchedArray }
}
