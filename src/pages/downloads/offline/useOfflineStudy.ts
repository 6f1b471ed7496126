import { useEventListener } from '@vueuse/core'
import { onScopeDispose } from 'vue'
import { addStudy, readStudy, type StudyRecord } from '@/bridge/offline/study'
import { sendWhenOnline } from '@/bridge/offline/upload'
import { dispatch } from '@/common/dispatch'
import type { OffInfo } from '../offInfo'
import { useStudyTimer } from './useStudyTimer'

/** Starts and stops with what is studied. */
export interface StudyClock { start: () => void; stop: () => Promise<void> }

/** The container calls them around its document readers. */
type Hooks = { docPauseCallBack?: () => void; docResumeCallBack?: () => void }

const ASLEEP = 5000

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
  const isMedia = /^mp[34]$/.test(info.resType)
  const place = { lessonLocation: '0' as string | number, resourceTotalTime: '0' as string | number }
  const timer = useStudyTimer({
    save: (seconds) => addStudy(info, { seconds, ...place }),
    ended: sendWhenOnline,
    longestGap: isMedia ? ASLEEP : undefined,
  })
  const clock: StudyClock = info.noTimeFlag ? { start: () => undefined, stop: () => Promise.resolve() } : timer

  const whenRecord = findRecord(info).then((record) => {
    place.lessonLocation = record.lessonLocation ?? '0'
    place.resourceTotalTime = record.resourceTotalTime ?? (isMedia ? info.totalTime : '0')
    return record
  })

  /** A document is read from when it is opened; sound may go on in the background, its player tells. */
  let isReading = false
  const reading: StudyClock = {
    start() {
      isReading = true
      clock.start()
    },
    stop() {
      isReading = false
      return clock.stop()
    },
  }
  const rest = () => void (isMedia ? timer.record() : clock.stop())
  const goOn = () => { if (isReading && !isMedia) clock.start() }
  useEventListener(document, 'pause', rest)
  useEventListener(document, 'resume', goOn)
  const hooks = window as Hooks
  Object.assign(hooks, { docPauseCallBack: rest, docResumeCallBack: goOn })

  const tellScene = (scene: 'course' | 'knowledge' | '') => void dispatch('callHandler', 'setWaterMaskPath', scene).catch((error: unknown) => console.warn('watermark', error))
  if (info.type === 'course' || info.type === 'knowledge') tellScene(info.type)
  onScopeDispose(() => {
    delete hooks.docPauseCallBack
    delete hooks.docResumeCallBack
    tellScene('')
  })

  function move(second: number, duration: number): void {
    place.lessonLocation = Math.floor(second)
    if (Number.isFinite(duration)) place.resourceTotalTime = Math.floor(duration)
  }
  return { clock: reading, whenRecord, move }
}
