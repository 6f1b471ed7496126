import { onScopeDispose, ref, type Ref } from 'vue'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { codeOf, isRefused } from '@/common/request/failure'
import { saveNativeCache } from '@/common/session/phone'
import { asked, openText } from '@/components/questions/openText'
import { type HandIn, REASON, type Reason } from '../shared/exam.api'
import type { ExamQuestion, ExamWithPaper } from '../shared/exam.types'
import { type Counts, isAnswered } from '../shared/paper/counts'
import { answerable } from '../shared/paper/readPaper'
import { goesOn, keepHandIn, sendHandIn, stopWatching, type Taken, whenTaken } from '../shared/handIns'

interface Paper {
  exam: Ref<ExamWithPaper | undefined>
  questions: Ref<ExamQuestion[]>
  counts: Ref<Counts>
  answers: () => HandIn['answers']
  empty: (questionIds: readonly string[]) => void
  /** Pictures on their way to the server. */
  uploads: Ref<number>
}
const PICTURES = 15_000
/** No attempt any more. */
const GONE = 30149

const TIME_IS_OVER = 'mrl.1074244'
const MESSAGES: Partial<Record<Reason, string>> = {
  [REASON.ordered]: 'mrl.103863',
  [REASON.leftTooOften]: 'mrl.1074245',
  [REASON.wrongFace]: 'mrl.339675184850145280',
}

/** "late": the answers are final and the server hasn't got them yet. */
export type HandInState = 'open' | 'sending' | 'late' | 'done'

