/*
 * Ties a timer and a reading place to one downloaded file: each save hands over the counted
 * seconds together with the place as it stands at that moment. Players report through `move`,
 * which also ticks the timer; document readers run `clock` and report their page through `turn`.
 * Page events and container hooks rest and resume a running clock until the scope ends.
 */
import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { addStudy, readStudy, type StudyRecord } from '@/bridge/offline/study'
import { sendWhenOnline } from '@/bridge/offline/upload'
import { dispatch } from '@/common/dispatch'
import { quietly } from '@/common/quietly'
import type { OffInfo } from '../offInfo'
import { useStudyTimer } from './useStudyTimer'

/** Runs while a document is read. Players tell by themselves where they stand; for them `stop` only keeps what was counted. */
export interface StudyClock {
  start: () => void
  stop: () => Promise<void>
}

/** The container calls them around its document readers. */
type Hooks = { docPauseCallBack?: () => void; docResumeCallBack?: () => void }

/**
 * With `noTimeFlag`, or when reading fails, the record is empty: both places then start at '0' and
 * the file still opens.
 */
async function findRecord(info: OffInfo): Promise<StudyRecord> {
  try {
    return info.noTimeFlag ? {} : await readStudy(info)
  } catch (error) {
    console.warn('offline record', error)
    return {}
  }
}

/** Keeps the time studied on a downloaded file, and where the member stopped. */
export function useOfflineStudy(info: OffInfo) {
  const place = { lessonLocation: '0' as string | number, resourceTotalTime: '0' as string | number }
  const timer = useStudyTimer({ save: (seconds) => addStudy(info, { seconds, ...place }), ended: sendWhenOnline })

  const whenRecord = findRecord(info).then((record) => {
    place.lessonLocation = record.lessonLocation ?? '0'
    place.resourceTotalTime = record.resourceTotalTime ?? '0'
    return record
  })

  function move(second: number, duration: number): void {
    place.lessonLocation = Math.floor(second)
    // A duration of 0 or NaN falls back to `info.totalTime`; 90.7 seconds become 90.
    place.resourceTotalTime = Math.floor(duration || info.totalTime)
    if (!info.noTimeFlag) timer.tick()
  }

  const turn = (page: number) => void (place.lessonLocation = page)

  let isReading = false
  const clock: StudyClock = {
    start() {
      isReading = !info.noTimeFlag
      if (isReading) timer.start()
    },
    stop() {
      isReading = false
      return timer.stop()
    },
  }
  // Leaves `isReading` as it is: `goOn` needs it to tell a resting clock from one that `stop` has
  // ended.
  const rest = () => void timer.stop()
  const goOn = () => {
    if (isReading) timer.start()
  }
  useEventListener(document, 'pause', rest)
  useEventListener(document, 'resume', goOn)
  const hooks = window as Hooks
  Object.assign(hooks, { docPauseCallBack: rest, docResumeCallBack: goOn })

  const tellScene = (scene: 'course' | 'knowledge' | '') =>
    quietly('watermark', dispatch('callHandler', 'setWaterMaskPath', scene))
  if (info.type === 'course' || info.type === 'knowledge') tellScene(info.type)
  onScopeDispose(() => {
    // The hooks sit on `window` and would outlive the page, still calling its timer.
    delete hooks.docPauseCallBack
    delete hooks.docResumeCallBack
    tellScene('')
  })
  return { clock, whenRecord, move, turn }
}
