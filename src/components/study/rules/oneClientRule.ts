import { h, ref } from 'vue'
import { getRuleForSocket } from '@/common/api/rules.api'
import { dispatch } from '@/common/dispatch'
import { alertBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { hasContainer } from '@/common/platform/container'
import { getToken } from '@/common/platform/token'
import { cachedFirstData, whenFirstData } from '@/common/session/session'
import type { RuleConfigs } from '@/common/identity/session.types'
import { quietly } from '@/common/quietly'
import { readText } from '@/common/stored'
import { useLoginStore } from '@/common/stores/login/login.store'
import type { AntiBrushRule } from './useHangLessonsTimer'
import { socketIo, type StudySocketCallbacks } from './studySocket'

const KEYS = { unique: 'ANTI_BRUSH_COURSE_MECHANISM', number: 'ONLINE_USER_NUMBER_CONTROL' }

const valueOf = <T>(rules: RuleConfigs, key: string): Partial<T> => readText(rules[key]?.value, {})

/** Whether the company watches who studies where. On the course page a limit of 0 counts too. */
export function asksForSocket(rules: RuleConfigs, zeroCounts = false): boolean {
  const { enableUnique } = valueOf<AntiBrushRule>(rules, KEYS.unique)
  const { courseDetailMaxNumber: limit = '' } = valueOf<{ courseDetailMaxNumber: number | string | null }>(
    rules,
    KEYS.number,
  )
  const isNumber = String(limit ?? '').trim() !== '' && Number.isFinite(Number(limit))
  return Number(enableUnique) === 1 || (isNumber && (zeroCounts || Number(limit) !== 0))
}

/** Opens the study socket in place of the present one when the company's rules ask for it; not for a page that has gone meanwhile. */
export async function connectStudySocket(callbacks: StudySocketCallbacks, zeroCounts = false): Promise<void> {
  socketIo.disconnect()
  const isOver = socketIo.watch()
  try {
    const { currentUser } = cachedFirstData() ?? (await whenFirstData())
    const organizationId = currentUser?.organization?.id
    if (!organizationId) return
    const rules = await getRuleForSocket({ keys: Object.values(KEYS).join(','), organizationId })
    const auth = getToken(useLoginStore().authorization)
    if (auth && !isOver() && asksForSocket(rules, zeroCounts)) await socketIo.connect({ auth }, callbacks)
  } catch (failure) {
    // Study goes on without the watch.
    console.warn('study socket', failure)
  }
}

/** A page that counts down before it leaves. */
export interface CountHost {
  count: number
  timerCount?: ReturnType<typeof setTimeout>
}
const SECONDS = 5

/**
 * Tells that too many study, and settles when the member has confirmed or the seconds have run out.
 * False: the page has closed its socket meanwhile, so there is nothing left to leave.
 */
export async function showCountDown(host: CountHost): Promise<boolean> {
  const isOver = socketIo.watch()
  const shown = ref(SECONDS)
  const message = () =>
    h('div', [`${t('mrl.103335')}${t('mrl.stop')}`, h('br'), h('span', { class: 'box-count' }, `${shown.value}s`)])
  const until = new Promise<void>((close) => {
    const tick = () => {
      if (isOver() || shown.value <= 0) return close()
      host.count = --shown.value
      host.timerCount = setTimeout(tick, 1000)
    }
    host.count = SECONDS
    host.timerCount = setTimeout(tick, 1000)
  })
  await alertBox({ title: t('mrl.105046'), message, confirmButtonText: t('mrl.105045'), until })
  clearTimeout(host.timerCount)
  host.count = SECONDS
  return !isOver()
}

// No page needs these yet.

/** The rule for pages that stay where they are: another device is told of, several end the study here. */
export function outterCourseAntiBrushing(host: CountHost): Promise<void> {
  const leave = () => {
    if (hasContainer()) quietly('native pages', dispatch('callHandler', 'colseNativePage'))
    socketIo.disconnect()
  }
  host.count = SECONDS
  return connectStudySocket({
    otherClientStudy: () => toast(`${t('mrl.103334')}${t('mrl.exclamation')}`, { duration: 500 }),
    multipleClientStudy() {
      leave()
      setTimeout(() => toast(t('mrl.103334')), 500)
    },
    studyCountOver: () => void showCountDown(host).then((isHere) => isHere && leave()),
  })
}
