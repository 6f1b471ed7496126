/**
 * Holds the rules for a first password as a list of text keys, each with a test of its own, so a
 * form can show every rule with its current result. The tests are independent: "123456" has the
 * right length but fails the mixture.
 */
interface PasswordRule {
  key: string
  params?: string[]
  test: (password: string) => boolean
}

const SIGNS = '!#$%^&*'
/**
 * `kind` lands inside a character class, so signs with a meaning there need escaping.
 */
const isOnly = (kind: string, password: string) => new RegExp(`^[${kind}]*$`).test(password)

/** What the first password of a new member must keep to. */
export const PasswordRuleList: readonly PasswordRule[] = [
  {
    key: 'mrl.255528327874482176',
    params: ['6-20'],
    test: (password) => password.length >= 6 && password.length <= 20,
  },
  {
    key: 'mrl.255528432543338496',
    test: (password) =>
      !isOnly('0-9', password) &&
      !isOnly('A-Za-z', password) &&
      !isOnly(SIGNS.replace('^', '\\^'), password) &&
      /^[\dA-Za-z!#$%^&*]/.test(password),
  },
  { key: 'mrl.255528495986380800', test: (password) => Boolean(password) && !/[\u4e00-\u9fa5 ]/.test(password) },
]
