import { t } from '@/common/i18n/i18n'
import type { PlayerConfig, VideoSource } from '@/contracts/players'

/** Codes of the definitions that can be chosen. Code 4 is the sound alone. */
export const DEFINITIONS = { sd: 0, hd: 2, od: 11 } as const
export type DefinitionName = keyof typeof DEFINITIONS
export const nameOfDefinition = (code: number | undefined): DefinitionName | undefined =>
  (Object.keys(DEFINITIONS) as DefinitionName[]).find((name) => DEFINITIONS[name] === code)

/** Message keys, for renditions that the service leaves without a name. */
const LABELS: Record<number, string | undefined> = {
  [DEFINITIONS.sd]: 'mrl.202412',
  [DEFINITIONS.hd]: 'mrl.249517708440375296',
  [DEFINITIONS.od]: 'mrl.307053233791176704',
}
export const labelOfDefinition = ({ def, name }: Pick<VideoSource, 'def' | 'name'>): string =>
  name || t(LABELS[def] ?? '')

/** Labels of the rates that are offered, the fastest first, and the one at the start. */
export function readRates({ speed = {} }: PlayerConfig): { speed: string[]; usual: string } {
  const offered = Object.keys(speed)
    .sort()
    .reverse()
    .filter((rate) => rate !== 'select' && Number(speed[rate]))
  return { speed: offered.map((rate) => `${rate}X`), usual: `${speed.select ?? '1.0'}X` }
}
export const rateOf = (label: string): number => parseFloat(label) || 1

/** The rendition that is meant by a name, or the nearest below it that the video has. */
export function readDefinition(
  { definition = {} }: PlayerConfig,
  sources: readonly VideoSource[],
  wanted: string | undefined,
): number {
  const has = (name: DefinitionName) => sources.some(({ def }) => def === DEFINITIONS[name])
  const name = wanted && wanted in definition ? wanted : (definition.select ?? 'sd')
  if (name === 'od' && has('od')) return DEFINITIONS.od
  return name !== 'sd' && has('hd') ? DEFINITIONS.hd : DEFINITIONS.sd
}

export interface StoredSwitch {
  isShown: boolean
  isOn: boolean
}
/** The member's own choice ("1" on, "2" off) stands before the company's. Where nobody has chosen, nothing plays by itself, and the switch says so. */
export function readSwitch(configured: PlayerConfig['autoPlay'], stored: string | null): StoredSwitch {
  return { isShown: !configured || Number(configured.show) === 1, isOn: Number(stored ?? configured?.open) === 1 }
}
