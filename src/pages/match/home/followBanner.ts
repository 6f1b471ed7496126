import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openThing } from '@/common/navigation/openThing'

/** The end of the page's path, which itself may stand behind a "#". */
const idIn = (address: string) => /detail\/(?:[^?#]*\/)?([^/?#]+)/.exec(address)?.[1] ?? ''

/** Administrators paste addresses of the computer's pages: competitions and courses have a page here as well. */
export async function followBanner(url?: string): Promise<void> {
  if (!url) return
  if (url.includes('microclass/detail')) return void (await openThing('competition', idIn(url)))
  if (url.includes('study/course/detail')) return void (await openThing('course', idIn(url)))
  await alertBox({ title: t('mrl.105046'), message: t('mrl.1065791'), confirmButtonText: t('mrl.105045') })
}
