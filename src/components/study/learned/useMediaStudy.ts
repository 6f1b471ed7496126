import { useEventListener } from '@vueuse/core'
import { onBeforeUnmount, onMounted, reactive, watch } from 'vue'
import { bus } from '@/common/bus'
import { dispatch } from '@/common/dispatch'
import type { tipsMap } from '@/common/format/tips'
import { currentPage } from '@/common/navigation/navigation'
import { accessWay } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import type { HttpFailure } from '@/common/request/http.types'
import { root } from '@/common/root'
import { usePersistenceStore } from '@/common/stores/persistence/persistence.store'
import { usePlayersStore } from '@/common/stores/study/players.store'
import { useStudyStore } from '@/common/stores/study/study.store'
import { useStudyTipsStore } from '@/common/stores/study/studyTips.store'
import type { PlayerProgress } from '@/components/players/VideoPlayer/player.types'
import { hasNewRule } from '@/components/study/rules/courseRule'
import { learnedIntervals, parseStretches } from '@/components/study/rules/watched'
import type { VideoProgressAnswer, VideoProgressCommit } from '@/contracts/studyProgress'
import { countsAsFinished, limitTip, readRefusal } from './commitAnswers'
import { commitParting } from './learned.api'
import { makeLearnedTime } from './learnedTime'
import type { MediaSection } from './media.types'
import { showFinished } from './showFinished'
import { tellKept } from './tellKept'
import { useStudyDialogs } from './useStudyDialogs'
import { beforeFaceCheck, LONGEST_TEXT } from './watchedStretches'

/** A commit on its way. By its answer another section may be on screen. */
interface Sent {
  commit: VideoProgressCommit
  sectionId: string
  isBeforeDestroy: boolean
}

const SETTLE = 100

