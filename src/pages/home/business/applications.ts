import { openPage } from '@/common/navigation/navigation'
import type { ApplicationEntry } from '@/contracts/engine'

/** Pages behind the applications that a home offers, by their keys. */
const PAGES: Record<string, string> = { course: '/home/course', subject: '/home/subject', exam: '/home/exam', knowledge: '/home/knowledge', ask: '/home/ask', ranking: '/rank', news: '/home/new', download: '/profile/download' }

export async function toLink({ key }: ApplicationEntry): Promise<void> {
  const page = PAGES[key]
  if (page) await openPage(page)
}
