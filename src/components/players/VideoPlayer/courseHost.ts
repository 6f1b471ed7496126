import { inject, type Component } from 'vue'
import type { CourseBus } from './player.types'

/** What a course page provides to the players inside it. Players elsewhere do without. */
export function useCourseHost() {
  const nothing = () => undefined
  return {
    courseBus: inject<CourseBus>('courseBus', { on: nothing, off: nothing, emit: nothing }),
    /** Members note what they see here. */
    takesNotes: inject('takesNotes', false),
    /** The course must still be bought. */
    needPay: inject<() => boolean>('needPay', () => false),
    /** The page needs an upright screen now. */
    needSwitchVertical: inject<() => boolean | undefined>('needSwitchVertical', nothing),
    /** The chapter catalogue, for the drawer over a full screen: props `needPay`, `onlyShowCatalog`, `selectCatalog`; emits "clickChapter". */
    chapterCatalog: inject<Component | undefined>('chapterCatalog', undefined),
  }
}
