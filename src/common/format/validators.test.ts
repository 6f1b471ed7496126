/*
 * Runs each rule over values it must accept and values it must refuse, then checks the
 * text-cleaning helpers and the messages, which follow the language.
 */
import { afterEach, beforeAll, expect, test } from 'vitest'
import { setLanguage, textsFor } from '@/common/i18n/i18n'
import { formValidators, type FormRule } from './validators'

beforeAll(() => textsFor(''))
// The last test switches to English, which would otherwise leak into whatever runs after it.
afterEach(() => setLanguage('zh_cn'))

/**
 * These two return a value instead of a verdict and have no `fn`, so the table must not name them.
 */
const { trim: _trim, trimAll, ...rules } = formValidators

/** Rule, its further arguments, what passes, what fails. */
const cases: [rule: keyof typeof rules, args: unknown[], passes: unknown[], fails: unknown[]][] = [
  ['required', [], [' a ', 0], ['   ', '', undefined, null]],
  ['idCard', [], ['', '11010119900101001X', '110101900101001'], ['1101011990010100', '11010119900101001Y']],
  ['number', [], ['', '-', '1,234.5', '.5', '-12'], ['1,23', '1.', 'a', '1,2345']],
  ['chinese', [], ['', '课程'], ['课程a', '课 程']],
  ['digits', [], ['', '012'], ['1.2', '１']],
  ['length', [3], ['abc', ' abc '], ['', 'ab']],
  ['minLength', [3], ['', '  ', 'abc'], ['ab', ' ab ']],
  ['maxLength', [5], ['a b c d e', '      '], ['abcdef']],
  ['lessThan', [5], ['5', '', -1], ['6', 'a']],
  ['min', [5], ['5', 6], ['4', '', undefined]],
  ['range', [1, 5], ['', '1', 5], ['0', '6', 'a']],
  ['equalTo', ['1'], ['1'], [1, '']],
  ['phone', [], ['13800138000', '138****8000'], ['', '1380013800', '23800138000', '138***8000', '138001380001']],
  ['email', [], ['', 'a@b.c', 'a***b@c.test'], ['a@b', '@b.c', `${'a'.repeat(100)}@b.c`]],
  ['postcode', [], ['', '100000'], ['10000', '1000000']],
  ['regexp', [/^a/g], ['', 'ab', 'ab'], ['ba']],
  ['keepDecimal', [2], ['', '1', '1.25'], ['1.255', 'a']],
  ['checkPwd', [], ['abc123', '@12345'], ['123456', 'abcdef', ' abc12', 'ab12', `a1${'x'.repeat(19)}`, '']],
  ['password', [], ['abc!!!', 'abc123'], ['!!!!!!', 'abc12课', '', 'abc\n123']],
  ['letterOrNum', [], ['', 'a1', ' a1 '], ['a-1', '课']],
  ['userName', [], ['a.b-c_1', '（a）'], ['a b', 'a@b', '张三', '']],
  ['checkEmoji', [], ['', '©', '课程'], ['a😀']],
]

test.each(cases)('%s %j', (name, args, passes, fails) => {
  const { fn } = rules[name] as FormRule<unknown[]>
  // Filtering leaves the misjudged values for the failure report. 'ab' stands twice in the
  // `regexp` row: with a /g pattern, `test` would resume at index 1 and refuse the second one,
  // while `search` starts at 0.
  expect(passes.filter((value) => !fn(value, ...args))).toEqual([])
  expect(fails.filter((value) => fn(value, ...args))).toEqual([])
})

test('emoji can be taken out of a text', () => {
  // `reg` takes more than `fn` refuses: © passes the rule yet is removed here. The keycap goes
  // together with its digit, so no 3 stays between d and e.
  expect('a😀b©c☀d3️⃣e→'.replace(formValidators.checkEmoji.reg, '')).toBe('abcde')
  expect(trimAll(' a\tb\u3000c ')).toBe('abc')
  expect(trimAll(7)).toBe(7)
})

test('the message is in the language of the moment', async () => {
  const chinese = formValidators.required.message
  await setLanguage('en')
  // `message` is a getter, so the same rule object answers anew; a text fixed at import would stay
  // the same.
  expect(formValidators.required.message).not.toBe(chinese)
  expect(formValidators.userName.message).toMatch(/\(~!#\$%\^&\*\(\)_\+,\.\/;\[\]'\/\*-\)$/)
})
