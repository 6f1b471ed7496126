import { computed, onScopeDispose, reactive, ref, shallowRef } from 'vue'
import { t } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import { errorMessage } from '@/common/feedback/errorCodes'
import { getNextQuestionApi } from './battle.api'
import type { PkPaper, PkPlayers, PkVerdict } from './battle.types'
import { LEFT, keepMatchType } from './keptPlayers'
import { patiently } from './patiently'
import { PkMessageType, pkSocket, type PkSocketMessage } from './pkSocket'

/** How the other side answered a question. */
export interface OtherAnswer {
  /** Names of the options, joined by commas; nothing when the time ran out. */
  answer?: string
  isRight?: number | string | boolean
  rightCount?: number
}

/** Milliseconds: before the first question, while the marks stand, and between two questions. */
export const PAUSES = { first: 3000, marks: 1500, next: 2100, note: 500 }
/** Beyond the time for a question: whoever hears nothing for so long goes on alone. */
export const PATIENCE = 25_000

interface Battle {
  recordId: string
  paper: PkPaper
  players: PkPlayers
  /** The member was invited. */
  isOpponent: boolean
  /** Seconds for each question. */
  answerTime: number
  onEnd: (lastQuestionId: string) => void
  /** The service took no answer: the battle is over for this member. */
  onRefused: () => void
}

/** Question after question against the other side: both have to answer, or one has to be gone, before the next one comes. */
export function useBattle({ recordId, paper, players, isOpponent, answerTime, onEnd, onRefused }: Battle) {
  const sides = reactive<PkPlayers>(players)
  const [mine, theirs] = isOpponent
    ? [sides.opponentInfo, sides.initiatorInfo]
    : [sides.initiatorInfo, sides.opponentInfo]

  const index = ref(0)
  const question = computed(() => paper.questions[index.value]!)
  const isWaiting = ref(true)
  const seconds = ref(answerTime)
  const rate = computed(() => (seconds.value / answerTime) * 100)
  const chosen = ref<string[]>([])
  /** The member has decided; the service has taken it once there is a verdict. */
  const hasSelected = ref(false)
  const verdict = shallowRef<PkVerdict>()
  /** The first belongs to the first question, and so on: one may arrive before this phone has got there. */
  const others = ref<OtherAnswer[]>([])
  const otherAnswer = computed(() => others.value[index.value])
  const hasOtherLeft = ref(false)
  const waitOther = ref(false)

  let isOver = false
  let end = 0
  let [clock, turn, note, limit]: (ReturnType<typeof setTimeout> | undefined)[] = []
  function stop(): void {
    isOver = true
    clearInterval(clock)
    clearTimeout(turn)
    clearTimeout(note)
    clearTimeout(limit)
  }
  onScopeDispose(stop)

  const later = (run: () => void, wait: number) => {
    turn = setTimeout(() => {
      turn = undefined
      run()
    }, wait)
  }

  function tick(): void {
    seconds.value = Math.max(0, Math.ceil((end - Date.now()) / 1000))
    if (seconds.value) return
    clearInterval(clock)
    void answerResult()
  }
  function countDown(): void {
    clearInterval(clock)
    isWaiting.value = false
    end = Date.now() + answerTime * 1000
    clock = setInterval(tick, 250)
  }

  function next(): void {
    waitOther.value = false
    clearInterval(clock)
    if (index.value + 1 >= paper.questions.length) {
      stop()
      return onEnd(question.value.id)
    }
    isWaiting.value = true
    hasSelected.value = false
    verdict.value = undefined
    chosen.value = []
    seconds.value = answerTime
    index.value++
    later(countDown, PAUSES.next)
  }
  /** Called for whatever may have been missing. */
  function toNext(): void {
    if (isOver || turn || !verdict.value || !(otherAnswer.value || hasOtherLeft.value)) return
    clearTimeout(note)
    clearTimeout(limit)
    waitOther.value = false
    later(next, PAUSES.marks)
  }
  function goOnAlone(): void {
    hasOtherLeft.value = true
    keepMatchType(LEFT)
    toNext()
  }

  async function answerResult(): Promise<void> {
    if (isOver || hasSelected.value) return
    hasSelected.value = true
    const { id: questionId } = question.value
    const answer = [...chosen.value].join(',')
    try {
      const taken = await patiently(() => getNextQuestionApi({ recordId, questionId, answer }))
      if (isOver) return
      if (!taken) throw new Error('no verdict')
      verdict.value = taken.currentMember
      mine.rightCount = Number(taken.currentMember.rightCount)
      pkSocket.send({ type: PkMessageType.ANSWER_TIME_UP, questionId, recordId })
      note = setTimeout(() => (waitOther.value = !otherAnswer.value && !hasOtherLeft.value), PAUSES.note)
      limit = setTimeout(goOnAlone, answerTime * 1000 + PATIENCE)
      toNext()
    } catch (failure) {
      console.warn('answer', errorMessage(failure))
      // What only the missing network kept back is told once that is there again.
      if (isOver || !root.isConnectNetwork) return
      stop()
      onRefused()
    }
  }
  function choose(names: string[], isWhole: boolean): void {
    if (hasSelected.value || isWaiting.value) return
    chosen.value = names
    if (isWhole) void answerResult()
  }

  /** Gives what there is to say. */
  function hear({ type, payload }: PkSocketMessage): string | undefined {
    if (Number(type) === PkMessageType.ANSWER_CURRENT_FINISH) {
      const answer = (payload ?? {}) as OtherAnswer
      others.value.push(answer)
      theirs.rightCount = Number(answer.rightCount ?? theirs.rightCount ?? 0)
      toNext()
    }
    if (Number(type) !== PkMessageType.USER_LEAVE || hasOtherLeft.value || isOver) return undefined
    goOnAlone()
    return t('mrl.289971498104524800')
  }

  later(countDown, PAUSES.first)
  return {
    sides,
    index,
    question,
    isWaiting,
    seconds,
    rate,
    chosen,
    hasSelected,
    verdict,
    otherAnswer,
    waitOther,
    choose,
    answerResult,
    hear,
    stop,
  }
}
