import type { MedalRecord } from '@/common/api/medal.api'
import { t } from '@/common/i18n/i18n'

/** One level of a medal, as the wall and the popup get it. */
export interface Medal extends MedalRecord {
  name?: string
  /** 1: the member has it. */
  status?: number
  wearFlag?: number
  /** Of the level that the member has; what is worn goes by it. */
  memberMedalRecordId?: string | null
  /** What the level asks for, and how far the member is. */
  levelQuantity?: number
  upperLimitUnit?: string
  totalTriggerCount?: number
  levelGrowth?: number
  desc?: string
  medalCount?: number
  /** How many have it, and as which of them the member got it. */
  maxRankingPosition?: number
  rankingPosition?: number
}

/** Given by hand: there is nothing to count. */
export const AWARDED = 13
/** What a medal counts, by its kind: the bare words, and a sentence with the count and its unit. */
const CONDITIONS: Record<number, [conditionText: string, cardDesc: string] | undefined> = {
  1: ['mrl.310575754503131136', 'mrl.310575789382963200'],
  2: ['mrl.310575963157172224', 'mrl.310575855569080320'],
  3: ['mrl.310576008568901632', 'mrl.310576043692003328'],
  4: ['mrl.101939', 'mrl.310576113036431360'],
  5: ['mrl.310576159169581056', 'mrl.310576194712113152'],
  6: ['mrl.310576240702656512', 'mrl.310576274684907520'],
  7: ['mrl.310576312890822656', 'mrl.310576346864685056'],
  8: ['mrl.310576391831818240', 'mrl.310576432080359424'],
  9: ['mrl.310576469250281472', 'mrl.310576502003601408'],
  10: ['mrl.310576538938642432', 'mrl.310576584228737024'],
  11: ['mrl.310576624397586432', 'mrl.310576670069362688'],
  12: ['mrl.310576712146620416', 'mrl.310576752906866688'],
  [AWARDED]: ['', 'mrl.310566398705405952'],
}

export const getNameText = ({ name, medalName }: Medal): string => name || medalName || ''
export const nameWithLevel = (medal: Medal): string => `${getNameText(medal)} Lv.${medal.level ?? 1}`
export const getConditionText = ({ condition = 0 }: Medal): string => t(CONDITIONS[condition]?.[0] ?? '')
/** The message of that sentence. */
export const getCardDescEntry = ({ condition = 0 }: Medal): string => CONDITIONS[condition]?.[1] ?? ''
export const getCardDesc = (medal: Medal): string =>
  t(getCardDescEntry(medal), [medal.levelQuantity ?? 0, medal.upperLimitUnit ?? ''])
