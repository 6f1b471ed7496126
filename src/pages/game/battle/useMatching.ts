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
import { type BattleKind, keepMatchType, keepPlayers, ownPlayer } from './keptPlayers'
import { endPart, leaveBattle, takePart, useBattlePage } from './myPart'
import { openRecord } from './openRecord'
import { LATE, patiently } from './patiently'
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
/** Seconds that the search may take, its step, and what passes before it begins. */
const BUDGET = 10
const STEP = 3
const START = 1

/**
 * looking: nobody is there yet. met: the other side is, and its name is asked for. counting: the battle begins in
 * three seconds. over: it won't begin, and what the line still tells counts no more.
 */
type State = 'looking' | 'met' | 'counting' | 'over'

/** Brings the two sides of a battle together and counts them in. */
export function useMatching({ gameId, recordId: opened, kind, entry, payload, isAgain, hideMore }: Meeting) {
  const state = ref<State>('looking')
  const players = shallowRef<PkPlayers>({ initiatorInfo: ownPlayer(), opponentInfo: {} })
  /** 3, 2, 1 once both are there. */
  const countDownNumber = ref(0)
  const { dialog, ask, close, click } = useBattleDialog()
  const isLeft = useLeft()
  useBattlePage('answerPage')

  /** The one that the two will play; another battle with the same side gets its own. */
  let recordId = isAgain ? '' : opened
  /** Another member's battle that waits for somebody. */
  let onlineRecordId = ''
  /** To send the link, members have to go to another app: the count waits for them. */
  let isAway = false

  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = () => clearTimeout(timer)
  /** One thing at a time: what was to come before is off. */
  const later = (run: () => void, seconds: number) => {
    stop()
    timer = setTimeout(run, seconds * 1000)
  }
  onScopeDispose(stop)
  const isLooking = () => state.value === 'looking' && !isLeft()

  function end(): void {
    stop()
    state.value = 'over'
    countDownNumber.value = 0
  }
  async function leave(to: 'goPk' | 'game' | '/home' | '/'): Promise<void> {
    end()
    if (isLeft()) return
    leaveBattle()
    pkSocket.close()
    if (to === 'goPk')
      await leavePage({ name: to, params: { gameId, challenger: Boolean(entry) }, query: { hideMore } })
    else await leavePage(to === 'game' ? { name: to } : to)
  }
  /** Whoever is in another app just now reads it when they are back. */
  async function leaveWith(key: string): Promise<void> {
    end()
    if (isAway) await ask(t(key), [GOT_IT])
    else toast(t(key))
    await leave('goPk')
  }

  async function errHandle(failure: unknown): Promise<void> {
    const code = codeOf(failure)
    end()
    clearConfigData()
    const isOver = code === IS_OVER
    if (isOver && entry !== 'link' && entry !== 'qrcode') return leaveWith('mrl.289319878274453504')
    const text = isOver ? OVER[entry as 'link' | 'qrcode'] : REFUSALS[code]
    await ask(text ? t(text) : errorMessage(failure))
    await leave(kind === 1 ? '/home' : 'goPk')
  }

  async function getBeforeValidate(id = recordId): Promise<void> {
    try {
      await patiently(() => getBeforeValidateApi({ recordId: id }))
    } catch (failure) {
      if (!isLooking()) return
      // Somebody else was faster: the member's own battle still waits.
      return id === recordId || codeOf(failure) === IS_OVER ? errHandle(failure) : getMatchType()
    }
    if (!isLooking()) return
    recordId = id
    takePart(id)
    checkWs(hear)
    pkSocket.send({ type: PkMessageType.USER_MATCH, recordId })
  }

  function countDown(from = 3): void {
    state.value = 'counting'
    countDownNumber.value = from
    if (!isAway) later(() => (from > 1 ? countDown(from - 1) : begin()), 1)
  }
  function begin(): void {
    if (isLeft()) return
    // A quick answer of the other side may come before the questions.
    pkSocket.bind(pkSocket.keep)
    void leavePage({
      name: 'answerPage',
      params: { gameId, recordId, challenger: Boolean(entry) },
      query: { hideMore },
    })
  }

  /** The battle goes on also when nobody can say who the other side is. */
  async function findOther(memberId: string): Promise<PkPlayer> {
    try {
      if (kind === 2) return await patiently(() => getOpponentMemberApi({ recordId, memberId }))
      const { fullName, memberDetail } = (await patiently(() => userAvatar(memberId))) as {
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
    if (!isLooking()) return
    state.value = 'met'
    stop()
    close()
    const other = await findOther(memberId)
    // They may have gone again meanwhile.
    if (state.value !== 'met' || isLeft()) return
    const side = (player: PkPlayer, role: number): PkPlayer => ({ ...player, roleType: role, rightCount: 0 })
    const isOpponent = Number(roleType) === 1
    const [initiator, opponent] = isOpponent ? [other, ownPlayer()] : [ownPlayer(), other]
    players.value = { initiatorInfo: side(initiator, 0), opponentInfo: side(opponent, 1) }
    keepPlayers({ ...players.value, recordId, kind })
    countDown()
  }

  async function getMatchType(): Promise<void> {
    const answer = await patiently(() => getMatchTypeApi({ gameId })).catch((failure: unknown) => {
      if (isLooking()) void errHandle(failure)
    })
    if (!answer || !isLooking()) return
    keepMatchType(answer.matchType ?? '')
    if (Number(answer.matchType) !== ROBOT_OFFERED)
      return pkSocket.send({ type: PkMessageType.USER_RANDOM_MATCH_ANSWER, recordId })
    if ((await ask(t('mrl.game.robotOffer'), [CANCEL, OK])) < 1) return leave('goPk')
    pkSocket.send({ type: PkMessageType.USER_RANDOM_MATCH_ROBOT, recordId })
  }
  function getRandomRecord(budget: number): void {
    if (onlineRecordId) return void getBeforeValidate(onlineRecordId)
    if (budget <= 0) return void getMatchType()
    pkSocket.send({ type: PkMessageType.RANDOM_MATCH_SEND, gameId })
    later(() => getRandomRecord(budget - STEP), STEP)
  }
  const search = () => later(() => getRandomRecord(BUDGET - STEP), START + STEP)

  async function endHere(): Promise<void> {
    end()
    endPart()
    await ask(t('mrl.289319969215352832'))
    await leave('game')
  }
  function hear(message: PkSocketMessage): void {
    if (state.value === 'over') return
    switch (Number(message.type)) {
      case PkMessageType.ON_LINE:
        // Whoever was invited is only just coming in.
        return void (entry || checkArrival())
      case PkMessageType.USER_LEAVE:
        endPart()
        return void leaveWith('mrl.289319878274453504')
      case PkMessageType.OTHER_CLIENT_PK:
        return void endHere()
      case PkMessageType.USER_MATCH_ACK:
        return void meet(message.payload as Match)
      case PkMessageType.ANSWER_CURRENT_FINISH:
        // Until somebody is there, these belong to a battle that the member has left.
        return void (isLooking() || pkSocket.keep(message))
      case PkMessageType.AGAIN_MATCH_CANCEL:
        return void leaveWith('mrl.289320131564277760')
      case PkMessageType.AGAIN_MATCH_SURE:
        // Usually the word that both are there follows at once; else they look for each other.
        if (kind === 2 && isLooking()) search()
        return
      case PkMessageType.RANDOM_MATCH_ACK:
        onlineRecordId = (message.payload as { recordId: string }).recordId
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
      checkWs(hear)
    }
    try {
      await patiently(() => checkPkStore(gameId))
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

  /** A friend who came in while the member was in another app, or off line, has been waiting in vain: nobody says that twice. */
  async function checkArrival(): Promise<void> {
    if (kind !== 1 || !isLooking()) return
    const hasEntered = await patiently(() => getRecordEnter(recordId)).catch(() => false)
    if (!hasEntered) return
    // The word of it may only be late.
    await promiseTimeout(LATE)
    if (!isLooking()) return
    end()
    leaveBattle()
    await ask(t('mrl.296566838232485888'), [GOT_IT])
    await leave('goPk')
  }
  useAway({
    pause() {
      isAway = true
      if (state.value === 'counting') stop()
    },
    resume() {
      isAway = false
      if (state.value === 'counting') countDown(countDownNumber.value)
      else void checkArrival()
    },
  })

  void start()
  return { players, state, countDownNumber, dialog, click }
}
