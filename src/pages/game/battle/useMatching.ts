import { promiseTimeout } from '@vueuse/core'
import { onScopeDispose, ref, shallowRef } from 'vue'
import { userAvatar } from '@/common/api/member.api'
import { errorMessage } from '@/common/feedback/errorCodes'
import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { leavePage } from '@/common/navigation/navigation'
import { useLeft } from '@/common/navigation/useLeft'
import { codeOf } from '@/common/request/failure'
import { useAway } from '../shared/useAway'
import { getBeforeValidateApi, getMatchTypeApi, getOpponentMemberApi } from './battle.api'
import type { PkPlayer, PkPlayers } from './battle.types'
import { type BattleKind, keepMatchType, keepPlayers, keptPlayers, ownPlayer } from './keptPlayers'
import { endPart, leaveBattle, takePart, useBattlePage } from './myPart'
import { openRecord } from './openRecord'
import { patiently } from './patiently'
import { checkPkStore, checkWs, clearConfigData, getRecordEnter } from './pkConfig'
import { PkMessageType, pkSocket, type PkSocketMessage } from './pkSocket'
import { CANCEL, GOT_IT, OK, useBattleDialog } from './useBattleDialog'

/** What the line tells about a match: the member's own role, and who the other side is. */
export interface Match {
  roleType: number | string
  memberId: string
}
export interface Meeting {
  gameId: string
  recordId: string
  kind: BattleKind
  /** How an invited member came in. */
  entry?: 'link' | 'qrcode' | 'other'
  /** Who came in already while the code was shown. */
  payload?: Match
  /** Once more against the other side of that record. */
  isAgain?: boolean
  hideMore?: string
}

const REFUSALS: Readonly<Record<number, string>> = { 39113: 'mrl.1067928', 32110: 'mrl.289320525015158784' }
const IS_OVER = 32108
const OVER = { link: 'mrl.289320605101199360', qrcode: 'mrl.289320678522490880' }
const ROBOT_OFFERED = 2
/** Milliseconds that the word of a friend's arrival may be on its way. */
const LATE = 2000
/** Seconds that the search may take, and its step. */
const BUDGET = 10
const STEP = 3

