import { payRules } from '@/components/payment/amounts'

/** Codes of invoices and the keys of their names; those of the billing types are the tax office's. */
export const invoiceConstants = {
  invoiceMediumType: { 0: 'mrl.217128462538903552', 1: 'mrl.217128464174682112' },
  invoiceType: { 0: 'mrl.217128465818849280', 1: 'mrl.217128467446239232' },
  billingType: {
    0: 'mrl.217128468859719680',
    1: 'mrl.217128470206091264',
    30402: 'mrl.217128472546512896',
    3040102: 'mrl.217128474148737024',
    307020102: 'mrl.217128475788709888',
  },
  titleType: { 0: 'mrl.106285', 1: 'mrl.217128477671952384' },
  invoiceStatus: {
    0: 'mrl.118657',
    1: 'mrl.115321',
    2: 'mrl.113464',
    3: 'mrl.118118',
    4: 'mrl.115320',
    5: 'mrl.115322',
  },
} satisfies Record<string, Record<number, string>>

/** The key of a code's name; codes that nobody knows have none. */
export const keyOf = (table: keyof typeof invoiceConstants, code: number | string | undefined): string =>
  (invoiceConstants[table] as Record<string, string>)[String(code)] ?? ''

/** What fields of a choice take. */
export const optionsOf = (
  table: keyof typeof invoiceConstants,
  t: (key: string) => string,
): { value: string; text: string }[] =>
  Object.entries(invoiceConstants[table]).map(([value, key]) => ({ value, text: t(key) }))

/** The company's codes for the kinds of invoice that it takes: 2 ordinary ones, 1 special ones. */
const RULE_CODES: Readonly<Record<string, number>> = { 0: 2, 1: 1 }
/** Known after `whenRules()`. */
export const isTaken = (invoiceType: number | string): boolean =>
  Boolean(payRules().invoiceType?.includes(RULE_CODES[invoiceType]!))
