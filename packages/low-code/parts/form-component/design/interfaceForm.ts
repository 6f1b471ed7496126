import { formValidators } from '@/common/format/validators'
import { readStored } from '@/common/stored'

/** Says what is wrong with a value. */
type Rule = (value: string) => string | false

const noEmoji: Rule = (value) => !formValidators.checkEmoji.fn(value) && formValidators.checkEmoji.message
const needed =
  (message: string): Rule =>
  (value) =>
    !value && message
const written =
  (pattern: RegExp, message: string): Rule =>
  (value) =>
    Boolean(value) && !pattern.test(value) && message
const atMost =
  (count: number): Rule =>
  (value) =>
    value.length > count && `最多输入${count}个字符`

interface ReservedWord {
  /** "default": the word itself; else `wordKey` is a pattern, "/^on/i". */
  wordMatch?: string
  wordKey?: string
}
function isWord({ wordMatch = '', wordKey = '' }: ReservedWord, value: string): boolean {
  if (wordMatch.toLowerCase() === 'default') return wordKey.toLowerCase() === value.toLowerCase()
  const [, pattern, flags] = /^\/(.+)\/(\w*)$/.exec(wordKey) ?? []
  try {
    return pattern !== undefined && new RegExp(pattern, flags).test(value)
  } catch {
    return false // No pattern that a browser understands.
  }
}
/** Whether the platform keeps a word for itself. */
export function passReservedWordRule(value: string, scopes: readonly string[]): boolean {
  const words = readStored<Partial<Record<string, ReservedWord[]>>>('reservedWord', {})
  return scopes.some((scope) => words[scope]?.some((word) => isWord(word, value)))
}

const ADDRESS = /^[a-zA-Z0-9-?/{}]+$/

/** What holds for each field of the form that defines an interface, in this order. */
export const interfaceFormRules = {
  code: [
    noEmoji,
    needed('接口编码'),
    written(/^[a-z][a-zA-Z0-9]{1,199}$/, '2~200个字符，可使用字母、数字，需要以小写字母开头'),
    (value) => passReservedWordRule(value, ['codeWords', 'globalWords']) && '不能使用系统保留字',
  ],
  clientType: [noEmoji, needed('终端为必填')],
  version: [
    noEmoji,
    needed('终端为APP时，版本号为必填'),
    atMost(50),
    written(/^[a-zA-Z0-9.]+$/, '只支持输入字母、小数点、数字'),
  ],
  appId: [noEmoji, needed('所属应用为必填')],
  label: [noEmoji, needed('接口名称必填'), atMost(100), written(/^[一-龥_a-zA-Z0-9-]+$/, '只支持汉字、字母、数字、-')],
  categoryId: [noEmoji, needed('接口分类必填')],
  reqUri: [noEmoji, needed('接口路径必填'), written(ADDRESS, '只支持字母、数字、-、/')],
  type: [noEmoji, needed('创建方式必填')],
  description: [noEmoji, atMost(1000)],
  serviceId: [needed('服务事件必填')],
  suffix: [noEmoji, written(ADDRESS, '只支持字母、数字、-、/')],
} satisfies Record<string, Rule[]>

/** The first fault of a field; nothing when all is well. */
export function interfaceFault(field: keyof typeof interfaceFormRules, value: unknown): string | undefined {
  for (const rule of interfaceFormRules[field] as Rule[]) {
    const fault = rule(String(value ?? ''))
    if (fault) return fault
  }
  return undefined
}

/** Only its category can still be changed. */
export const isCategoryOnly = ({
  isOnlyCanEditCate,
  type,
}: {
  isOnlyCanEditCate?: boolean
  type?: number | string
}): boolean => Boolean(isOnlyCanEditCate) || ![1, 2, 5].includes(Number(type))