/** Brings the two sides of a battle together and counts them in. */
export function useMatching({ gameId, recordId: opened, kind, entry, payload, isAgain, hideMore }: Meeting) {
  const players = shallowRef<PkPlayers>({ initiatorInfo: ownPlayer(), opponentInfo: {} })
  const isWaitMatch = ref(true)
  /** 3, 2, 1 once both are there. */
  const countDownNumber = ref(0)
  const { dialog, ask, close, click } = useBattleDialog()
  const isLeft = useLeft()
  useBattlePage('answerPage')

  let recordId = opened
  /** Another member's battle that waits for somebody. */
  let onlineRecordId = ''
  let matched = false
  /** While it isn't known whether the friend came in without the member, nobody is counted in. */
  let isChecking = false
  let [delay, timer]: (ReturnType<typeof setTimeout> | undefined)[] = []
  const stop = () => {
    clearTimeout(delay)
    clearInterval(timer)
  }
  onScopeDispose(stop)

  async function leave(to: 'goPk' | 'game' | '/home' | '/'): Promise<void> {
    stop()
    if (isLeft()) return
    leaveBattle()
    pkSocket.close()
    if (to === 'goPk')
      await leavePage({ name: to, params: { gameId, challenger: Boolean(entry) }, query: { hideMore } })
    else await leavePage(to === 'game' ? { name: to } : to)
  }

  async function errHandle(failure: unknown): Promise<void> {
    const code = codeOf(failure)
    stop()
    countDownNumber.value = 0
    clearConfigData()
    const isOver = code === IS_OVER
    if (isOver && entry !== 'link' && entry !== 'qrcode') {
      toast(t('mrl.289319878274453504'))
      return leave('goPk')
    }
    const text = isOver ? OVER[entry as 'link' | 'qrcode'] : REFUSALS[code]
    await ask(text ? t(text) : errorMessage(failure))
    await leave(kind === 1 ? '/home' : 'goPk')
  }

  async function getBeforeValidate(): Promise<void> {
    try {
      await patiently(
        () => getBeforeValidateApi({ recordId }),
        () => !isLeft(),
      )
    } catch (failure) {
      if (!isLeft()) await errHandle(failure)
      return
    }
    if (isLeft()) return
    takePart(recordId)
    checkWs(hear)
    pkSocket.send({ type: PkMessageType.USER_MATCH, recordId })
  }

  function countDown(): void {
    stop()
    isWaitMatch.value = false
    countDownNumber.value = 3
    timer = setInterval(() => {
      if (isChecking) return
      if (countDownNumber.value > 1) return void countDownNumber.value--
      stop()
      if (!isLeft())
        void leavePage({
          name: 'answerPage',
          params: { gameId, recordId, challenger: Boolean(entry) },
          query: { hideMore },
        })
    }, 1000)
  }

  /** The battle goes on also when nobody can say who the other side is. */
  async function findOther(memberId: string): Promise<PkPlayer> {
    try {
      if (kind === 2)
        return await patiently(
          () => getOpponentMemberApi({ recordId, memberId }),
          () => !isLeft(),
        )
      const { fullName, memberDetail } = (await patiently(
        () => userAvatar(memberId),
        () => !isLeft(),
      )) as {
        fullName?: string
        memberDetail?: { headPortraitPath?: string }
      }
      return { fullName, headPortraitPath: memberDetail?.headPortraitPath }
    } catch (failure) {
      console.warn('the other side', failure)
      return { fullName: t('mrl.game.other') }
    }
  }
  async function meet({ roleType, memberId }: Match): Promise<void> {
    if (matched) return
    matched = true
    stop()
    close()
    const other = await findOther(memberId)
    if (isLeft()) return
    const side = (player: PkPlayer, role: number): PkPlayer => ({ ...player, roleType: role, rightCount: 0 })
    const isOpponent = Number(roleType) === 1
    const [initiator, opponent] = isOpponent ? [other, ownPlayer()] : [ownPlayer(), other]
    players.value = { initiatorInfo: side(initiator, 0), opponentInfo: side(opponent, 1) }
    keepPlayers({ ...players.value, recordId, kind })
    countDown()
  }

  async function getMatchType(): Promise<void> {
    const answer = await getMatchTypeApi({ gameId }).catch((failure: unknown) => void errHandle(failure))
    if (!answer || matched || isLeft()) return
    keepMatchType(answer.matchType ?? '')
    if (Number(answer.matchType) !== ROBOT_OFFERED)
      return pkSocket.send({ type: PkMessageType.USER_RANDOM_MATCH_ANSWER, recordId })
    if ((await ask(t('mrl.game.robotOffer'), [CANCEL, OK])) < 1) return leave('goPk')
    pkSocket.send({ type: PkMessageType.USER_RANDOM_MATCH_ROBOT, recordId })
  }
  function getRandomRecord(): void {
    let budget = BUDGET
    timer = setInterval(() => {
      budget -= STEP
      if (matched) return stop()
      if (onlineRecordId) {
        stop()
        recordId = onlineRecordId
        return void getBeforeValidate()
      }
      if (budget > 0) return pkSocket.send({ type: PkMessageType.RANDOM_MATCH_SEND, gameId })
      stop()
      void getMatchType()
    }, STEP * 1000)
  }

  function search(): void {
    stop()
    delay = setTimeout(getRandomRecord, 1000)
  }

  async function endHere(): Promise<void> {
    stop()
    endPart()
    countDownNumber.value = 0
    await ask(t('mrl.289319969215352832'))
    await leave('game')
  }
  function hear({ type, payload: told }: PkSocketMessage): void {
    switch (Number(type)) {
      case PkMessageType.USER_LEAVE:
        toast(t('mrl.289319878274453504'))
        endPart()
        return void leave('goPk')
      case PkMessageType.OTHER_CLIENT_PK:
        return void endHere()
      case PkMessageType.USER_MATCH_ACK:
        return void meet(told as Match)
      case PkMessageType.AGAIN_MATCH_CANCEL:
        toast(t('mrl.289320131564277760'))
        return void leave('goPk')
      case PkMessageType.AGAIN_MATCH_SURE:
        // Usually the word that both are there follows at once; else they look for each other.
        if (kind === 2 && !matched) search()
        return
      case PkMessageType.RANDOM_MATCH_ACK:
        onlineRecordId = (told as { recordId: string }).recordId
        keepMatchType(1)
    }
  }

  async function askAgain(): Promise<void> {
    const id = await openRecord({ gameId, competitionType: 2, recordId: opened })
    if (isLeft()) return
    if (!id) return leave('/')
    recordId = id
    takePart(id)
    pkSocket.send({ type: PkMessageType.MATCH_AGAIN, recordId: opened, newRecordId: id })
  }

  /** Without the competition's rules nobody is let into a battle. */
  async function start(): Promise<void> {
    if (entry) clearConfigData()
    else {
      // The battle before is over: leaving it now would tell the other side that nobody wants another.
      if (!isAgain) takePart(recordId)
      checkWs(hear, payload || isAgain ? undefined : () => void checkArrival())
    }
    try {
      await checkPkStore(gameId)
    } catch (failure) {
      if (!isLeft()) await errHandle(failure)
      return
    }
    if (isLeft()) return
    if (kind === 1) keepMatchType(1)
    if (isAgain) return askAgain()
    if (kind === 2) search()
    else if (entry) await getBeforeValidate()
    else if (payload) await meet(payload)
  }

  /** A friend who came in while the member was in another app has been waiting in vain. */
  async function checkLeave(): Promise<void> {
    if (kind !== 1 || isChecking || dialog.isOpen) return
    isChecking = true
    const hasEntered = await getRecordEnter(recordId).catch(() => false)
    isChecking = false
    if (!hasEntered || isLeft()) return
    stop()
    countDownNumber.value = 0
    leaveBattle()
    // The friend's own leaving would close the dialog unread.
    pkSocket.close()
    await ask(t('mrl.296566838232485888'), [GOT_IT])
    await leave('goPk')
  }
  /**
   * The other side came in while this page loaded anew, or its line was broken: nobody says that twice, and the member
   * would wait for ever. Who had met already goes on.
   */
  async function checkArrival(): Promise<void> {
    const hasEntered = await patiently(
      () => getRecordEnter(recordId),
      () => !isLeft(),
    ).catch(() => false)
    if (!hasEntered) return
    await promiseTimeout(LATE)
    if (matched || isLeft()) return
    const known = keptPlayers(recordId)
    if (!known) return checkLeave()
    matched = true
    players.value = known
    countDown()
  }
  useAway({ resume: () => void checkLeave() })

  void start()
  return { players, isWaitMatch, countDownNumber, dialog, click }
}
