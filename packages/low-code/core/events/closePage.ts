import { leavePage } from '@/common/navigation/navigation'
import type { ActionPayload } from '@/contracts/lowCode'
import { isOpen } from '../openPages'
import type { LowCodePage } from '../page'
import { resolveAssignValue } from '../values/params'
import type { CompEventManager } from './CompEventManager'

/** Hands the page's values to the page that has opened it. */
export function setReturn(manager: CompEventManager, payload?: ActionPayload): void {
  const { opener, returnParams } = manager.page
  const context = manager.context(payload)
  opener?.returned?.(
    Object.fromEntries(returnParams.map((item) => [String(item.code ?? item.name), resolveAssignValue(context, item)])),
  )
}

/** Closes the dialog that shows the page; a page of its own is left, and with it whatever covers it. */
export async function closePage(page: LowCodePage): Promise<void> {
  if (!isOpen(page)) return
  const { opener } = page
  if (opener?.close) opener.close()
  else await leavePage()
}
