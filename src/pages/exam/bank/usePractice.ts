import { computed, ref, shallowRef } from 'vue'
import { alertBox, showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { decrypt } from '@/common/platform/cipher'
import { randomId } from '@/common/randomId'
import { codeOf } from '@/common/request/failure'
import { getModuleCoverUrl, isCloudFileOpen } from '@/common/settings/addresses'
import { getJson } from '@/common/settings/readFile'
import { judge, ratioOf, readItem } from '@/components/questions/practise/judge'
import type { PractiseItem } from '@/components/questions/practise/practise.types'
import { type BankQuestion, type PracticeInfo, questionBankApi } from '../shared/questionBank.api'

export const RESTART = 3
/** The practice is closed, or somebody else works on it: nothing can be done on this page. */
const GONE = [32227, 39090]

export interface Place {
  practiceId: string
  depotId: string
}

interface Asked extends PractiseItem {
  /** The question that this copy was made from. */
  questionId: string
  chosen: string[]
  isSubmitted: boolean
  isCorrect?: boolean
}

function readPaper(path: string): Promise<BankQuestion[]> {
  const address = isCloudFileOpen() && path.split('?')[1]?.includes('configId') ? getModuleCoverUrl(path) : path
  return new Promise((resolve, reject) => {
    getJson(address, (text) => {
      try {
        resolve((JSON.parse(decrypt(text) || '{}') as { questionCopys?: BankQuestion[] }).questionCopys ?? [])
      } catch (error) {
        reject(error as Error)
      }
    }).then(() => setTimeout(() => reject(new Error('the paper could not be read'))), reject)
  })
}

/** One visit to a practice: its questions, the member's answers, and figures that hold through failed saves. */
export function usePractice({ practiceId, depotId }: Place) {
  const uuid = randomId()
  const info = shallowRef<PracticeInfo>()
  const questions = ref<Asked[]>([])
  const index = ref(0)
  let actionType: number | '' = ''

  /** Gives nothing if the answer comes too late to be of use. */
  async function enter(type: number | '' = ''): Promise<PracticeInfo | undefined> {
    actionType = type
    const before = info.value
    const entered = (await questionBankApi.getPracticeEnterApi({ practiceId, depotId, actionType, uuid })) ?? {
      id: '',
      answerCount: 0,
      answerRightCount: 0,
      questionAllNum: 0,
    }
    if (Number(entered.isUpdatedQuestionBank) && !isLeft())
      void alertBox({
        title: t('mrl.105057'),
        message: t('mrl.397981341293088768', { 1: '\n' }),
        confirmButtonText: t('mrl.105140'),
      })
    const paper = entered.paper?.filePath ? await readPaper(entered.paper.filePath) : []
    // Whoever tried again on a slow line may be answering already.
    if (info.value !== before) return undefined
    const all = paper.map((question) => ({
      ...readItem(question),
      questionId: question.questionId ?? question.id,
      chosen: [],
      isSubmitted: false,
    }))
    // A bank also holds questions for exams alone: nobody could answer them here, nor go on.
    const mayAnswer = ({ options }: PractiseItem) => options.length > 0
    questions.value = all.filter(mayAnswer)
    // On a computer the last one may have been such a question.
    const answered = all.slice(0, all.findIndex(({ id }) => id === entered.lastQuestionId) + 1)
    index.value = answered.filter(mayAnswer).length
    info.value = entered
    return entered
  }

  /** Answers that the server hasn't confirmed; they count at once, and no longer when their save fails. */
  const unsaved = ref<Asked[]>([])
  const answerCount = computed(() => (info.value?.answerCount ?? 0) + unsaved.value.length)
  const rightCount = computed(
    () => (info.value?.answerRightCount ?? 0) + unsaved.value.filter(({ isCorrect }) => isCorrect).length,
  )
  const current = computed(() => questions.value[index.value])
  const isLast = computed(() => index.value >= questions.value.length - 1)
  /** On the last paper only what stands there is still to come: the bank may hold more than was drawn from it. */
  const total = computed(() =>
    info.value?.paper?.restInstanceNum
      ? Math.max(info.value?.questionAllNum ?? 0, questions.value.length)
      : answerCount.value + questions.value.slice(index.value).filter(({ isSubmitted }) => !isSubmitted).length,
  )
  const ratio = computed(() => ratioOf(rightCount.value, answerCount.value))

  /** One save after the other: the figures of the latest answer hold. */
  let saving = Promise.resolve()
  const isLeft = useLeft()
  function submit(): void {
    const question = current.value
    if (!question?.chosen.length || question.isSubmitted) return
    Object.assign(question, { isSubmitted: true, isCorrect: judge(question, question.chosen).isCorrect })
    unsaved.value.push(question)
    const place = index.value
    saving = saving.then(() => save(question, place))
  }

  async function save(question: Asked, place: number): Promise<void> {
    const { id, questionId, isCorrect, chosen } = question
    const known = info.value!
    const settle = () => (unsaved.value = unsaved.value.filter((other) => other.id !== id))
    try {
      const figures = await questionBankApi.practiceSaveApi(
        { depotId, actionType, id: practiceId },
        {
          recordId: known.id,
          questionId,
          questionCopyId: id,
          isRight: isCorrect ? 1 : 0,
          practiceId,
          answer: chosen.join(','),
          gamePaperInstanceId: known.gamePaperInstanceId,
          instanceEnd: place === questions.value.length - 1 ? id : 0,
          uuid,
        },
      )
      const {
        answerCount: all = known.answerCount + 1,
        answerRightCount: right = known.answerRightCount + (isCorrect ? 1 : 0),
        isUpdatedQuestionBank = 0,
        questionAllNum = known.questionAllNum,
        paper = known.paper,
      } = figures ?? {}
      info.value = { ...known, answerCount: all, answerRightCount: right, isUpdatedQuestionBank, questionAllNum, paper }
      settle()
    } catch (failure) {
      settle()
      Object.assign(question, { isSubmitted: false, isCorrect: undefined })
      if (isLeft()) return toast(t('mrl.bank.notSaved', [place + 1]))
      if (GONE.includes(codeOf(failure))) {
        showFailure(failure)
        return leavePage()
      }
      // It may already be the next one that is on the screen.
      index.value = place
      toast(t('mrl.bank.notSaved', [place + 1]))
    }
  }
  /** Settles when the server has answered every save. */
  const whenSaved = () => saving
  return { info, questions, index, current, isLast, answerCount, rightCount, total, ratio, enter, submit, whenSaved }
}
