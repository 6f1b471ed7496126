/*
 * Finds the icon, the text and the page of an entry in the study application block. Icon and page
 * hang on the entry's key: a key in the table of own pages takes both from there, while any other
 * takes its icon from the engine's pictures and is opened through the `toLink` action. The text is
 * found separately, by the i18n key.
 */
import { alertBox } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { dispatchHere, stillHere } from '@/common/navigation/stillHere'
import { whenRules } from '@/common/session/session'
import { useSysStore } from '@/common/stores/sys/sys.store'
import type { ApplicationEntry } from '@/contracts/engine'
import { imageOf } from '../../../engine/blocks/AppApplication/applicationIcons'

export interface StudyApplicationEntry extends ApplicationEntry {
  /**
   * Wins over the icon that belongs to the key, unless it is empty.
   */
  iconImage?: string
  /** For the style of turning pictures. */
  image?: string
  /** It may carry a count. */
  dot?: boolean
  /** 10: workflows count too. */
  source?: number[]
}

/** What members have for themselves: icon and page. Companies choose from it for "me"; where they composed none, all of it stands there. */
const OWN: Record<string, [icon: string, page: string]> = {
  agency: ['task', '/task/todo'],
  download: ['download', '/profile/download'],
  'classroom-book': ['calendar', '/classroom-book'],
  'my-medal': ['medal', '/medal-wall/index'],
  'my-study': ['book', '/center/student/study'],
  'my-activity': ['flag', '/center/student/activity'],
  integral: ['coin', '/center/student/integral'],
  certificate: ['certificate', '/profile/mycert'],
  collection: ['bookmark', '/profile/myCollection'],
  'my-package': ['folder', '/center/student/learning-package'],
  order: ['list', '/knowledge-operation/my-order'],
  'my-coin': ['coin', '/knowledge-operation/my-coin'],
  'lottery-record': ['gift', '/lottery-record'],
  competition: ['trophy', '/match/my-join'],
  'game-exam': ['smile', '/game/index'],
  reward: ['heart', '/profile/reward'],
  'my-time': ['clock', '/profile/mystudytime'],
  'my-ask': ['comment', '/profile/myAsk'],
  'my-approval': ['check-circle', '/profile/myApproval'],
  'my-position': ['user', '/profile/jobs'],
  'duty-study': ['shield', '/profile/talent/duty-study'],
  'group-study': ['group', '/profile/talent/group-study'],
  'knowledge-map': ['knowledge', '/knowledge-map'],
  'my-match': ['trophy', '/profile/match'],
  'integral-mall': ['gift', '/integral-mall/index'],
  'mall-order': ['list', '/profile/mall-order'],
  address: ['location', '/profile/address'],
  notice: ['bell', '/profile/notice'],
  invoice: ['file', '/knowledge-pay/my-invoice'],
  'after-sale': ['history', '/knowledge-pay/my-after-sale'],
}

/** Class of an icon, or the stored picture. */
export const iconOf = (entry: StudyApplicationEntry): string =>
  entry.iconImage || (OWN[entry.key] ? `icon-com-${OWN[entry.key]![0]}` : imageOf({ key: entry.key }))

/** What these keys say elsewhere isn't what the member finds here. */
const IN_CENTRE = 'mrl.app.center.application.'
/**
 * Keyed by what follows the prefix: "mrl.app.center.application.my.coin" is cut to "my.coin" and
 * becomes "mrl.103511".
 */
const OTHER_KEYS: Record<string, string> = {
  'classroom.book': 'mrl.102068',
  'into.apply-live': 'mrl.106555',
  'into.live-manage': 'mrl.199860',
  'my.order': 'mrl.102086',
  'my.coin': 'mrl.103511',
}
/**
 * The prefix is tested before it is cut off, since `slice` would shorten a foreign key just the
 * same. Keys without a replacement come back unchanged, and an entry without a key gives an empty
 * string.
 */
export const textKeyOf = ({ i18nKey = '' }: ApplicationEntry): string =>
  (i18nKey.startsWith(IN_CENTRE) ? OTHER_KEYS[i18nKey.slice(IN_CENTRE.length)] : undefined) ?? i18nKey

/**
 * Opens the entry's own page, or leaves the entry to `toLink` where the table has none. Medals are
 * the one case with a condition of its own.
 */
export async function openApplication(entry: ApplicationEntry): Promise<void> {
  const page = OWN[entry.key]?.[1]
  // Passes on the whole entry, because its key alone led to no page here.
  if (!page) return dispatchHere('toLink', entry)
  if (entry.key === 'my-medal') {
    // `medalIsOpen` is read only after the rules have been awaited; read earlier, it could still
    // hold a value from before they were known.
    await stillHere(whenRules())
    // With medals closed the member gets a notice, and the return keeps the page from opening.
    if (!useSysStore().medalIsOpen)
      return alertBox({
        message: `${t('mrl.309525546944040960')}${t('mrl.exclamation')}`,
        confirmButtonText: t('mrl.common.110620'),
      })
  }
  await openPage(page)
}
