import { t } from '@/common/i18n/i18n'

/* Each table is built afresh on every call, so that its labels follow the member's language: use them in a computed. */

const texts = (keys: Readonly<Record<number, string>>): Record<number, string> =>
  Object.fromEntries(Object.entries(keys).map(([code, key]) => [code, t(key)]))

/** Kind of an activity: its label and the style class of its item. Type 9 has no label of its own. */
export const businessType = (): Record<number, { name: string; ui: string }> => ({
  0: { name: t('mrl.1067696'), ui: 'mianshou' },
  1: { name: t('mrl.105054'), ui: 'kaoshi' },
  2: { name: t('mrl.105199'), ui: 'pinggu' },
  3: { name: t('mrl.105051'), ui: 'diaoyan' },
  4: { name: t('mrl.105059'), ui: 'zhibo' },
  5: { name: t('mrl.202417'), ui: 'zuoye' },
  6: { name: t('mrl.105089'), ui: 'qita' },
  7: { name: t('mrl.1067697'), ui: 'kaohekaoshi' },
  8: { name: t('mrl.203056'), ui: '在线课程' },
  10: { name: t('mrl.105059'), ui: 'zhibo' },
  11: { name: t('mrl.198051'), ui: 'daijiaohuodong' },
})

/** What stands before the title of a shared thing. */
export const shareType = (): Record<number, string> => ({
  ...Object.fromEntries(
    Object.entries(
      texts({
        1: 'mrl.105055',
        2: 'mrl.105075',
        3: 'mrl.105100',
        4: 'mrl.105059',
        5: 'mrl.105138',
        6: 'mrl.105051',
        8: 'mrl.105090',
        9: 'mrl.105086',
        10: 'mrl.105086',
        11: 'mrl.105079',
        14: 'mrl.105081',
      }),
    ).map(([code, label]) => [code, t('mrl.marked', [label]).trimStart()]),
  ),
  7: t('mrl.marked', ['APP']).trimStart(),
})

/** State of an activity or class: its label and the style of its badge. */
export const actStatusMap = (): Record<number, { text: string; bg: string }> => ({
  1: { text: t('mrl.1074170'), bg: 'tips-2' },
  2: { text: t('mrl.105157'), bg: 'tips-4' },
  3: { text: t('mrl.105153'), bg: 'tips-4' },
  4: { text: t('mrl.105162'), bg: 'tips-2' },
  5: { text: t('mrl.105229'), bg: 'tips-4' },
  6: { text: t('mrl.105161'), bg: 'tips-2' },
  7: { text: t('mrl.105247'), bg: 'tips-3' },
  8: { text: t('mrl.105144'), bg: 'tips-3' },
})

const FILTERS: [id: number | undefined, key: string][] = [
  [undefined, 'mrl.105209'],
  [8, 'mrl.105055'],
  [1, 'mrl.105054'],
  [7, 'mrl.1067697'],
  [2, 'mrl.105199'],
  [3, 'mrl.105051'],
  [4, 'mrl.105059'],
  [5, 'mrl.202417'],
  [9, 'mrl.104343'],
]
/** Choices of the activity filter; the one without an id is all. */
export const filterType = (): { id?: number; name: string }[] =>
  FILTERS.map(([id, key]) => ({ ...(id !== undefined && { id }), name: t(key) }))
