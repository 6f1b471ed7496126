import { onScopeDispose } from 'vue'
import { onSessionChange } from '@/common/identity/forget'
import { currentPage } from '@/common/navigation/navigation'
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

function closeAll(): void {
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
