import { confirmBox } from '@/common/feedback/feedback'
import { dropMasks } from '@/common/feedback/masked'
import { t } from '@/common/i18n/i18n'
import { pagesInFront } from './openPages'
import type { LowCodePage } from './page'

let takeBack = () => {}
export function askToDrop(): Promise<boolean> {
  // The question would stand under the mask of what is on its way.
  dropMasks()
  return confirmBox({
    message: t('mrl.lowCode.dropQuestion'),
    confirmButtonText: t('mrl.lowCode.drop'),
    danger: true,
    until: new Promise<void>((resolve) => (takeBack = resolve)),
  })
}
/** What was on its way when the member was asked has arrived, or its page has gone: nothing is left to drop. */
export const takeBackQuestion = (): void => takeBack()

/** Whether the page holds words that the member has typed and not sent. */
export const hasUnsent = ({ unsent }: LowCodePage): boolean => [...unsent].some((isUnsent) => isUnsent())

/** Asks before what the member has typed is gone: into forms of this page, and of those that stand in it or over it. */
export async function mayDrop(page: LowCodePage | undefined = pagesInFront()[0]): Promise<boolean> {
  const pages = pagesInFront()
  const inside = page ? pages.slice(pages.indexOf(page)) : []
  return !inside.some(hasUnsent) || askToDrop()
}