/** The study of a section that plays: counts what was learned, tells the service, and does what it answers. */
export function useMediaStudy(section: MediaSection) {
  const study = useStudyStore()
  const players = usePlayersStore()
  const { kind = 'video' } = section
  const learned = makeLearnedTime(kind)
  const form = players.videoSwitchFlag
  const { logIds } = study
  /** Another member has signed in since: what is left here isn't theirs. */
  const isForeign = () => study.logIds !== logIds
  const state = reactive({
    sectionId: study.currentSection,
    needCommit: true,
    touchSeekFlag: false,
    faceVerifing: false,
    isStudyFinished: false,
    isPlayerEnded: false,
    /** The last limit of study time that the service has told. */
    courseTimeOverflow: 0,
    /** Length of the medium, for when the player doesn't know it. */
    localTotalTime: 0,
  })
  /** That of an earlier visit: it would swallow a smaller total. */
  const formerLog = study.logIds[state.sectionId]
  /** Its last commit has left. Without an answer nobody knows whether it still counts: what follows goes to the next. */
  let closedLog = ''
  function openedLog(): string {
    const logId = study.logIds[state.sectionId] ?? ''
    return logId === formerLog || logId === closedLog ? '' : logId
  }
  const { tellLimit, tellRefusal } = useStudyDialogs(state, section.player)

  const isOpen = (sectionId: string) => study.currentSection === sectionId
  let watched = players.canvasArray
  /** The next section's array takes the place of this one's before this one has told its last. */
  function watchedArray(): number[] {
    if (isOpen(state.sectionId)) watched = players.canvasArray
    return watched
  }
  const openLog = (sectionId = state.sectionId) =>
    dispatch('startProgress', sectionId).catch((failure: unknown) => console.warn('study log', failure))
  const report = (problem: unknown, value: string | number) =>
    void dispatch('reportError', problem, { name: section.tag ?? 'videoProgress', value }).catch((error: unknown) =>
      console.warn('report', error),
    )
  const isNewRule = () => hasNewRule(usePersistenceStore().courseRule)

  function makeCommit(reading: PlayerProgress, flush: boolean): VideoProgressCommit {
    const logId = openedLog()
    const commit: VideoProgressCommit = {
      encrypt: true,
      logId,
      studyTime: learned.totalOf(logId) + section.extraTime(),
      lessonLocation: reading.currentTime,
      resourceTotalTime: reading.duration || state.localTotalTime,
      organizationId: root.global.currentUser?.organization?.id,
      accessWay: accessWay(),
      isSupervise: section.isSupervise?.(),
    }
    if (section.tellsStretches() && isNewRule()) {
      const { stretches, place } = beforeFaceCheck(
        learnedIntervals(watchedArray()),
        reading.currentTime,
        section.faceChecks?.() ?? [],
      )
      Object.assign(commit, { lessonLocation: place, completedLocation: JSON.stringify(stretches), useNewRule: true })
    }
    if (flush) commit.flush = true
    return commit
  }

  function readPlayer(): PlayerProgress | undefined {
    const reading = section.player()?.progressAPI()
    if (reading) learned.read(reading.studyTime)
    return reading
  }
  /** Learned seconds, as the player had counted them when they were written down last. */
  let written: number | undefined
  /** Whatever happens to the phone from here on, this much is told. */
  function writeDown(flush = false): { reading: PlayerProgress; commit: VideoProgressCommit } | undefined {
    const reading = section.isBarred() || isForeign() ? undefined : readPlayer()
    if (!reading) return undefined
    written = reading.studyTime
    const commit = makeCommit(reading, flush)
    const { completedLocation = '', useNewRule: _, ...plain } = commit
    learned.keep(completedLocation.length > LONGEST_TEXT ? plain : commit, state.sectionId)
    return { reading, commit }
  }

  let isParting = false
  function commitNow(flush: boolean, isBeforeDestroy: boolean, isForced: boolean): void {
    const { reading, commit } = writeDown(flush) ?? {}
    const isHeld =
      !isForced && (!root.isConnectNetwork || !state.needCommit || state.touchSeekFlag || state.faceVerifing)
    if (!reading || !commit || isHeld) return
    const { logId, studyTime, completedLocation = '' } = commit
    const sent = { commit, sectionId: state.sectionId, isBeforeDestroy }
    if (completedLocation.length > LONGEST_TEXT) return void refuse('commit40907', sent)
    if (section.isSupervise?.()) section.supervised?.(reading, studyTime, isBeforeDestroy)
    if (!studyTime || !logId) return
    // Opened again from the catalogue it goes on here, however late the answer comes.
    if (kind === 'video' && isOpen(state.sectionId)) study.activeSectionData.lessonLocation = commit.lessonLocation
    if (isParting) commitParting(kind, commit)
    else void send(sent)
  }

  async function send(sent: Sent): Promise<void> {
    let answer: VideoProgressAnswer | null
    if (sent.commit.flush) closedLog = sent.commit.logId
    try {
      answer = await dispatch(kind === 'doc' ? 'commitDocProgress' : 'commitVideoProgress', sent.commit)
    } catch (failure) {
      if (!isForeign()) onRefused(failure as HttpFailure, sent)
      return
    }
    learned.accepted(sent.commit)
    if (!isForeign()) onAccepted(answer ?? {}, sent)
  }

  /** Unless a newer log was opened meanwhile. */
  function takeLog(logId: unknown, { commit, sectionId }: Sent): void {
    if (logId && logId !== commit.logId && study.logIds[sectionId] === commit.logId)
      study.SET_STUDY_LOG_ID({ key: sectionId, val: String(logId) })
  }

  let isEndTold = false
  function tellEnd(): void {
    if (!isEndTold) section.ended()
    isEndTold = true
  }

  function onAccepted(answer: VideoProgressAnswer, sent: Sent): void {
    const { commit, sectionId, isBeforeDestroy } = sent
    if (state.sectionId === sectionId) state.isStudyFinished = countsAsFinished(answer.finishStatus)
    showFinished(answer, sectionId)
    void checkLimit(answer, isBeforeDestroy)
    if (commit.useNewRule && answer.completedLocation) keepStretches(answer.completedLocation, sent)
    if (commit.useNewRule && !isBeforeDestroy) takeLog(answer.studyTempLogId, sent)
    if (!commit.flush || state.sectionId !== sectionId) return
    if (state.isPlayerEnded) tellEnd()
    else if (!isBeforeDestroy) {
      void openLog(sectionId)
      // Phones tell the end a moment after the last pause.
      setTimeout(() => state.isPlayerEnded && tellEnd(), SETTLE)
    }
  }

  function keepStretches(text: string, { sectionId, isBeforeDestroy }: Sent): void {
    if (isBeforeDestroy || !isOpen(sectionId)) {
      for (const { courseChapterSections } of study.courseChapters)
        for (const one of courseChapterSections) if (one.id === sectionId) one.completedLocation = text
      // The sound of the same section goes on from here, or its picture.
      if (isOpen(sectionId) && players.videoSwitchFlag !== form) players.SET_PREV_COMPLETEDLOCATION(text)
      return
    }
    bus.emit('drawStudyBar', {
      completedLocation: parseStretches(text),
      totalTime: study.activeSectionData.totalTime ?? 0,
    })
    if (text !== '[]') players.SET_PREV_COMPLETEDLOCATION(text)
    section.player()?.updateCompletedProgress?.(text)
  }

  function onRefused({ body = {} }: Partial<HttpFailure>, sent: Sent): void {
    const { errorCode, studyTempLogId } = body
    if (errorCode) report(sent.commit, errorCode)
    const refusal = readRefusal(errorCode)
    if (refusal === 'recount') learned.dropped(sent.commit.logId)
    // Its log is over, and the next section may wait for it: told again like that of a section that has closed.
    if (!refusal && sent.commit.flush) learned.release()
    takeLog(studyTempLogId, sent)
    if (state.isPlayerEnded && state.sectionId === sent.sectionId) tellEnd()
    if (refusal === 'otherDevice') bus.emit('antiBrushingCourse')
    else if (refusal) void refuse(`commit${errorCode}` as 'commit40907', sent)
  }

  async function refuse(
    text: keyof typeof tipsMap & `commit${number}`,
    { sectionId, isBeforeDestroy }: Sent,
  ): Promise<void> {
    if (section.isAsking?.()) return
    await tellRefusal(text, () => isOpen(sectionId))
    if (!isBeforeDestroy && readRefusal(text.slice('commit'.length)) === 'replay') section.player()?.replayPlay()
  }

  async function checkLimit(answer: VideoProgressAnswer, isBeforeDestroy: boolean): Promise<void> {
    if (section.isAsking?.()) return
    const tips = useStudyTipsStore()
    state.courseTimeOverflow = answer.courseTimeOverflowType || state.courseTimeOverflow
    const tip = limitTip(answer, root.global.currentUser?.id ?? '', tips.tipsMessage)
    if (!tip) return
    tips.SET_TIPS_MESSAGE(tip.marks)
    await tellLimit(tip.text)
    if (state.isPlayerEnded) void openLog()
    else if (!isBeforeDestroy && String(currentPage().name).includes('course-detail-index'))
      section.player()?.continuePlay()
  }

  /** `isForced`: also while something holds commits back. */
  function commitProgress(flush = false, isBeforeDestroy = false, isForced = false): void {
    try {
      commitNow(flush, isBeforeDestroy, isForced)
    } catch (error) {
      report(error, 'exception')
    }
  }

  /** The last commit of this play has left. */
  let isFlushed = false
  function paused(isAtEnd: boolean): void {
    isFlushed = isAtEnd
    if (isAtEnd && isNewRule()) watchedArray()[section.totalTime()] = 1
    commitProgress(isAtEnd)
  }

  /** The section goes away. What the service hasn't accepted by then is told again later. */
  function leave(): void {
    Object.assign(state, { faceVerifing: false, isStudyFinished: false })
    if (!section.isBarred() && study.course.isRegisterCourse && (!state.isPlayerEnded || learned.isBehind()))
      commitProgress(players.videoAndAudioSwitch, true)
    else writeDown()
    learned.release()
  }
  onMounted(() => {
    if (section.isBarred()) return
    dispatch('startProgress', state.sectionId).then(
      () => tellKept(true),
      (failure: unknown) => console.warn('study log', failure),
    )
    quietly('offline study', dispatch('uploadOfflineInfo'))
  })
  onBeforeUnmount(leave)
  // A page that is closed or loaded anew takes nothing down first.
  useEventListener(window, 'pagehide', () => {
    isParting = true
    leave()
    isParting = false
  })
  /** Without a log nothing is told. */
  const askForLog = () => void (section.isBarred() || openedLog() || openLog())
  watch(
    () => root.isConnectNetwork,
    (isBack) => isBack && askForLog(),
  )
  // What had to wait for the network, or for a log, is told as soon as both are there.
  watch(
    () => root.isConnectNetwork && Boolean(openedLog()),
    (isReady) => isReady && learned.isBehind() && commitProgress(),
  )

  return {
    state,
    commitProgress,
    watchedArray,
    /** The medium is ready. */
    loaded(): void {
      state.isPlayerEnded = false
      state.sectionId = study.currentSection
    },
    /** It may go on after its last commit without the page's help; otherwise the page has opened the next log. */
    played(): void {
      isFlushed = isEndTold = false
      if (closedLog && closedLog === study.logIds[state.sectionId]) void openLog()
      state.isPlayerEnded = false
      state.localTotalTime ||= section.player()?.progressAPI()?.duration ?? 0
    },
    /** With each time update: this second was played. No more than one is lost when the phone ends the app. */
    moved(second: number): void {
      if (isNewRule()) watchedArray()[second] = 1
      if (section.player()?.progressAPI()?.studyTime !== written) writeDown()
    },
    /** So much more was learned that it should be told. */
    minute(): void {
      askForLog()
      commitProgress()
    },
    /** `isAtEnd`: within its last seconds. */
    paused,
    ended(): void {
      state.isPlayerEnded = true
      // Not every player pauses before it ends, and only an answered commit leads on to the next section.
      if (!isFlushed) paused(true)
      // Without a network the way on isn't kept waiting.
      if (!root.isConnectNetwork) tellEnd()
    },
    /** A new log counts from 0; what the player has counted before stays with the old one. */
    resetLearnTime(): void {
      readPlayer()
      section.player()?.resetLearnTime()
      learned.playerRestarts()
    },
  }
}
