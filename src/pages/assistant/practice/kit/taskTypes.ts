/*
 * Lists the task types and gives the translated name of one; an unknown or absent type reads as
 * type 1.
 */
import { t } from '@/common/i18n/i18n'
import type { TaskType } from '../sparring.types'

export const TASK_TYPES: readonly TaskType[] = [1, 2, 3]
const NAMES: Record<number, string> = {
  1: 'mrl.107951',
  2: 'mrl.525143961774460928',
  3: 'mrl.397343307962912768',
}
export const getTaskType = (type: number | string | undefined): string => t(NAMES[Number(type)] ?? NAMES[1]!)
