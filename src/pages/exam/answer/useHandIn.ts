import { promiseTimeout, until } from '@vueuse/core'
import { ref, type Ref } from 'vue'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf, isRefused } from '@/common/request/failure'
import { saveNativeCache } from '@/common/session/phone'
import { useSubmit } from '@/components/frame/Popup/useSubmit'
import { asked, openText } from '@/components/questions/openText'
import { REASON, type Reason } from '../shared/exam.api'
import type { ExamQuestion, ExamWithPaper } from '../shared/exam.types'
import { type Counts, isAnswered } from '../shared/paper/counts'
import { answerable } from '../shared/paper/readPaper'
import { AGAIN, settle } from '../shared/handIns'
import { type AnswerBook, findNotes } from '../shared/paper/answerCache'
import type { Countdown } from './countdown'

interface Paper {
  exam: Ref<ExamWithPaper | undefined>
  questions: Ref<ExamQuestion[]>
  counts: Ref<Counts>
  book: () => AnswerBook
  /** Pictures on their way to the server. */
  uploads: Ref<number>
}
interface Page {
  end: () => void
  stepBack: () => unknown
  reload: () => Promise<void>
  /** Sets the clock. */
  setEnd: Countdown['start']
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
export function useHandIn({ exam, questions, counts, book, uploads }: Paper, { end, stepBack, reload, setEnd }: Page) {
  const state = ref<HandInState>('open')
  /** Who has left the page is told on the next one, and stays there. */
  const isLeft = useLeft()
  /** What is asked about an open paper has no use once it is taken. */
  const untilTaken = () => until(state).not.toBe('open')

  function messageOf(reason: Reason): string {
    const { sourceType, forceSubmitTimeLimit, examRecord } = exam.value!
    if (reason === REASON.timeIsOver && forceSubmitTimeLimit && forceSubmitTimeLimit <= (examRecord.endTime ?? 0))
      return t('mrl.461412008244416512')
    if (reason !== REASON.byMember) return t(MESSAGES[reason] ?? TIME_IS_OVER)
    // Nobody reads what was left empty.
    const waits = answerable(questions.value).some(({ type, answerRecord }) => type === 5 && isAnswered(answerRecord))
    return [t('mrl.103874'), ...(waits && sourceType !== 11 ? [t('mrl.103875')] : [])].join(t('mrl.comma'))
  }

  async function finish(reason: Reason): Promise<void> {
    const { id, examRecord } = exam.value!
    const message = messageOf(reason)
    state.value = 'done'
    end()
    if (isLeft()) return toast(message)
    await alertBox({ title: t('mrl.105046'), message })
    // A picture may still cover the paper.
    if (!isLeft()) await leavePage({ name: 'exam-record', params: { id }, query: { examRecordId: examRecord.id } })
  }

  /** The server has refused the paper, or can't be reached while the member still has time. */
  function refuse(failure: unknown): void {
    showFailure(failure)
    if (codeOf(failure) !== GONE) return void (state.value = 'open')
    state.value = 'done'
    end()
    if (!isLeft()) void stepBack()
  }

  /** Questions that have changed are answered anew. Until the paper stands again nothing is answered or taken. */
  async function askAgain(itemIds: readonly string[]): Promise<void> {
    const changed = questions.value.filter(({ id, subs }) =>
      [id, ...subs.map((sub) => sub.id)].some((one) => itemIds.includes(one)),
    )
    book().empty(itemIds)
    saveNativeCache()
    state.value = 'sending'
    await masked(reload)
    if (isLeft() || state.value !== 'sending') return
    state.value = 'open'
    // The time runs: nothing waits until this is read.
    void alertBox({
      title: t('mrl.103848'),
      message: t('mrl.exam.changed', [changed.map(({ keyIndex }) => keyIndex).join()]),
    })
  }

  /** Sends without asking. What is final is written down first, and sent until the server has it. */
  async function take(reason: Reason): Promise<void> {
    if (state.value !== 'open' || isLeft()) return
    state.value = 'sending'
    // Pictures that were added in time belong to the paper.
    if (uploads.value) await masked(() => until(uploads).toBe(0, { timeout: PICTURES }))
    const isFinal = reason !== REASON.byMember
    book().save(isFinal ? reason : undefined)
    const send = () => settle(exam.value!.examRecord.id, reason)
    for (;;) {
      try {
        const taken = await (state.value === 'late' ? send() : masked(send))
        if (taken?.status === 1) return finish(reason)
        if (isLeft()) return
        if (taken) return askAgain(taken.itemIds ?? [])
        // There is more time than this phone knew. By another clock than the notes' it could be over at once, again and again.
        state.value = 'open'
        const { endTime = 0, offset = 0 } = findNotes(exam.value!.examRecord.id) ?? {}
        return setEnd(endTime, Date.now() + offset)
      } catch (failure) {
        if (!isFinal || isRefused(failure)) return refuse(failure)
        state.value = 'late'
        await promiseTimeout(AGAIN)
        // From here on the paper is sent like any other that was left.
        if (isLeft()) return
      }
    }
  }

  const { submit: submitExam } = useSubmit(async () => {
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
    if (await confirmBox({ message, confirmButtonText: t('mrl.103791'), until: untilTaken() }))
      await take(REASON.byMember)
  })
  return { state, submitExam, take, untilTaken }
}
