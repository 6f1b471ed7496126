import { nextTick, onMounted, onScopeDispose, reactive, ref, watch } from 'vue'
import { memberId } from '@/common/identity/memberId'
import { useAnswer } from '@/common/answer/useAnswer'
import { now } from '@/common/clock'
import { alertBox, confirmBox, toastUntil } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { useLeaveQuestion } from '@/common/navigation/leaveQuestion'
import { openPage } from '@/common/navigation/navigation'
import { useBesideParams } from '@/common/navigation/pageParams'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf, statusOf } from '@/common/request/failure'
import type { Recording } from '../footer/useRecording'
import { analysisOf, leaveToTask } from '../kit/leaveTo'
import { getMp3Path, getQuestion, submitQuestion, submitTask } from '../sparring.api'
import { GENERATION_STATUS, type SparringDialogueEntry } from '../sparring.types'
import { clearAnalyze, getAllAnalyze, stopPlayInstance } from '../sparringDialogueState'
import { findFurther, mayGoOn } from './further'
import { forgetRun, keepRun, type KeptRun } from './keptRun'
import { openRun, type OpenedRun } from './openRun'
import { uploadRecording, wavOf } from './recordings'
import { useTimeLimit } from './useTimeLimit'

const PUSHED_OUT = 861011

interface Hands {
  /** Says the line that follows an answer. */
  link: (entryId: string) => Promise<void> | undefined
  scrollToBottom: () => void
  closeRecording: () => void
  /** Whether there was an answer that only waited to be put right. */
  handInHeard: () => boolean
}

/** What only the task's own button hands over: who has tapped it. */
export interface BegunPractice {
  begunBy: string
}

