import { t } from '@/common/i18n/i18n'
import type { TaskCounts, TeamTaskRecord } from '../team.api'
import { teamKindName, urgeTypeOf } from './taskStates'

const asText = (text: string) => text.replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

export const namesOf = ({ memberName }: TeamTaskRecord): string[] => (memberName || '').split(',').filter(Boolean)

/** "3 人未完成：林夏, 马东, 唐怡"; names are members' words. */
export function tellWaiting(names: readonly string[]): string {
  return names.length
    ? `<span class="themeColor-color">${names.length}</span>${t('mrl.405553833587118080')}${t('mrl.colon')}${asText(names.join(', '))}`
    : ''
}

/** Of a choice, by the first of its numbers. */
export const kindLabel = (id: string): string => t(teamKindName(parseInt(id)) || 'mrl.director.kind.other')

/** Kinds of one name are one choice, whose id joins their numbers by commas. */
export function kindsOf(counts: TaskCounts): { id: string; name: string; note: number }[] {
  const choices: ReturnType<typeof kindsOf> = []
  for (const [id, count] of Object.entries(counts)) {
    if (!count) continue
    const name = kindLabel(id)
    const same = choices.find((choice) => choice.name === name)
    if (same) Object.assign(same, { id: `${same.id},${id}`, note: same.note + count })
    else choices.push({ id, name, note: count })
  }
  return choices
}

/** The page that reminds everybody who hasn't finished a task of the team. */
export function reminderOf(task: TeamTaskRecord, department: number) {
  const { businessId, businessType } = task
  return {
    name: 'directorStudyReminder',
    query: { type: urgeTypeOf(businessType) },
    params: {
      businessId,
      count: namesOf(task).length || undefined,
      taskName: task.name || task.aggBusinessInfo?.name,
      currentType: businessType,
      department,
    },
  }
}
