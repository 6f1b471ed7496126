import type { CountsByKind } from '../shared/tasks.api'
import { asMenu, offeredKinds, readCodes, type MenuEntry, type TaskPageParams } from '../shared/typeMenu'

/** Kinds that members take for one share an entry. */
export const LABELS: Record<string, string> = {
  0: 'mrl.105209',
  '8,13': 'mrl.107848',
  1: 'mrl.105055',
  2: 'mrl.105075',
  5: 'mrl.105124',
  '6,12': 'mrl.107948',
  3: 'mrl.203103',
  7: 'mrl.105212',
  4: 'mrl.105051',
  9: 'mrl.203050',
  17: 'mrl.409923249334521856',
  18: 'mrl.114323',
  14: 'mrl.252562310000939008',
  15: 'OJT',
  16: 'mrl.105174',
  19: 'mrl.440777394794663936',
  20: 'mrl.440777464441081856',
}
const kinds = {
  base: ['0', '8,13', '1', '2', '5', '6,12', '3', '7', '4', '9', '17', '18'],
  optional: ['14', '15', '16', '19', '20'],
}
const ARCHIVED = ['0', '8,13', '1', '2', '3', '7']

export const studyKinds = (params: TaskPageParams, isArchive = false): string[] =>
  isArchive ? ARCHIVED : offeredKinds(kinds, params)
export const studyMenu = (values: readonly string[], counts: CountsByKind): MenuEntry[] =>
  asMenu(values, LABELS, counts)

/** What the list is asked for until the member chooses: everything, or all that the block shows. */
export const kindsAtFirst = (params: TaskPageParams, offered: readonly string[]): string =>
  readCodes(params.type).length ? offered.slice(1).join() : ''
/** The service expects a comma after each when all are chosen by hand. */
export const kindsChosen = (value: string, offered: readonly string[]): string =>
  value === '0'
    ? offered
        .slice(1)
        .map((kind) => `${kind},`)
        .join('')
    : value

export const labelOf = (businessType: number): string =>
  LABELS[Object.keys(LABELS).find((value) => value.split(',').includes(String(businessType))) ?? '0']!
