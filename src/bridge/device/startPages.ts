import { currentPage } from '@/common/navigation/navigation'
import { root } from '@/common/root'

const START_PAGES = ['prestart', 'startAD', 'guide']

/** These pages lead on by themselves, and would take away whatever opens meanwhile. */
export const isStarting = (): boolean => !root.initLoading || START_PAGES.includes(String(currentPage().name))
