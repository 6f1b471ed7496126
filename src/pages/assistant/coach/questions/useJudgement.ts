/*
 * Polls for the verdict on an essay and writes text, verdict and loading state straight onto the
 * question passed in. Rounds follow one another, the next being set only after an answer, until
 * the verdict is there, a request fails or the scope ends.
 */
import { onScopeDispose } from 'vue'
import { t } from '@/common/i18n/i18n'
import type { CoachAnswerRecord, CoachQuestion } from '../coach.types'
import { IN_JUDGEMENT, WRONG } from '../coach.types'

const PAUSE = 30_000
const DONE = 0
const UNDER_WAY = 1

/** Asks for the judgement of an essay until it is there. It starts anew when the member comes back to the question. */
export function useJudgement(
  question: CoachQuestion,
  ask: () => Promise<CoachAnswerRecord>,
  { preview, onDone }: { preview?: boolean; onDone: () => void },
): void {
  if (question.isRight !== IN_JUDGEMENT) return
  let timer: ReturnType<typeof setTimeout> | undefined
  let isGone = false

  function fail(): void {
    question.aiParsingText = t('mrl.285911961777082368')
    question.aiLoading = false
  }
  async function poll(): Promise<void> {
    // A rejection becomes undefined, which is neither state and so ends in `fail`.
    const record = await ask().catch(() => undefined)
    // `clearTimeout` can't recall a request under way, hence this check after the wait.
    if (isGone) return
    if (record?.aiStatus === UNDER_WAY) timer = setTimeout(poll, PAUSE)
    else if (record?.aiStatus !== DONE) fail()
    else {
      question.isRight = preview ? WRONG : record.isRight
      question.aiParsingText = question.result || record.aiParsingText
      question.aiLoading = false
      onDone()
    }
  }
  question.aiLoading = true
  void poll()
  onScopeDispose(() => {
    isGone = true
    clearTimeout(timer)
    question.aiLoading = false
  })
}
