import { upTo99 } from '@/common/format/numbers'
import { t } from '@/common/i18n/i18n'
import { readText } from '@/common/stored'
import type { CountsByKind } from './tasks.api'

export interface MenuEntry {
  /** Codes joined by commas; the first entry of a menu stands for all kinds. */
  value: string
  text: string
  /** "99+" above that. */
  totalNum?: number | string
}

/** What the block that leads to a task page was set up with. */
export interface TaskPageParams {
  /** The kinds that it shows; none: all. */
  type?: string | (string | null)[]
  /** JSON text: the kinds that its administrator may switch off. */
  option?: string
  /** JSON texts: whether members filter by the time of pushing, and by kind. */
  pushDateTime?: string
  taskType?: string
}

export const readCodes = (type: TaskPageParams['type']): string[] =>
  String(type ?? '')
    .split(',')
    .filter(Boolean)
/** Addresses are typed by people too: what isn't a list names no kind. */
const readOption = (option: string | undefined): Set<string> | undefined =>
  option === undefined
    ? undefined
    : new Set([readText<{ value?: number | string }[]>(option, [])].flat().map(({ value }) => String(value)))

interface Kinds {
  base: readonly string[]
  optional: readonly string[]
}

/**
 * Which kinds a menu offers. A block says which it shows, of those that could be switched off there; what could not be
 * switched is always wanted. `isWithheld`: a kind that is not forced upon a menu.
 */
export function offeredKinds(
  { base, optional }: Kinds,
  { type, option }: TaskPageParams,
  rename = (code: string) => code,
  isWithheld = (_code: string) => false,
): string[] {
  const named = readCodes(type)
  const switchable = readOption(option)
  const forced = switchable ? optional.filter((code) => !switchable.has(code) && !isWithheld(code)) : []
  const there = [
    ...base,
    ...optional.filter(
      (code) => !switchable || forced.includes(code) || (switchable.has(code) && named.includes(code)),
    ),
  ]
  const wanted = [...named.map(rename), ...forced]
  return wanted.length
    ? there.filter((value, at) => !at || value.split(',').some((code) => wanted.includes(code)))
    : there
}

export const countOf = (value: string, counts: CountsByKind): number | string =>
  upTo99(value.split(',').reduce((sum, code) => sum + (Number(counts[code]) || 0), 0))

export const asMenu = (values: readonly string[], labels: Record<string, string>, counts: CountsByKind): MenuEntry[] =>
  values.map((value) => ({ value, text: t(labels[value] ?? value), totalNum: countOf(value, counts) }))
