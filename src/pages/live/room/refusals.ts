import { alertBox, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { currentPage, openPage } from '@/common/navigation/navigation'
import { keepStored } from '@/common/stored'

const BANNED = 10007
const NO_ENTRY = 20005
const FULL = '活动现场太火爆，已超过人数上限'

/** The second live service tells its reasons as texts, in a language of its own: all that the app brings count, and the tenant's. */
async function readTexts(): Promise<(key: string) => string[]> {
  const dictionaries = await Promise.all([import('../texts/zh_cn.json'), import('../texts/en.json')]).catch(() => [])
  return (key) => [t(key), ...dictionaries.flatMap((texts) => (texts.default as Record<string, string>)[key] ?? [])]
}

/** Says why the service lets the member not in, and goes where there is something to see. */
export async function tellRefusal(
  { code, text }: { code: number; text: string },
  id: string,
  query: Record<string, string | undefined>,
): Promise<void> {
  const replace = { replace: true }
  const from = currentPage()
  const textsOf = await readTexts()
  // Whoever has gone on meanwhile stays there.
  if (currentPage() !== from) return
  if (code === BANNED || (code === NO_ENTRY && textsOf('mrl.104039').includes(text)))
    return openPage('/activity/live-error/1', replace)
  if (code === NO_ENTRY) {
    if (textsOf('mrl.104040').includes(text)) {
      // For pages of the platform outside this app.
      keepStored('app.live.error', '1', sessionStorage)
      return openPage({ name: 'activity-live-introduce', params: { id, isOver: true }, query }, replace)
    }
    if (text === FULL) return openPage('/activity/live-error/2', replace)
    if (textsOf('mrl.104041').includes(text)) return alertBox({ title: t('mrl.105046'), message: t('mrl.104042') })
    if (textsOf('mrl.104044').some((part) => text.includes(part)))
      return alertBox({ title: t('mrl.105046'), message: t('mrl.104045') })
  }
  toast(text || t('mrl.live.noEntry'))
}
