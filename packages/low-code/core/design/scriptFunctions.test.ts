/*
 * Parses short scripts with acorn and checks which functions are listed from them, in the order of
 * the script.
 */
import { parse } from 'acorn'
import { expect, test } from 'vitest'
import { getFunctionName } from './scriptFunctions'

test('a script offers its functions, and those in records; half a script offers nothing', () => {
  const list = (code: string) => getFunctionName(code, (text) => parse(text, { ecmaVersion: 2021 }))
  const code =
    'function save(a, b = 1) {}\nconst go = () => 1\nconst forms = { send() {}, size: 3 }\nconst one = 1\ngo()'
  // Further fields may be there, but the lists must agree in length: "one" and the call of "go"
  // add nothing.
  expect(list(code)).toMatchObject([
    { actionFunc: 'save', actionParams: [{ code: 'a', assignType: 2 }, { code: 'b' }] },
    { actionFunc: 'go', actionParams: [] },
    { forms: [{ actionFunc: 'send' }] },
  ])
  expect(list('function save( {')).toEqual([])
})
