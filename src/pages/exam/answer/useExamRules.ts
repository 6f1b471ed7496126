/*
 * Watches a member who is answering an exam: it counts returns to the app, warns after screenshots
 * and notes when the network goes or comes back. `start` takes the loaded paper, sends network
 * events left from before and registers the listeners; each registration puts its undo function
 * into `ends`. A return runs through `getSwitchTimes`, which reports it and either tells how many
 * are left or calls `submit` once the allowance is reached. `stop` runs with the end of the
 * surrounding effect scope and undoes the listeners; `isOver` keeps requests that answer later
 * from acting on a page that is done.
 */
import { onScopeDispose } from 'vue'
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { memberId as me } from '@/common/identity/memberId'
import { saveNativeCache } from '@/common/session/phone'
import { preventConfig } from '@/common/session/session'
import { hasContainer } from '@/common/platform/container'
import { isIOS, isWechat } from '@/common/platform/platform'
import { now } from '@/common/clock'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import { keepStored, readStored } from '@/common/stored'
import { useExamStore } from '@/common/stores/exam/exam.store'
import type { WatermarkConfig } from '@/contracts/watermark'
import { type ExamNetstatEvent, getScreenshot, netstatApi, setSwitchScreen } from '../shared/exam.api'
import type { ExamWithPaper } from '../shared/exam.types'

declare global {
  interface Window {
    /** The container calls it at each return to the app. */
    getSwitchTimes?: () => void
  }
}

const eventsKey = () => `netstats-${me()}`
/** One return may be told twice: by the container and by the web view. */
const SAME_RETURN = 1000

const readEvents = () => readStored<ExamNetstatEvent[]>(eventsKey(), [])

/** Events of the network while the member answered, told to the company. If one fails all wait for the next time. */
export async function sendNetstatData(): Promise<void> {
  // With an empty list no request goes out and `every` holds, so only an absent key is removed.
  const answers = await Promise.all(readEvents().map((event) => netstatApi(event)))
  if (answers.every(({ status }) => status === 1)) localStorage.removeItem(eventsKey())
}

