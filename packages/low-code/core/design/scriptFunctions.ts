/*
 * Lists the functions that stand at the top level of a script, from its syntax tree and without
 * running it. The parser is handed in, so acorn gives only its types here. A statement yields
 * nothing, one function with its parameters, or one record whose functions carry names alone.
 */
import type {
  AnonymousFunctionDeclaration,
  AnyNode,
  ArrowFunctionExpression,
  FunctionDeclaration,
  FunctionExpression,
  Program,
} from 'acorn'
import type { ParamConfigItem } from '@/contracts/lowCode'

interface ScriptFunction {
  actionName: string
  actionFunc: string
  actionParams?: ParamConfigItem[]
}
/** A function, or a record of functions under its name. */
export type DeclaredFunction = ScriptFunction | Record<string, ScriptFunction[]>

type FunctionNode = FunctionDeclaration | AnonymousFunctionDeclaration | FunctionExpression | ArrowFunctionExpression
const isFunction = (node: AnyNode | null | undefined): node is FunctionNode =>
  ['FunctionDeclaration', 'FunctionExpression', 'ArrowFunctionExpression'].includes(node?.type ?? '')
const named = (name: string): ScriptFunction => ({ actionName: name, actionFunc: name })
const nameOf = (node: AnyNode | null | undefined) => (node?.type === 'Identifier' ? node.name : '')

const withParams = (name: string, { params }: FunctionNode): ScriptFunction => ({
  ...named(name),
  actionParams: params.map((param) => {
    // A default is stepped over: "b = 1" gives "b". A destructured or rest parameter gets an empty
    // code but keeps its place.
    const code = nameOf(param.type === 'AssignmentPattern' ? param.left : param)
    return { code, name: code, dataType: 'BASE', assignType: 2, rightValue: null }
  }),
})

function declared(statement: AnyNode): DeclaredFunction[] {
  if (statement.type === 'FunctionDeclaration') return [withParams(nameOf(statement.id), statement)]
  if (statement.type !== 'VariableDeclaration') return []
  const { id, init } = statement.declarations[0]!
  if (isFunction(init)) return [withParams(nameOf(id), init)]
  if (init?.type !== 'ObjectExpression') return []
  const members = init.properties.flatMap((entry) =>
    entry.type === 'Property' && isFunction(entry.value) ? [named(nameOf(entry.key))] : [],
  )
  // A record without functions still gives an entry, with an empty list.
  return [{ [nameOf(id)]: members }]
}

/** What the script of a page or component offers to actions. `parse`: the designer brings its own parser. */
export function getFunctionName(code: string, parse: (code: string) => Program): DeclaredFunction[] {
  try {
    // Statements that declare nothing vanish in flatMap; a single syntax error makes the parser
    // throw, and the whole list is empty.
    return parse(code).body.flatMap(declared)
  } catch {
    return [] // Its author is still writing.
  }
}
