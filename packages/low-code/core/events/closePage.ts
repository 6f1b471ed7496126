import { until } from '@vueuse/core'
import { leavePage } from '@/common/navigation/navigation'
import type { ActionPayload } from '@/contracts/lowCode'
import { isOpen } from '../openPages'
import type { LowCodePage } from '../page'
import { resolveAssignValue } from '../values/params'
import type { EventRun } from './action.types'

/** Hands the page's values to the page that has opened it. */
export function setReturn(manager: EventRun, payload?: ActionPayload): void {
  const { opener, returnParams } = manager.page
  const context = manager.context(payload)
  opener?.returned?.(
    Object.fromEntries(returnParams.map((item) => [String(item.code ?? item.name), resolveAssignValue(context, item)])),
  )
}

const ON_ITS_WAY = 1000
/** Closes the dialog that shows the page; a page of its own is left, and with it whatever covers it. Settles when it has gone. */
export async function closePage(page: LowCodePage): Promise<void> {
  if (!isOpen(page)) return
  const { opener } = page
  if (opener?.close) opener.close()
  else await leavePage()
  await until(() => isOpen(page)).toBe(false, { timeout: ON_ITS_WAY })
}
