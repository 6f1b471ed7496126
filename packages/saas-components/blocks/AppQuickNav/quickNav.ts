/*
 * Turns the configured entries into what the quick navigation shows and opens. entriesOf drops the
 * excluded codes and adds the counts, showImg picks the image for an entry, and pageOf gives its
 * target. The entry's code is the key that ties the tables and counts together.
 */
import type { PageTarget } from '@/common/navigation/navigation'
import { readText } from '@/common/stored'

export interface QuickNavEntry {
  code: string
  img?: string
  name?: string
  i18nKey?: string
  /** Tasks that wait behind the entry. */
  msgCount?: number
}

/**
 * Entries with these codes are dropped whatever name or picture they have.
 */
const NEVER_SHOWN = ['mail', 'shop', 'knowledge', 'live', 'competition', 'special', 'course', 'activity']
const DEFAULT_PICTURE = 'images/quick-nav/quick-default.png'

/**
 * A new code needs a line here and one in PAGES: without the first it gets the grid icon, without
 * the second pageOf gives undefined.
 */
const ICONS: Record<string, string> = {
  ask: 'icon-com-question',
  news: 'icon-com-news',
  ranking: 'icon-com-rank',
  lottery: 'icon-com-gift',
  game: 'icon-com-trophy',
  'knowledge-operation': 'icon-com-share',
  'todo-tasks': 'icon-com-task',
  'study-tasks': 'icon-com-book',
  'skill-appraise': 'icon-com-certificate',
  'question-bank': 'icon-com-exam',
  'ai-coach': 'icon-com-assistant',
  'ai-practice': 'icon-com-microphone',
}

const PAGES: Record<string, string> = {
  ask: '/home/ask',
  news: '/home/new',
  ranking: '/rank',
  lottery: '/lottery-record',
  game: '/game/index',
  'knowledge-operation': '/home/knowledge-operation',
  'todo-tasks': '/task/todo',
  'study-tasks': '/task/study',
  'skill-appraise': '/paasrend/1675683069762457602',
  'question-bank': '/question-bank/index',
  'ai-coach': '/ai/coach',
  'ai-practice': '/ai/practice',
}

/** Administrators' entries come as a list or as its JSON text. */
export function entriesOf(regionCode: unknown, counts: Record<string, number>): QuickNavEntry[] {
  // Text is parsed with an empty list as the fallback, and null or undefined also count as empty.
  const entries = (typeof regionCode === 'string' ? readText(regionCode, []) : (regionCode ?? [])) as QuickNavEntry[]
  return entries
    .filter(({ code }) => !NEVER_SHOWN.includes(code))
    .map((entry) => ({ ...entry, msgCount: counts[entry.code] }))
}

/** An icon's class, or the picture that was uploaded. */
export const showImg = ({ img, code }: QuickNavEntry): { icon?: string; picture?: string } =>
  img && img !== DEFAULT_PICTURE ? { picture: img } : { icon: (!img && ICONS[code]) || 'icon-com-grid' }

/**
 * An empty branchId becomes undefined, so no empty value is passed on in the query.
 */
export const pageOf = (code: string, branchId: string): PageTarget | undefined =>
  PAGES[code] ? { path: PAGES[code], query: { branchId: branchId || undefined } } : undefined
