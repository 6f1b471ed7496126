/*
 * Maps a navigation entry's code to its icon and to the page that a tap opens. Both lookups try
 * OWN first and fall back to the shared navigation block.
 */
import { openPage, type PageTarget } from '@/common/navigation/navigation'
import { pageOf, showImg } from '~/packages/saas-components/blocks/AppQuickNav/quickNav'

/** What only an organisation's home leads to, with its icons; the rest is as in the navigation block of the business homes. */
const OWN: Record<string, { icon: string; to: (name: string) => string | PageTarget }> = {
  course: {
    icon: 'icon-com-course',
    // Courses and subjects share one list page and differ in type, "0" here and "2" below; the
    // entry's name becomes the title.
    to: (title) => ({ name: 'newAndHotList', query: { title, type: '0', orderBy: '1' } }),
  },
  special: {
    icon: 'icon-com-subject',
    to: (title) => ({ name: 'newAndHotList', query: { title, type: '2', orderBy: '1' } }),
  },
  activity: { icon: 'icon-com-calendar', to: () => '/activity/home' },
  live: { icon: 'icon-com-live', to: () => '/live/index' },
  knowledge: { icon: 'icon-com-knowledge', to: () => '/home/knowledge' },
  competition: { icon: 'icon-com-trophy', to: () => '/home/match/index' },
  download: { icon: 'icon-com-download', to: () => '/profile/download' },
}

export const iconOf = (code: string): string | undefined => OWN[code]?.icon ?? showImg({ code }).icon

export async function routerGo(code: string, name: string): Promise<void> {
  // When neither source yields a page for the code, the tap does nothing.
  const page = OWN[code]?.to(name) ?? pageOf(code, '')
  if (page) await openPage(page)
}
