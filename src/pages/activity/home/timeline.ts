import { toDate } from '@/common/format/dates'
import { t } from '@/common/i18n/i18n'
import type { ActivityHomeItem } from './activity.api'

export interface ActivityGroup { key: string; label: string; rows: ActivityHomeItem[] }
const DAY = 86_400_000

/** What runs comes first, then today and tomorrow by their starts, then everything later. A row that came twice shows once. */
export function groupRows(rows: readonly ActivityHomeItem[], now = Date.now()): ActivityGroup[] {
  const groups = new Map<string, ActivityGroup>()
  const seen = new Set<string>()
  const today = new Date(now).setHours(0, 0, 0, 0)
  const dayOf = (time: number) => Math.floor((new Date(time).setHours(12, 0, 0, 0) - today) / DAY)
  for (const row of [...rows].sort((a, b) => a.startTime - b.startTime)) {
    const id = `${row.dataType}-${row.id}`
    if (seen.has(id)) continue
    seen.add(id)
    const day = dayOf(row.startTime)
    const [key, label] = row.startTime <= now ? ['inProgress', t('mrl.105061')]
      : day < 2 ? [String(row.startTime), `${t(day ? 'mrl.103652' : 'mrl.186634')} ${toDate(row.startTime, 'HH:mm')}`] : ['comeUp', t('mrl.activity.comeUp')]
    const group = groups.get(key!) ?? { key: key!, label: label!, rows: [] }
    groups.set(key!, group)
    group.rows.push(row)
  }
  return [...groups.values()]
}
