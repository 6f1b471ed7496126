import type { Formula } from '@/contracts/lowCode'
import { formulaFunctions } from './formulaFunctions'
import { string2number } from './values/dates'
import { withoutRest } from './values/numbers'
import { getValueByPath, type ValueContext } from './values/paths'

const LETTER = '[\\p{L}\\p{N}_$]'
const escaped = (text: string) => text.replace(/[.*+?^${}()|[\]\\]/g, '\\$&')
const plainName = (name: string) => name.replace(/-/g, '')

/** Names may hold "-", as in "price-1". Whole names only, the longest first, and never inside a text. */
function withPlainNames(formula: string, names: string[]): string {
  const dashed = names.filter((name) => name.includes('-')).sort((one, other) => other.length - one.length)
  if (!dashed.length) return formula
  const places = new RegExp(
    `"(?:\\\\.|[^"\\\\])*"|'(?:\\\\.|[^'\\\\])*'|(^|[^\\p{L}\\p{N}_$])(${dashed.map(escaped).join('|')})(?!${LETTER})`,
    'gu',
  )
  return formula.replace(places, (text, before?: string, name?: string) =>
    name === undefined ? text : `${before}${plainName(name)}`,
  )
}

/**
 * What a formula of the page's author gives for named values; "" when it fails, or lacks a number to compute with. The
 * values are arguments and never part of the text that is compiled: nothing that a member types runs.
 */
export function evaluateFormula(formula: string, values: Record<string, unknown>): unknown {
  const names = Object.keys(values)
  try {
    const run = new Function(
      ...Object.keys(formulaFunctions),
      ...names.map(plainName),
      `return ${withPlainNames(formula, names)}`,
    ) as (...args: unknown[]) => unknown
    const result = run(...Object.values(formulaFunctions), ...Object.values(values))
    if (typeof result === 'string')
      return result.replace(/\d+\.\d{12,}/g, (number) => String(withoutRest(Number(number))))
    if (typeof result !== 'number') return result
    return Number.isFinite(result) ? withoutRest(result) : ''
  } catch (error) {
    console.error('公式编辑器异常:', error)
    return ''
  }
}

const NUMBERS = ['INTEGER', 'DECIMAL']
const isUnset = (value: unknown) => !value || Number.isNaN(value)

/** The values that a formula names; of two with one name the first that holds something counts. */
export function formulaValues(
  { refrenceVars = [] }: Formula,
  read: (variable: NonNullable<Formula['refrenceVars']>[number]) => unknown,
): Record<string, unknown> {
  const values: Record<string, unknown> = {}
  for (const variable of refrenceVars) {
    const { dataName } = variable
    if (!(dataName in values) || isUnset(values[dataName])) values[dataName] = read(variable)
  }
  // A date that was just picked is its moment, a stored one a text: beside each other they can't be compared.
  const dates = refrenceVars.filter(({ dataType }) => dataType === 'DATE').map(({ dataName }) => dataName)
  const texts = dates.filter((name) => values[name] && typeof values[name] === 'string')
  if (dates.some((name) => values[name] && !texts.includes(name)))
    for (const name of texts) values[name] = string2number(values[name])
  return values
}

/** The value of a formula over the page's values. */
export function getFormulaValue(formula: Formula | undefined, context: ValueContext): unknown {
  if (!formula?.formula) return ''
  const values = formulaValues(formula, ({ code, dataType = '' }) => {
    const value = getValueByPath(context, code)
    return NUMBERS.includes(dataType) ? Number(value ?? 0) : value
  })
  return evaluateFormula(formula.formula, values)
}
