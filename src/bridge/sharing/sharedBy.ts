import { root } from '@/common/root'

/** Where a link to an article was shared. */
export const SHARED_IN = { wechat: 0, qq: 1, weibo: 2, link: 3 } as const

/** Links to articles tell who shared them, and where; once, however often they are passed on. */
export function sharedBy(link: string, channel: keyof typeof SHARED_IN): string {
  const { id } = root.global.currentUser ?? {}
  const [, query = ''] = link.slice(link.indexOf('#') + 1).split('?')
  if (!link || !id || new URLSearchParams(query).has('memberId')) return link
  const own = new URLSearchParams({ memberId: id, source: String(SHARED_IN[channel]) })
  return `${link}${link.slice(link.indexOf('#') + 1).includes('?') ? '&' : '?'}${own}`
}
