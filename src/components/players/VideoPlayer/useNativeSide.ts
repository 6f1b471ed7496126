import { useIntervalFn } from '@vueuse/core'
import { ref, watch, type Ref, type ShallowRef } from 'vue'
import { isCovered } from '@/common/navigation/backToClose'
import type { NativePlayerEvent } from '@/contracts/players'
import { useCourseHost } from './courseHost'
import type { AnyPlayer, NativePlayerCalls, NativePlayerEvents, PlayerEvents } from './player.types'
import type { Tell } from './usePlayback'

export type Sheet = '' | 'settings' | 'rate' | 'shortcuts' | 'catalogue'
type Own = Omit<NativePlayerEvents, keyof PlayerEvents>

interface Host {
  player: ShallowRef<AnyPlayer | undefined>
  landscape: { landscapeorientation: Ref<boolean>; toggle: () => void; leave: () => void }
  tell: Tell
  /** The learner has answered the phone's question whether somebody is there. */
  continueStudy: () => void
  readSettings: (event: NativePlayerEvent) => void
}

/** What goes between the page and the phone's own player beside the playing itself. With the web player all of it does nothing. */
export function useNativeSide({ player, landscape, tell, continueStudy, readSettings }: Host) {
  const { courseBus } = useCourseHost()
  const sheet = ref<Sheet>('')
  const native =
    <K extends keyof NativePlayerCalls>(name: K) =>
    (...args: Parameters<NativePlayerCalls[K]>): void => {
      const call = player.value?.[name] as ((...all: unknown[]) => void) | undefined
      call?.(...args)
    }
  const { landscapeorientation } = landscape
  /** The phone draws its player over the web view: it steps back for whatever covers the page, also for what was there first. */
  let isAsked = false
  let isBehind = false
  const hasToStepBack = () => isAsked || (isCovered() && !landscapeorientation.value)
  function place(): void {
    isBehind = hasToStepBack()
    native('controlButtonClick')(isBehind ? 0 : 1)
  }
  const controlButtonClick = (isOpen: boolean) => {
    isAsked = isOpen
    place()
  }
  watch(() => sheet.value !== '', controlButtonClick)
  /** By itself: when it is loaded, and when it is told to close its catalogue. */
  const comesInFront = () => void (isBehind = false)
  useIntervalFn(() => {
    if (player.value && 'controlButtonClick' in player.value && hasToStepBack() !== isBehind) place()
  }, 200)

  const on: { [K in keyof Own]: (...args: Own[K]) => void } = {
    fullscreen: landscape.toggle,
    videoBack: () => (landscapeorientation.value ? landscape.leave() : tell('videoBack')),
    videoChangeAudio: () => tell('videoChangeAudio'),
    timeoutCallback: continueStudy,
    timeoutReset: () => tell('timeoutReset'),
    clickKnowledgeSegment: () => tell('showSegmentModal'),
    clickInteractiveLearningSkip: () => tell('skip'),
    clickBarrageAddOne: (item) => tell('clickBarrageAddOne', item),
    openShareModal: () => courseBus.emit('toParentEvent', { type: 'openShareModal' }),
    playNextSection: () => courseBus.emit('toParentEvent', { type: 'playSection', value: 'next' }),
    playAgain: () => courseBus.emit('toParentEvent', { type: 'playSection', value: 'current' }),
    startPip: () => courseBus.emit('toParentEvent', { type: 'startPip' }),
    exitPip: () => courseBus.emit('toParentEvent', { type: 'exitPip' }),
    showCatalog: () => void (sheet.value = 'catalogue'),
    openSettingModal(event) {
      readSettings(event)
      sheet.value = 'settings'
    },
    addNote(note) {
      if (!note.addNote && landscapeorientation.value) landscape.leave()
      courseBus.emit('toParentEvent', {
        type: 'addNote',
        value: note.addNote ? { addNote: true, currentTime: Math.floor(Number(note.currentTime) || 0) } : note,
      })
      // It has stepped back, as for a sheet; notes stand below it.
      place()
    },
  }
  return {
    sheet,
    on,
    native,
    controlButtonClick,
    comesInFront,
    closeCatalog(): void {
      sheet.value = ''
      native('closeCourseCatalog')()
      comesInFront()
    },
    calls: {
      controlButtonClick,
      updateCompletedProgress: native('updateCompletedProgress'),
      showWillEnterInteractiveTip: native('showWillEnterInteractiveTip'),
      showInteractiveQuizzes: native('showInteractiveQuizzes'),
      closeInteractiveModal: native('closeInteractiveModal'),
      showKnowledgeSegment: native('showKnowledgeSegment'),
      showTipInPip: native('showTipInPip'),
      addBarrageList: native('addBarrageList'),
    },
  }
}
export type NativeSide = ReturnType<typeof useNativeSide>
