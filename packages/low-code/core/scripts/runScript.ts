import { formulaFunctions } from '../formulaFunctions'
import { stepInto } from '../values/paths'

/** "save", or "forms.save" of a record of functions. */
const NAME = /^[\p{L}_$][\p{L}\p{N}_$]*(\.[\p{L}_$][\p{L}\p{N}_$]*)?$/u

/**
 * Calls a function that a script of the page's author declares. The script is the company's own; what members type, what
 * stands in an address or a record reaches it as arguments, never as text that is compiled.
 */
export function callScript(script: string, name: string, args: unknown[]): unknown {
  if (!NAME.test(name)) throw new Error(`"${name}" is no function of the page`)
  const [holder, member] = name.split('.') as [string, string?]
  const declared = new Function(
    ...Object.keys(formulaFunctions),
    `${script}\n;return typeof ${holder} === 'undefined' ? undefined : ${holder}`,
  )(...Object.values(formulaFunctions)) as unknown
  // What the script doesn't declare would be what the browser has under that name.
  const isOwn = declared !== (window as unknown as Record<string, unknown>)[holder]
  const called = member === undefined ? declared : stepInto(declared, member)
  if (!isOwn || typeof called !== 'function') throw new Error(`the page's script has no function "${name}"`)
  return (called as (...values: unknown[]) => unknown)(...args)
}
