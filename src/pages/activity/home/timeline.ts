import { now as serverTime } from '@/common/clock'
import { toDate } from '@/common/format/dates'
import { daysBetween } from '@/common/format/time'
import { t } from '@/common/i18n/i18n'
import type { ActivityHomeItem } from './activity.api'

export interface ActivityGroup {
  key: string
  label: string
  rows: ActivityHomeItem[]
}

/** `dataGroup` of what the server lists as running: some began before their time, some have none. */
export const RUNNING = 0

/** What runs comes first, then today and tomorrow by their starts, then everything later. A row that came twice shows once. */
export function groupRows(rows: readonly ActivityHomeItem[], now = serverTime()): ActivityGroup[] {
  const groups = new Map<string, ActivityGroup>()
  const seen = new Set<string>()
  const isRunning = ({ dataGroup, startTime }: ActivityHomeItem) => dataGroup === RUNNING || startTime <= now
  for (const row of [...rows].sort(
    (a, b) => Number(isRunning(b)) - Number(isRunning(a)) || a.startTime - b.startTime,
  )) {
    const id = `${row.dataType}-${row.id}`
    if (seen.has(id)) continue
    seen.add(id)
    const day = daysBetween(new Date(now), new Date(row.startTime))
    const [key, label] = isRunning(row)
      ? ['inProgress', t('mrl.105061')]
      : day < 2
        ? [String(row.startTime), `${t(day ? 'mrl.103652' : 'mrl.186634')} ${toDate(row.startTime, 'HH:mm')}`]
        : ['comeUp', t('mrl.activity.comeUp')]
    const group = groups.get(key!) ?? { key: key!, label: label!, rows: [] }
    groups.set(key!, group)
    group.rows.push(row)
  }
  return [...groups.values()]
}
