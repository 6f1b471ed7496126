import type { PageTarget } from '@/common/navigation/navigation'

const PAGES = new Map([
  ['detail', 'integral-mall-detail'],
  ['notices', 'integral-mall-noticeDetails'],
])

/** The last two pieces of a banner's link name a page and what it shows; the mall knows two of them. */
export function bannerTarget(url: string): PageTarget | undefined {
  const [page = '', id = ''] = url.split('/').slice(-2)
  const name = PAGES.get(page)
  return name && id ? { name, params: { id } } : undefined
}
