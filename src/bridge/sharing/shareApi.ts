import { toast } from '@/common/feedback/feedback'
import { t } from '@/common/i18n/i18n'
import type { ShareMessage } from '@/contracts/sharing'
import { plugin } from '../container'
import './ownTexts'

const MISSING = { qq: 'mrl.186562', weibo: 'mrl.186563' } as const
/** A share that the member can't make is neither done nor failed: nobody counts it. */
const never = () => new Promise<never>(() => undefined)

async function toWechat(message: ShareMessage): Promise<void> {
  const clients = plugin('share')
  let isThere: boolean
  try {
    isThere = await clients.isInstalled('wechat')
  } catch (error) {
    console.warn('WeChat', error)
    toast(t('mrl.186561'))
    return never()
  }
  if (!isThere) return never()
  const { flag, url: webpageUrl = '' } = message
  await clients.share('wechat', {
    ...message,
    media: { type: window.Wechat?.Type.WEBPAGE, webpageUrl },
    scene: flag === 0 ? 'session' : 'timeline',
  })
}

async function toClient(client: 'qq' | 'weibo', message: ShareMessage): Promise<void> {
  const clients = plugin('share')
  if (!(await clients.isInstalled(client))) {
    toast(t(MISSING[client]))
    return never()
  }
  await clients.share(client, {
    ...message,
    image: message.thumb,
    ...(client === 'qq' && { scene: 'zone', type: 'news' }),
  })
  toast(t('mrl.186558'))
}

/** Settles once the client has taken the message; without a client to share to there is nothing to do. */
export async function shareApi(
  message: ShareMessage = { title: '', description: '', thumb: '', url: '', flag: 0 },
): Promise<void> {
  if (message.platform === 'wechat') await toWechat(message)
  else if (message.platform) await toClient(message.platform, message)
}
