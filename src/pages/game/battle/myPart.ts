import { onScopeDispose } from 'vue'
import { dispatch } from '@/common/dispatch'
import { onSessionChange } from '@/common/identity/forget'
import { currentPage } from '@/common/navigation/navigation'
import { hasContainer } from '@/common/platform/container'
import { quietly } from '@/common/quietly'
import { clearConfigData } from './pkConfig'
import { PkMessageType, pkSocket } from './pkSocket'

const PAGES = ['goPk', 'waitingGame', 'answerPage', 'pkResult']

/** The battle that the member takes part in, or has invited to. */
let record = ''
/** Over, or left already. */
export const endPart = (): void => void (record = '')
export function leaveBattle(): void {
  if (record) pkSocket.send({ type: PkMessageType.USER_LEAVE, recordId: record })
  endPart()
}
/** Nobody plays two at once. */
export function takePart(recordId: string): void {
  if (record !== recordId) leaveBattle()
  record = recordId
}

/** The member's own invitation has served, or is over: nobody is to find it on the clipboard. */
export function clearInvitation(): void {
  if (localStorage.getItem('pkInitiator') === '1' && hasContainer())
    quietly('clearClipboard', dispatch('callHandler', 'clearClipboard'))
  localStorage.removeItem('pkInitiator')
}

function closeAll(): void {
  clearInvitation()
  pkSocket.close()
  clearConfigData()
}
onSessionChange(() => {
  endPart()
  closeAll()
})

/** Whoever leaves the page by any road but to the `next` one leaves the battle; and outside its pages there is no line. */
export function useBattlePage(next?: string): void {
  onScopeDispose(() => {
    const to = String(currentPage().name)
    if (to !== next) leaveBattle()
    if (!PAGES.includes(to)) closeAll()
  })
}