/** The company's rules while a member answers: leaving the app, and pictures of the screen. `isHeld`: for a face check, whose camera lies outside the app. */
export function useExamRules(submit: () => void, isHeld = () => false) {
  // Unset until `start`; a return reported before that ends at the first check of
  // `getSwitchTimes`.
  let exam: ExamWithPaper | undefined
  let switchedNum = 0
  let lastReturn = 0
  const ends: (() => void)[] = []
  let isOver = false
  // A function, because the key needs the exam that `start` sets; the mark belongs to one exam and
  // one member.
  const awayKey = () => `exam.switch.times.isback${exam?.id}-${me()}`

  const listen = (name: string, handler: () => void) => {
    document.addEventListener(name, handler)
    ends.push(() => document.removeEventListener(name, handler))
  }

  async function getSwitchTimes(): Promise<void> {
    const store = useExamStore()
    const allowance = Number(exam?.allowSwitchTimes) || 0
    // A return counted at 10 000 ms makes one at 10 600 a repeat, while one at 11 000 counts
    // again. `lastReturn` is set before the first `await`, so a second call during the request
    // already sees it.
    if (!exam || !exam.isAllowSwitch || !allowance || isHeld() || Date.now() - lastReturn < SAME_RETURN) return
    lastReturn = Date.now()
    localStorage.removeItem(awayKey())
    // The flag excuses one return and is used up by it.
    if (store.isIgnoreSwitch) return store.SET_IS_IGNORE_SWITCH(false)
    // With an allowance of 3 and 1 switch so far `times` is 2 and the member is warned; with 2 so
    // far it is 3 and the paper is taken. The minimum keeps the reported number within the
    // allowance even if the record already holds more.
    const times = Math.min(allowance, switchedNum + 1)
    const report = { examRecordId: exam.examRecord.id, examId: exam.id, times }
    if (times >= allowance) {
      // Not awaited: the paper is handed in whether or not the report gets through.
      quietly('switches', setSwitchScreen(report))
      return submit()
    }
    const told = await setSwitchScreen(report).catch((failure: unknown) => console.warn('switches', failure))
    // A failed report leaves `told` undefined and `switchedNum` as it was, so the next return
    // reports the same number again.
    if (!told || isOver) return
    // `status` carries the server's count here, which replaces the phone's own: with an allowance
    // of 3 and a status of 1 the message says 2.
    switchedNum = Math.trunc(told.status)
    await alertBox({ message: t('mrl.1072909', { 1: allowance - switchedNum }) })
  }

  async function watchScreenshots({ id: examId, examRecord }: ExamWithPaper): Promise<void> {
    if (!hasContainer() || !isIOS || isWechat) return
    // The company may have changed the rule since the app began.
    await preventConfig({ useStorage: false }).catch((failure: unknown) => console.warn('watermarks', failure))
    // Read only after the refresh above; if that failed, the rule stored earlier decides.
    if (!Number(readStored<WatermarkConfig>('COURSE_WATERMAKING', {}).examPaper?.captureSwitch)) return
    const { captureTimesLimit = 0 } = await getScreenshot({ examId, examRecordId: examRecord.id })
    // `stop` may have emptied `ends` during the requests; a listener added now would outlive the
    // page.
    if (isOver) return
    let taken = 0
    listen('userDidTakeScreenshot', () => {
      // With a limit of 2 the messages say 1, then 0, and stay at 0 for further pictures.
      taken = Math.min(taken + 1, captureTimesLimit)
      void alertBox({ message: t('mrl.342460935488802816', { 1: captureTimesLimit - taken }) })
    })
  }

  /** Once the paper is there. */
  async function start(paper: ExamWithPaper): Promise<void> {
    // A paper that is loaded again is watched once.
    for (const end of ends.splice(0)) end()
    isOver = false
    exam = paper
    switchedNum = paper.examRecord.switchTimes ?? 0
    quietly('network events', sendNetstatData())
    const note = (type: number) => () =>
      keepStored(eventsKey(), [
        ...readEvents(),
        { examId: paper.id, examRecordId: paper.examRecord.id, eventTime: now(), type, clientType: 2 },
      ])
    for (const [name, type] of [
      ['offline', 0],
      ['online', 1],
    ] as const) {
      // Kept in a constant because `removeEventListener` needs the very same function.
      const handler = note(type)
      window.addEventListener(name, handler)
      ends.push(() => window.removeEventListener(name, handler))
    }
    quietly('screenshots', watchScreenshots(paper))
    // The phone may end the app while the member is elsewhere.
    const isCounted = Boolean(paper.isAllowSwitch && paper.allowSwitchTimes)
    // Registered even where switches aren't counted, since the native cache has to be saved at
    // each pause. The mark is left out when the coming return is excused or a face check is
    // running.
    listen('pause', () => {
      if (isCounted && !useExamStore().isIgnoreSwitch && !isHeld()) keepStored(awayKey(), '1')
      saveNativeCache()
    })
    if (!isCounted) return
    if (hasContainer()) {
      // The container is given this function by name, so it must stand on `window` before the
      // listener is registered.
      window.getSwitchTimes = () => void getSwitchTimes()
      quietly('return listener', dispatch('callHandler', 'setOnTopresumeListener', [true, 'getSwitchTimes']))
      ends.push(() =>
        quietly('return listener', dispatch('callHandler', 'setOnTopresumeListener', [false, 'getSwitchTimes'])),
      )
      // iOS may thus tell one return twice; `SAME_RETURN` drops the second.
      if (isIOS) listen('resume', () => void getSwitchTimes())
    }
    // A mark still here means the member left and no return was counted, so this start counts as
    // one. Otherwise the allowance is announced, but only in the container and before the first
    // switch.
    if (localStorage.getItem(awayKey()) === '1') await getSwitchTimes()
    else if (hasContainer() && !switchedNum)
      await alertBox({ message: t('mrl.374323345518366720', [paper.allowSwitchTimes]) })
  }
  function stop(): void {
    // `isOver` keeps a second `stop` from sending the events again.
    if (exam && !isOver) quietly('network events', sendNetstatData())
    isOver = true
    for (const end of ends.splice(0)) end()
    delete window.getSwitchTimes
    // Leaving the page in the regular way must not count as a switch at the next start.
    if (exam) localStorage.removeItem(awayKey())
  }
  onScopeDispose(stop)
  return { start, stop }
}
