import { t } from '@/common/i18n/i18n'
import type { EnjoyType } from './knowledge.types'

const NAMES = ['mrl.199225', 'mrl.104554', 'mrl.199227']
const TITLES = ['mrl.197392', 'mrl.104551', 'mrl.197394']

/** What kind of account it is; nothing told: a person's. */
export const enjoyTypeName = (type: EnjoyType = 0): string => t(NAMES[type] ?? NAMES[0]!)
export const sharerTitle = (type: EnjoyType = 0): string => t(TITLES[type] ?? TITLES[0]!)
