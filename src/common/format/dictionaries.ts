import { t } from '@/common/i18n/i18n'
import { LIVE_STATES } from './liveStates'

type Keys = Readonly<Record<number, string>>

/* Tables of message keys by code: whoever shows one translates it. */

/** Kinds of exam questions. */
export const q_type: Keys = {
  1: 'mrl.203022',
  2: 'mrl.203023',
  3: 'mrl.203024',
  4: 'mrl.203025',
  5: 'mrl.203026',
  6: 'mrl.203027',
  8: 'mrl.203028',
  10: 'mrl.203029',
}
/** The two answers of a true/false question. */
export const examCheck: Keys = { 0: 'mrl.105111', 1: 'mrl.203019' }
export const sexMap: Keys = { 0: 'mrl.105194', 1: 'mrl.105196' }

/* Tables of texts, built afresh on every call so that they follow the member's language. */

const all = (keys: readonly string[]) => keys.map((key) => t(key))
const byCode = (keys: Keys): Record<number, string> =>
  Object.fromEntries(Object.entries(keys).map(([code, key]) => [code, t(key)]))

/** Tabs of the activity lists; the position is the state that the list asks for. */
export const activityTabs = (): string[] => all(['mrl.104379', 'mrl.105058', 'mrl.105061', 'mrl.105074'])
/** Sections inside an activity of a class. */
export const activitySectionsBType = (): Record<number, string> =>
  byCode({ 1: 'mrl.105054', 2: 'mrl.202417', 3: 'mrl.105199' })
/** By the value of `required`. */
export const iscompulsory = (): string[] => all(['mrl.activity.optional', 'mrl.activity.required'])
export const finishStatus = (): string[] => all(['mrl.105136', 'mrl.105094'])
/** Tabs of the competition home. */
export const indexTabDatas = (): string[] =>
  all(['mrl.match.tab.competitions', 'mrl.match.tab.recommended', 'mrl.match.tab.works'])
export const lotteryStatus = (): string[] =>
  all(['mrl.lottery.state.open', 'mrl.lottery.state.processing', 'mrl.lottery.state.exchanged'])
/** Where a lottery came from, for records that don't name it. */
export const org = (): string[] => all(['mrl.lottery.source.mall', 'mrl.lottery.source.branch'])

/* Labels of the coin records, the same in every language. */
const coinTradeType: Keys = {
  1: '分配',
  2: '发行',
  3: '订阅',
  4: '打赏',
  5: '退款 ',
  6: '会员卡',
  7: '课程',
  8: '专题',
  11: '班级',
  12: '多类型',
  13: '充值',
  14: '兑换卡',
  15: '注销',
  17: 'Sorvek',
  18: '清零',
  19: '回收',
}
const coinType: Keys = { 1: '收入', 2: '支出' }
const coinTables = { coinTradeType, coinType }

/** The label of a value in one of the coin tables, or no text. */
export const typeToText = (value: number | string | null | undefined, table?: keyof typeof coinTables): string =>
  (table && coinTables[table]?.[Number(value)]) || ''

// No page needs these yet.

/** Kinds of practice questions. */
export const queType: Keys = { 0: 'mrl.105112', 1: 'mrl.105113', 3: 'mrl.396899129017634816' }

/** Filter of the lottery records: all, then states 0, 1 and 2. */
export const selectStatus = (): string[] => [t('mrl.104379'), ...lotteryStatus()]

export const genseeStatus = (): Record<number, string> =>
  Object.fromEntries(Object.entries(LIVE_STATES).map(([code, mark]) => [code, t(mark!.text)]))
export const homeStatus = genseeStatus
