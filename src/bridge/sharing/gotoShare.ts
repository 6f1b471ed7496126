/*
 * Takes a share from the chosen channel to the host, the counters and the behaviour report.
 * `gotoShare` starts these jobs without waiting, so each handles its own failures or leaves them
 * to what it calls. `forChannel` fits the message to the channel, `send` hands it to the host's
 * `shareApi`, and `countShare` runs once that has resolved. The link and the community add a step
 * of their own but go through `send` as well.
 */
import { dispatch } from '@/common/dispatch'
import { showFailure, toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import { openPage } from '@/common/navigation/navigation'
import { basePointNetRequest } from '@/common/reports/reports'
import { keepStored } from '@/common/stored'
import type { ShareMessage, ShareTemplate } from '@/contracts/sharing'
import { callHandler } from '../callHandler'
import { copyText } from '../device/copyText'
import type { Channel } from './channels'
import { namesOf } from './composeMessage'
import { sharedBy } from './sharedBy'
import { componentsResearchShareCount, componentsShareCount, doShareAskCount } from './sharing.api'

interface ShareSituation {
  /**
   * By name: `weibo` holds the text for the microblog, `bar` the one for a community post.
   */
  templates: Record<string, ShareTemplate>
  /** The page shows something of the community. */
  isAsk?: boolean
  /** The microblog then gets the title instead of the company's text. */
  isNewGenseeShare?: boolean
}

const addressOf = ({ url, media }: ShareMessage) => url || media?.webpageUrl || ''
const ARTICLE = 14

function forChannel(
  message: ShareMessage,
  { platform, flag }: Channel,
  { templates, isNewGenseeShare }: ShareSituation,
): ShareMessage {
  const address = addressOf(message)
  // Only an article that goes to a platform gets an address from `sharedBy`; the link and the
  // community have an empty `platform` and keep the plain one.
  const url = message.businessType === ARTICLE && platform ? sharedBy(address, platform) : address
  // Some containers read the one address, some the other.
  const media = message.media && { ...message.media, webpageUrl: url }
  const own = { ...message, flag, platform, url, media }
  // QQ loses the description. The microblog gets one text as both title and description, empty
  // when the company has no template.
  if (platform === 'qq') return { ...own, description: '' }
  if (platform !== 'weibo') return own
  const text = isNewGenseeShare ? message.title : (templates.weibo?.content ?? '')
  return { ...own, title: text, description: text }
}

/** A share that isn't counted is no reason to trouble the member. */
async function countShare(
  { id, businessType }: ShareMessage,
  target: number | undefined,
  isAsk = false,
): Promise<void> {
  // Entries that don't apply are falsy values, which `Promise.all` accepts like finished promises.
  // The counter has its own numbers: business type 1 is sent as 0, type 2 as 2.
  const counts = [
    isAsk && doShareAskCount(id ?? ''),
    id &&
      (businessType === 1 || businessType === 2) &&
      componentsShareCount({ courseId: id, businessType: businessType === 1 ? 0 : 2, target, clientType: 1 }),
    id && businessType === 6 && componentsResearchShareCount(id),
  ]
  await Promise.all(counts).catch((error: unknown) => console.warn('请求失败！原因如下:', error))
}

async function post(message: ShareMessage, { templates }: ShareSituation): Promise<void> {
  const text = templates.bar?.content ?? ''
  keepStored('askShareData', message, sessionStorage)
  try {
    // The article must be in place before the editor opens; if this fails, the page isn't opened
    // and the member sees why. A type that the community has no number for is sent as 0.
    await dispatch('SET_ARTICLE_ITEM', {
      content: text,
      text,
      defaultCoverImg: message.thumb ?? '',
      shareObjectId: message.id ?? '',
      shareType: namesOf(message).ask ?? 0,
      shareTitle: message.title,
    })
    await openPage({ name: 'writeArticl', params: { handleFlag: 'new', typeFlag: 'share', id: message.id } })
  } catch (failure) {
    showFailure(failure)
  }
}

const copy = (link: string) =>
  copyText(link).then(
    () => toast(t('mrl.105172')),
    (error: unknown) => {
      console.warn('复制失败,请手动选择复制。', error)
      toast(t('mrl.103971'))
    },
  )

async function send(message: ShareMessage, target: number | undefined, isAsk?: boolean): Promise<void> {
  try {
    await callHandler('shareApi', message)
  } catch (error) {
    console.warn('分享失败：', error)
    // Browsers and messengers have nothing to share with.
    if (error === undefined && message.platform) toast(t('mrl.105063'))
    return
  }
  // Not reached when the host rejects, nor when `shareApi` stays pending because the client isn't
  // installed.
  await countShare(message, target, isAsk)
}

/** `message` is one that `composeMessage` has made. */
export function gotoShare(message: ShareMessage, channel: Channel, situation: ShareSituation): void {
  // The clipboard opens only to the tap itself, so this comes first.
  if (channel.key === 'copy') void copy(message.media?.webpageUrl || addressOf(message))
  // The community gets the message as composed, before `forChannel` changes it.
  if (channel.key === 'knowladge') void post(message, situation)
  // For the link and the community `shareApi` has no platform to serve and resolves at once, so on
  // native hosts they are counted too.
  void send(forChannel(message, channel, situation), channel.target, situation.isAsk)
  void basePointNetRequest({ action_type: 'share', business_type: namesOf(message).report ?? '', itemid: message.id })
}