/** Takes the paper: asked for by the member, or because the rules say so. An answer given in time is never lost. */
export function useHandIn(
  { exam, questions, counts, answers, empty, uploads }: Paper,
  { end, stepBack, reload }: { end: () => void; stepBack: () => unknown; reload: () => Promise<void> },
) {
  const state = ref<HandInState>('open')
  /** Who has left the page is told on the next one, and stays there. */
  let isLeft = false
  let lacksPicture = false
  /** A question that is open when the paper is taken has no use any more. */
  let question: { close: () => void; isClosed: Promise<unknown> } | undefined
  async function closeQuestion(): Promise<void> {
    question?.close()
    await question?.isClosed
  }

  function build(reason: Reason): HandIn {
    // First: another tab may have answered as well.
    const own = answers()
    return {
      examRecordId: exam.value!.examRecord.id,
      examId: exam.value!.id,
      submitType: reason === REASON.timeIsOver ? 'Auto' : 'Hand',
      submitDetailType: reason,
      noAnswerCount: counts.value.unAnswerNum,
      answeredCount: counts.value.answerNum,
      answers: own,
    }
  }

  function messageOf(reason: Reason): string {
    const { sourceType, forceSubmitTimeLimit, examRecord } = exam.value!
    if (reason === REASON.timeIsOver && forceSubmitTimeLimit && forceSubmitTimeLimit <= (examRecord.endTime ?? 0))
      return t('mrl.461412008244416512')
    if (reason !== REASON.byMember) return t(MESSAGES[reason] ?? TIME_IS_OVER)
    // Nobody reads what was left empty.
    const waits = answerable(questions.value).some(({ type, answerRecord }) => type === 5 && isAnswered(answerRecord))
    return [t('mrl.103874'), ...(waits && sourceType !== 11 ? [t('mrl.103875')] : [])].join(t('mrl.comma'))
  }

  async function finish(reason: Reason, isOutdated = false): Promise<void> {
    const { id, examRecord } = exam.value!
    const message = [
      messageOf(reason),
      ...(lacksPicture ? [t('mrl.exam.pictureLost')] : []),
      ...(isOutdated ? [t('mrl.exam.firstCounts')] : []),
    ].join('\n')
    state.value = 'done'
    end()
    if (isLeft) return toast(message)
    await alertBox({ title: t('mrl.105046'), message })
    // A picture may still cover the paper.
    if (!isLeft) await leavePage({ name: 'exam-record', params: { id }, query: { examRecordId: examRecord.id } })
  }

  /** The server has refused the paper, or can't be reached while the member still has time. */
  function refuse(failure: unknown): void {
    showFailure(failure)
    if (codeOf(failure) !== GONE) return void (state.value = 'open')
    state.value = 'done'
    end()
    if (!isLeft) void stepBack()
  }

  /** Questions that have changed are answered anew. Whoever has left hears of it with the next hand-in, and has lost nothing until then. */
  async function askAgain(itemIds: readonly string[]): Promise<void> {
    if (isLeft) return
    const changed = questions.value.filter(({ id, subs }) =>
      [id, ...subs.map((sub) => sub.id)].some((one) => itemIds.includes(one)),
    )
    empty(itemIds)
    saveNativeCache()
    await openAnew()
    if (isLeft || state.value !== 'open') return
    // The time runs: nothing waits until this is read.
    void alertBox({
      title: t('mrl.103848'),
      message: t('mrl.exam.changed', [changed.map(({ keyIndex }) => keyIndex).join()]),
    })
  }

  const settle = (reason: Reason, { status, itemIds = [], isOutdated }: Taken): Promise<void> =>
    status === 3 && reason !== REASON.ordered ? askAgain(itemIds) : finish(reason, isOutdated)

  /** Pictures that were added in time belong to the paper; one that takes too long is named instead. */
  async function waitForPictures(): Promise<void> {
    const latest = Date.now() + PICTURES
    while (uploads.value && Date.now() < latest) await new Promise((resolve) => setTimeout(resolve, 200))
    lacksPicture = uploads.value > 0
  }

  /** Sends without asking. What is final is written down first. */
  async function take(reason: Reason): Promise<void> {
    const isFinal = reason !== REASON.byMember
    // The member's own hand-in may be on its way, and may still fail.
    while (isFinal && state.value === 'sending') await new Promise((resolve) => setTimeout(resolve, 200))
    if (state.value !== 'open' || isLeft) return
    void closeQuestion()
    state.value = 'sending'
    if (uploads.value) await masked(waitForPictures)
    const handIn = build(reason)
    if (isFinal) keepHandIn(handIn)
    // The company may have given more time while this phone had no network.
    if (reason === REASON.timeIsOver && (await masked(() => goesOn(handIn)).catch(() => false))) return openAnew()
    try {
      await settle(reason, await masked(() => sendHandIn(handIn)))
    } catch (failure) {
      if (isFinal && !isRefused(failure)) await waitForServer(reason)
      else refuse(failure)
    }
  }

  /** The server can't be reached: the member sees that nothing is lost, and hears when it is there. */
  async function waitForServer(reason: Reason): Promise<void> {
    state.value = 'late'
    const taken = whenTaken(exam.value!.examRecord.id)
    if (isLeft) leave()
    await taken.then((outcome) => (outcome ? settle(reason, outcome) : openAnew()), refuse)
  }
  /** Questions have changed, or there is more time than this phone knew. Until the paper stands anew nothing is answered or taken. */
  async function openAnew(): Promise<void> {
    if (isLeft) return
    state.value = 'sending'
    await masked(reload)
    if (state.value === 'sending') state.value = 'open'
  }
  function leave(): void {
    isLeft = true
    if (exam.value) stopWatching(exam.value.examRecord.id)
  }
  onScopeDispose(leave)

  async function submitExam(): Promise<void> {
    // The question may take a moment to show, and a second tap comes sooner.
    if (state.value !== 'open' || question) return
    const { unAnswerNum, checkNum } = counts.value
    const message =
      unAnswerNum || checkNum
        ? openText(
            [
              [unAnswerNum, 'mrl.103868'],
              [checkNum, 'mrl.103870'],
            ],
            asked('mrl.103871'),
          )
        : t('mrl.103912')
    let close = () => undefined as void
    const until = new Promise<void>((resolve) => (close = resolve))
    const isClosed = confirmBox({ message, confirmButtonText: t('mrl.103791'), until }).finally(
      () => (question = undefined),
    )
    question = { close, isClosed }
    if (await isClosed) await take(REASON.byMember)
  }
  return { state, submitExam, take, closeQuestion }
}
