import { t } from '@/common/i18n/i18n'
import type { ShareConfig } from '@/common/stores/sys/sys.store'
import type { ShareMessage } from '@/contracts/sharing'

export interface Channel {
  key: 'pengyouquan' | 'weixin' | 'qzone' | 'xinlang' | 'knowladge' | 'copy'
  platform: NonNullable<ShareMessage['platform']>
  /** 0: a single chat. */
  flag?: 0 | 1
  /** How the share counters name it. */
  target?: number
  /** The company's switch for it; the link is on where the page lists it. */
  rule?: keyof ShareConfig
  icon: string
  tone: string
}

/** Rules hold numbers, or the same as text. */
const isOn = (value: unknown) => Number(value) === 1
/** Whether the company's members share anything at all: otherwise there is nothing to open the sheet for. */
export const isSharingOpen = ({ switchOpen }: ShareConfig): boolean => isOn(switchOpen)

/** In the order of their labels. */
const CHANNELS: Channel[] = [
  {
    key: 'pengyouquan',
    platform: 'wechat',
    flag: 1,
    target: 3,
    rule: 'weChatFriend',
    icon: 'group',
    tone: 'success',
  },
  {
    key: 'weixin',
    platform: 'wechat',
    flag: 0,
    target: 4,
    rule: 'weChat',
    icon: 'comment',
    tone: 'success',
  },
  { key: 'qzone', platform: 'qq', target: 0, rule: 'qq', icon: 'star-full', tone: 'warn' },
  { key: 'xinlang', platform: 'weibo', target: 1, rule: 'blog', icon: 'news', tone: 'danger' },
  { key: 'knowladge', platform: '', rule: 'ask', icon: 'question', tone: 'theme' },
  { key: 'copy', platform: '', icon: 'link', tone: 'plain' },
]

/** Labels of the ways to share, by position: moments, chat, QQ, microblog, Q&A, link, poster, community. */
const shareItemList = (): string[] =>
  ['moments', 'chat', 'qq', 'microblog', 'ask', 'link', 'poster', 'community'].map((way) => t(`mrl.share.way.${way}`))

/** What the sheet offers; `listed` are the keys that the page asks for, none meaning all. */
export function openChannels(
  config: ShareConfig,
  listed: readonly string[],
  isAskHidden: boolean,
): (Channel & { label: string })[] {
  const labels = shareItemList()
  return CHANNELS.map((channel, index) => ({ ...channel, label: labels[index]! })).filter(({ key, rule }) => {
    if (key === 'knowladge' && isAskHidden) return false
    return rule ? isOn(config[rule]) && (!listed.length || listed.includes(key)) : listed.includes(key)
  })
}
