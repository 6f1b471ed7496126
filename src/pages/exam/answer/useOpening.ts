import { onScopeDispose, ref } from 'vue'
import { useAnswer } from '@/common/answer/useAnswer'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf, isRefused } from '@/common/request/failure'
import { checkOverExamTime, checkRepeatExam, getExamBasicAction } from '../shared/exam.api'
import type { ExamWithPaper } from '../shared/exam.types'
import { settleExam } from '../shared/handIns'
import { isRunning } from '../shared/paper/counts'

interface Opening {
  id: string
  isAnswering: boolean
  /** The member began it in the app. */
  isChosen: boolean
  /** Nothing is answered here any more: the member is led elsewhere. */
  close: () => void
  loadPaper: () => Promise<ExamWithPaper>
  /** The paper stands and can be answered. */
  onOpen: (exam: ExamWithPaper) => void
  stepBack: () => void
  /** True when the page itself asks for what was missing, and loads again then. */
  onRefused: (failure: unknown) => boolean
}

/** Too many members open a paper at once. */
const FULL = 39201
const AGAIN = 5000

/** The way to a paper: what stands before it is settled, and a phone that has to wait asks again by itself. */
export function useOpening({ id, isAnswering, isChosen, close, loadPaper, onOpen, stepBack, onRefused }: Opening) {
  const isWaiting = ref(false)
  /** An earlier paper, whose time is over, can't be sent yet. */
  const isOwing = ref(false)
  /** Whoever has gone meanwhile wants no clock, and no step back either. */
  const isLeft = useLeft()
  let again: ReturnType<typeof setTimeout> | undefined
  const askAgain = () => void (isLeft() || (again = setTimeout(() => void load(), AGAIN)))
  onScopeDispose(() => clearTimeout(again))

  /** The tap has begun its attempt: whatever loads the page anew goes on with that one, and begins no other. */
  function useUp(): void {
    isChosen = false
    const state = history.state as { params?: object } | null
    history.replaceState({ ...state, params: { ...state?.params, isChosen: undefined } }, '')
  }

  /** Both checks only matter to whoever wants to answer; where they can't be asked, the paper itself decides. */
  async function findRefusal(): Promise<string> {
    const [isOver, isUsedUp] = await Promise.all(
      [checkOverExamTime, checkRepeatExam].map((check) =>
        check(id).then(
          ({ status }) => status === 0,
          () => false,
        ),
      ),
    )
    return isOver ? 'mrl.103771' : isUsedUp ? 'mrl.1065773' : ''
  }

  /** What this phone holds of an earlier attempt goes first; true once nothing stands in the way of this one. */
  async function isSettled(): Promise<boolean> {
    try {
      const examRecordId = await settleExam(id)
      isOwing.value = false
      if (!examRecordId) return true
      close()
      if (!isLeft()) await openPage({ name: 'exam-record', params: { id }, query: { examRecordId } }, { replace: true })
    } catch (failure) {
      isOwing.value = !isRefused(failure)
      if (!isOwing.value) throw failure
      if (!isLeft()) useUp()
      askAgain()
    }
    return false
  }

  /** Anybody can write a link to a paper, and opening it uses up an attempt: a new one begins on the exam's own page. */
  async function isWanted(): Promise<boolean> {
    if (isChosen) return true
    const exam = await getExamBasicAction(id)
    // One on a computer stays there.
    if (isRunning(exam.examRecord) && exam.clientType !== 1) return true
    close()
    if (isLeft()) return false
    await openPage({ name: 'activity-basic-exam', params: { id } }, { replace: true })
    return false
  }

  /** Asked together: each answer may take seconds. */
  async function mayAnswer(): Promise<boolean> {
    const [isFree, refusal] = await Promise.all([isSettled(), findRefusal()])
    if (!isFree || isLeft() || !(await isWanted()) || isLeft()) return false
    if (!refusal) return true
    close()
    toast(t(refusal))
    stepBack()
    return false
  }

  const { face, load } = useAnswer(async () => {
    clearTimeout(again)
    if (isAnswering && !(await mayAnswer())) return undefined
    try {
      const loaded = await loadPaper()
      isWaiting.value = false
      if (isAnswering && !isLeft()) {
        useUp()
        onOpen(loaded)
      }
      return loaded
    } catch (failure) {
      isWaiting.value = codeOf(failure) === FULL
      if (isWaiting.value) return void askAgain()
      if (!isLeft() && onRefused(failure)) return undefined
      if (isRefused(failure)) {
        // A refusal is no matter of trying again.
        close()
        showFailure(failure)
        if (!isLeft()) stepBack()
      }
      throw failure
    }
  })
  return { face, load, isWaiting, isOwing }
}
