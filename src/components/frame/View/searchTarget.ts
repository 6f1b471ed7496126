import { t } from '@/common/i18n/i18n'
import type { PageTarget } from '@/common/navigation/navigation'

/** The search names some lists apart from the pages that show them. */
const NAMED_APART: Record<string, string> = { subject: 'special', research: 'activity', match: 'competition' }

function titlesFor(kind: string, title: string): Record<string, string> {
  if (kind !== 'ask') return { [NAMED_APART[kind] ?? kind]: title }
  return { question: t('mrl.105086'), article: t('mrl.105081'), topic: t('mrl.105179'), expert: t('mrl.105102') }
}

/** Where the search icon of a list page leads: the app's search, opened for that list. */
export function searchTarget(kind: string, title: string, range?: Record<string, string>): PageTarget {
  return {
    path: `/fullSearch/${encodeURIComponent(kind)}`,
    query: { titleParams: JSON.stringify(range ?? titlesFor(kind, title)), id: '1' },
  }
}
