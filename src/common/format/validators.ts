import { t } from '@/common/i18n/i18n'
import './ownTexts'

/** One input rule: its test, how many further arguments that takes, and what to say when it fails. */
export interface FormRule<Args extends unknown[] = []> {
  fn: (value: unknown, ...args: Args) => boolean
  readonly length: number
  /** In the member's language of the moment. */
  readonly message: string
}

const rule = <Args extends unknown[] = []>(key: string, fn: FormRule<Args>['fn'], length = 0): FormRule<Args> => ({
  fn,
  length,
  get message() {
    return t(key)
  },
})

const textOf = (value: unknown): string => (value === null || value === undefined ? '' : String(value))
const isBlank = (value: unknown): boolean => !textOf(value).trim()
const matches =
  (pattern: RegExp) =>
  (value: unknown): boolean =>
    pattern.test(textOf(value))
/** Most rules leave it to `required` whether something must be there at all. */
const blankOr =
  (test: (value: unknown) => boolean) =>
  (value: unknown): boolean =>
    isBlank(value) || test(value)

const SURROGATE_PAIR = /[\ud800-\udbff][\udc00-\udfff]/
/** Emoji in a text, for callers that remove them: also signs such as © and arrows. */
const EMOJI =
  /[\u0023-\u0039]\ufe0f?\u20e3|[\ud800-\udbff][\udc00-\udfff]|[\u2700-\u27bf\u3299\u3297\u303d\u3030\u24c2\u203c\u2049\u25aa\u25ab\u25b6\u25c0\u25fb-\u25fe\u00a9\u00ae\u2122\u2139\u2600-\u26ff\u2b05-\u2b07\u2b1b\u2b1c\u2b50\u2b55\u231a\u231b\u2328\u23cf\u23e9-\u23f3\u23f8-\u23fa\u2934\u2935\u2190-\u21ff]/g

const USER_NAME = /^[A-Za-z0-9`~!#$%^&*()_+{}":?><,./;'[\]=\-|\\！￥…（）—【】“”：？》《·，。、；‘’]+$/

const isPassword = (value: unknown): boolean => {
  const text = textOf(value)
  return (
    /^.{6,20}$/.test(text) &&
    !/^\d+$/.test(text) &&
    !/^[A-Za-z]+$/.test(text) &&
    !/^[^A-Za-z\d]+$/.test(text) &&
    !/[\u4e00-\u9fa5]/.test(text)
  )
}

export const formValidators = {
  /** Without white space at the ends; what isn't text comes back as it is. */
  trim: <T>(value: T): T => (typeof value === 'string' ? value.trim() : value) as T,
  trimAll: <T>(value: T): T => (typeof value === 'string' ? value.replace(/\s/g, '') : value) as T,

  required: rule('mrl.1074081', (value) => !isBlank(value)),
  idCard: rule('mrl.1065655', blankOr(matches(/^(\d{15}|\d{17}[\dXx])$/))),
  number: rule('mrl.1074082', blankOr(matches(/^-?(\d+|\d{1,3}(,\d{3})+)?(\.\d+)?$/))),
  chinese: rule('mrl.1074083', blankOr(matches(/^[\u4e00-\u9fa5]+$/))),
  digits: rule('mrl.1074084', blankOr(matches(/^\d+$/))),
  length: rule<[length: number]>(
    'mrl.213498955793829888',
    (value, length) => textOf(value).trim().length === length,
    1,
  ),
  minLength: rule<[least: number]>(
    'mrl.213498978766032896',
    (value, least) => isBlank(value) || textOf(value).trim().length >= least,
    1,
  ),
  /** White space doesn't count. */
  maxLength: rule<[most: number]>(
    'mrl.213498998529593344',
    (value, most) => textOf(value).replace(/\s/g, '').length <= most,
    1,
  ),
  lessThan: rule<[most: number]>('mrl.213499014992236544', (value, most) => Number(value) <= most, 1),
  min: rule<[least: number]>('mrl.213499036932640768', (value, least) => Number(value) >= least, 1),
  range: rule<[low: number, high: number]>(
    'mrl.213499057467953152',
    (value, low, high) => !value || (Number(value) >= low && Number(value) <= high),
    2,
  ),
  equalTo: rule<[other: unknown]>('mrl.213499074979172352', (value, other) => value === other, 1),
  /** A mobile number, also with its middle masked by the server. */
  phone: rule('mrl.213499088904261632', matches(/^1(\d{10}$|\d{2}\*{4}\d{4})/)),
  email: rule(
    'mrl.213499107006877696',
    blankOr((value) => textOf(value).length <= 100 && /^.+@.+\..+$/.test(textOf(value))),
  ),
  postcode: rule('mrl.213499120508342272', blankOr(matches(/^\d{6}$/)), 1),
  regexp: rule<[pattern: RegExp | string]>(
    'mrl.213499137717571584',
    (value, pattern) => isBlank(value) || textOf(value).search(pattern) >= 0,
    1,
  ),
  /** A number with at most that many decimal places. */
  keepDecimal: rule<[places: number]>(
    'mrl.213499155052630016',
    (value, places) => isBlank(value) || new RegExp(`^-?\\d+(\\.\\d{1,${places}})?$`).test(textOf(value)),
    1,
  ),
  checkPwd: rule(
    'mrl.213499177680900096',
    (value) => /^[A-Za-z\d@#$%^&_+].{5,19}$/.test(textOf(value)) && !/^(\d+|[A-Za-z]+)$/.test(textOf(value)),
  ),
  /** No character beyond the basic plane, so no emoji that old servers can't store. */
  checkEmoji: Object.assign(
    rule('mrl.1065564', (value) => !SURROGATE_PAIR.test(textOf(value))),
    { reg: EMOJI },
  ),
  password: rule('mrl.213499177680900096', isPassword),
  letterOrNum: rule('mrl.213499195758350336', (value) => /^[A-Za-z\d]*$/.test(textOf(value).trim())),
  userName: {
    fn: matches(USER_NAME),
    length: 0,
    get message() {
      return `${t('mrl.213531676238811136')}(~!#$%^&*()_+,./;[]'/*-)`
    },
  } as FormRule,
}