/** One attempt, from the first question to its end; an attempt that was broken off goes on where it stood. */
export function usePracticeRun(taskId: string, hands: Hands) {
  // A link must not use up an attempt, nor the next member's way back through the pages of the last one.
  const isBegun = useBesideParams<BegunPractice>().value.begunBy === memberId()
  const { face, data: opened, load } = useAnswer(() => openRun(taskId), { immediate: isBegun })
  onMounted(() => isBegun || void leaveToTask(taskId))
  const isLeft = useLeft()
  const state = reactive({
    dialogueList: [] as SparringDialogueEntry[],
    questionIndex: 0,
    /** From the hand-in of an answer until the next question is there. */
    submitting: true,
    recording: false,
    /** What did not come and can be asked for again. */
    failed: undefined as 'question' | 'end' | undefined,
    showResultVisible: false,
    isClosed: false,
  })
  /** The service, or the clock, has ended the attempt. */
  const isEnded = ref(false)
  const isOver = () => isEnded.value || isLeft()
  let kept: KeptRun
  let submitData: Recording & { useTime: number }
  let isSending = false
  let hideToast = () => {}
  const sounds: string[] = []

  const limit = useTimeLimit(() => hands.handInHeard() || void end('mrl.527642284368465920'))
  const current = () => state.dialogueList[state.questionIndex]
  const keep = (change: Partial<KeptRun>) => keepRun(taskId, (kept = { ...kept, ...change }))

  /** Loaded anew from here on, the page leads back to its task: only a tap there begins another attempt. */
  const forgetTap = () => history.replaceState({ ...history.state, params: {} }, '')
  async function end(message: string): Promise<void> {
    isEnded.value = true
    forgetTap()
    hands.closeRecording()
    stopPlayInstance()
    forgetRun(taskId)
    await alertBox({ message: t(message), confirmButtonText: t('mrl.105044') })
    if (!isLeft()) await leaveToTask(taskId)
  }

  async function getQuestionData(): Promise<void> {
    state.failed = undefined
    state.submitting = true
    const { questionIndex } = state
    const { needAnswer, limitTime } = opened.value!.detail
    try {
      const question = await getQuestion({ taskId, index: kept.questionIndexList[questionIndex]!, needAnswer })
      const preview = question.fileId ? await getMp3Path(question.fileId) : {}
      if (isOver() || current()) return
      const { id, content, fileId, answer } = question
      const duration = Math.floor((preview.duration ?? 0) / 1000)
      const { previewUrl: filePath } = preview
      state.dialogueList.push({
        id,
        question: { type: 'robit', questionId: id, content, fileId, answer, duration, filePath },
      })
    } catch (failure) {
      if (isOver()) return
      if (codeOf(failure) === PUSHED_OUT) return end('mrl.527641854808821760')
      console.warn('question', failure)
      state.failed = 'question'
      return
    } finally {
      hideToast()
    }
    // Whoever comes back to a question that may take any time begins with it anew.
    const isAskedAgain = limitTime && kept.questionIndex === questionIndex && kept.answerTime > 0
    const { unsent } = kept
    keep({ questionIndex, answerTime: isAskedAgain ? kept.answerTime : now() })
    hands.scrollToBottom()
    if (unsent && unsent.questionId === current()?.id) return submitAnswer(unsent)
    state.submitting = false
    if (limitTime) limit.startLimitTime(limitTime, kept.answerTime)
  }

  async function submitAnswer(recording: Recording): Promise<void> {
    const entry = current()
    if (!entry || isOver()) return
    limit.clearRemainTime()
    submitData = { ...recording, useTime: recording.useTime ?? Math.floor((now() - kept.answerTime) / 1000) }
    keep({ unsent: { ...submitData, questionId: entry.id } })
    await trySubmit()
  }

  /** Sends what was handed in last, as often as it takes. */
  async function trySubmit(): Promise<void> {
    const entry = current()
    if (!entry || isSending || isOver()) return
    isSending = true
    state.submitting = true
    const { pcmBuffer, fileId, resultText, recordTime, useTime } = submitData
    entry.answer = {
      type: 'user',
      content: resultText,
      fileId: pcmBuffer.length ? fileId : undefined,
      filePath: pcmBuffer.length ? soundOf(pcmBuffer) : undefined,
      duration: recordTime,
      submitError: false,
      analyzeLoading: GENERATION_STATUS.GENNING,
      answerId: '',
      visibleAnalysis: Boolean(opened.value!.detail.needAnswer),
    }
    hands.scrollToBottom()
    let answerId: string
    try {
      const { recordId } = kept
      answerId = String(
        await submitQuestion({
          recordId,
          taskId,
          questionId: entry.id,
          answer: resultText,
          duration: recordTime,
          useTime,
        }),
      )
    } catch (failure) {
      isSending = false
      if (!isOver()) await notSent(entry, failure)
      return
    }
    isSending = false
    void uploadRecording(answerId, pcmBuffer)
    // Whoever has left may have taken the attempt up again: what is kept is that page's now.
    if (isOver()) return
    keep({ unsent: undefined })
    await goOnAfter(entry, answerId)
  }
  function soundOf(pcm: Uint8Array): string {
    const address = URL.createObjectURL(wavOf(pcm))
    sounds.push(address)
    return address
  }
  async function notSent(entry: SparringDialogueEntry, failure: unknown): Promise<void> {
    if (codeOf(failure) === PUSHED_OUT) return end('mrl.527641854808821760')
    console.warn('answer', failure)
    entry.answer!.submitError = true
    // Once the member has signed in again, it goes out by itself.
    if (statusOf(failure) === 401) return
    if (await confirmBox({ message: t('mrl.527641982949003264') })) await trySubmit()
  }
  async function goOnAfter(entry: SparringDialogueEntry, answerId: string): Promise<void> {
    entry.answer!.answerId = answerId
    await nextTick()
    getAllAnalyze()
    hands.scrollToBottom()
    if (opened.value!.detail.enableLink) {
      await hands.link(entry.id)
      hands.scrollToBottom()
    }
    if (isOver()) return
    state.questionIndex++
    await getNextQuestion()
  }

  async function getNextQuestion(): Promise<void> {
    if (state.questionIndex < kept.questionIndexList.length) return getQuestionData()
    if (mayGoOn(opened.value!.detail)) {
      hideToast = toastUntil(t('mrl.527642133444825088'))
      const further = await findFurther(kept.recordId, kept.questionIndexList, isOver)
      if (isOver()) return hideToast()
      if (further.length) {
        keep({ questionIndexList: [...kept.questionIndexList, ...further] })
        return getQuestionData()
      }
    }
    await taskEnd()
  }

  /** Only a closed attempt is judged. */
  async function taskEnd(): Promise<void> {
    limit.clearRemainTime()
    hideToast()
    state.failed = undefined
    state.showResultVisible = true
    forgetTap()
    try {
      await submitTask(kept.recordId)
      forgetRun(taskId)
      state.isClosed = true
    } catch (failure) {
      console.warn('end of the practice', failure)
      state.failed = 'end'
    }
  }
  const retry = () => (state.failed === 'end' ? taskEnd() : getQuestionData())
  /** In place of the attempt: Back from it must not begin another one. */
  const toResult = () => openPage(analysisOf(kept.recordId, taskId), { replace: true })

  function begin({ run, past }: OpenedRun): void {
    kept = run
    state.dialogueList = past
    state.questionIndex = past.length
    void getNextQuestion()
  }
  watch(opened, (now, before) => now && !before && begin(now))

  useLeaveQuestion(
    () =>
      isEnded.value ||
      state.showResultVisible ||
      !opened.value ||
      confirmBox({
        message: t(opened.value.detail.limitTime ? 'mrl.practice.leaveTimed' : 'mrl.practice.leave'),
        confirmButtonText: t('mrl.practice.leaveNow'),
        cancelButtonText: t('mrl.practice.stay'),
      }),
  )
  onScopeDispose(() => {
    hideToast()
    stopPlayInstance()
    clearAnalyze()
    sounds.forEach((address) => URL.revokeObjectURL(address))
  })

  return {
    face,
    load,
    opened,
    state,
    current,
    remainTime: limit.remainTime,
    hold: limit.hold,
    setRecording(isRecording: boolean): void {
      state.recording = isRecording
      // The microphone would hear the question.
      if (isRecording) stopPlayInstance()
    },
    submitAnswer,
    trySubmit,
    retry,
    toResult,
  }
}
export type PracticeRun = ReturnType<typeof usePracticeRun>
