import { ref, type Ref } from 'vue'
import { alertBox, confirmBox, showFailure, toast } from '@/common/feedback/feedback'
import { masked } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { goBack, openPage } from '@/common/navigation/navigation'
import { codeOf } from '@/common/request/failure'
import type { HandIn } from '../shared/exam.api'
import type { ExamQuestion, ExamWithPaper } from '../shared/exam.types'
import { type Counts, isAnswered } from '../shared/paper/counts'
import { answerable, joinAnswer } from '../shared/paper/readPaper'
import { isOutage, isWaiting, keepHandIn, sendHandIn, sendWaitingHandIns } from '../shared/handIns'

/** Why a paper is taken: 1 the time ran out, 2 by the member, 4 ordered by the company, 5 the app was left too often. */
export type Reason = 1 | 2 | 4 | 5

interface Paper {
  exam: Ref<ExamWithPaper | undefined>
  questions: Ref<ExamQuestion[]>
  counts: Ref<Counts>
}
/** No attempt any more. */
const GONE = 30149

const MESSAGES: Record<Exclude<Reason, 2>, string> = { 1: 'mrl.1074244', 4: 'mrl.103863', 5: 'mrl.1074245' }

/** Takes the paper: asked for by the member, or because the rules say so. An answer given in time is never lost. */
export function useHandIn({ exam, questions, counts }: Paper, { end, reload }: { end: () => void; reload: () => void }) {
  /** "late": the time is over and the server hasn't got the paper yet. */
  const state = ref<'open' | 'sending' | 'late' | 'done'>('open')

  const build = (reason: Reason): HandIn => ({
    examRecordId: exam.value!.examRecord.id, examId: exam.value!.id, submitType: reason === 1 ? 'Auto' : 'Hand', submitDetailType: reason, noAnswerCount: counts.value.unAnswerNum, answeredCount: counts.value.answerNum,
    answers: answerable(questions.value).filter(({ answerRecord }) => isAnswered(answerRecord) || answerRecord.isCheck)
      .map(({ id, answerRecord: { answer, answerImageList, isCheck } }) => ({ questionId: id, answer: joinAnswer(answer), answerImageList, isCheck })),
  })

  function messageOf(reason: Reason): string {
    const { sourceType, forceSubmitTimeLimit, examRecord } = exam.value!
    if (reason === 1 && forceSubmitTimeLimit && forceSubmitTimeLimit <= (examRecord.endTime ?? 0)) return t('mrl.461412008244416512')
    if (reason !== 2) return t(MESSAGES[reason])
    const isMarked = sourceType !== 11 && answerable(questions.value).some(({ type }) => type === 5)
    return [t('mrl.103874'), ...(isMarked ? [t('mrl.103875')] : [])].join(t('mrl.exam.comma'))
  }

  async function finish(reason: Reason): Promise<void> {
    const { id, examRecord } = exam.value!
    const message = messageOf(reason)
    state.value = 'done'
    end()
    await alertBox({ title: t('mrl.105046'), message })
    await openPage({ name: 'exam-record', params: { id }, query: { examRecordId: examRecord.id } }, { replace: true })
  }

  /** Sends without asking. What is final is written down first. */
  async function take(reason: Reason): Promise<void> {
    if (state.value === 'sending' || state.value === 'done') return
    const handIn = build(reason)
    const isFinal = reason !== 2
    state.value = 'sending'
    if (isFinal) keepHandIn(handIn)
    try {
      const { status, itemIds = [] } = await masked(() => sendHandIn(handIn))
      if (status === 3 && reason !== 4) {
        const numbers = questions.value.filter(({ id }) => itemIds.includes(id)).map(({ keyIndex }) => keyIndex).join()
        for (const { id, answerRecord } of answerable(questions.value)) if (itemIds.includes(id)) answerRecord.answer = Array.isArray(answerRecord.answer) ? [] : ''
        await alertBox({ title: t('mrl.103848'), message: t('mrl.exam.changed', [numbers]) })
        state.value = 'open'
        return reload()
      }
      await finish(reason)
    } catch (failure) {
      if (codeOf(failure) === GONE) {
        state.value = 'done'
        showFailure(failure)
        end()
        return goBack()
      }
      if (isFinal && isOutage(failure)) return waitForServer(reason)
      state.value = 'open'
      showFailure(failure)
    }
  }

  /** The time is over and the server can't be reached: the member sees that nothing is lost. */
  function waitForServer(reason: Reason): void {
    state.value = 'late'
    void sendWaitingHandIns()
    const id = exam.value!.examRecord.id
    const look = setInterval(() => {
      if (state.value !== 'late') return clearInterval(look)
      if (isWaiting(id)) return
      clearInterval(look)
      void finish(reason)
    }, 500)
  }

  async function submitExam(): Promise<void> {
    if (state.value !== 'open') return
    const { unAnswerNum, checkNum } = counts.value
    const parts = [...(unAnswerNum ? [`${unAnswerNum}${t('mrl.103868')}`] : []), ...(checkNum ? [`${checkNum}${t('mrl.103870')}`] : [])]
    const message = parts.length ? `${t('mrl.103867')}${parts.join(t('mrl.exam.comma'))}${t('mrl.exam.comma')}${t('mrl.103871')}?` : t('mrl.103912')
    if (await confirmBox({ title: t('mrl.105046'), message })) await take(2)
  }

  /** The countdown may end while the member's own hand-in is on its way. */
  async function takeAtEnd(): Promise<void> {
    while (state.value === 'sending') await new Promise((resolve) => setTimeout(resolve, 200))
    if (state.value === 'open') await take(1)
  }
  const tellLate = () => toast(t('mrl.exam.late'))
  return { state, submitExam, take, takeAtEnd, tellLate }
}
