import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { type AnyNode, parse } from 'acorn'
import { addressOf, takePhone, whenStarted } from './visit'
import { expect, test } from './walk'

/** What the oldest web views we serve (Chrome 87, iOS 14) don't know yet. */
const NEWER = [
  'structuredClone',
  'requestIdleCallback',
  'cancelIdleCallback',
  'BroadcastChannel',
  'reportError',
  'WeakRef',
  'FinalizationRegistry',
  'Iterator',
  'Object.hasOwn',
  'Object.groupBy',
  'Map.groupBy',
  'Array.fromAsync',
  'Promise.withResolvers',
  'Promise.try',
  'AbortSignal.timeout',
  'AbortSignal.any',
  'URL.canParse',
  'URL.parse',
  'Crypto.prototype.randomUUID',
  'Navigator.prototype.locks',
  'Element.prototype.checkVisibility',
  ...['at', 'findLast', 'findLastIndex', 'toSorted', 'toReversed', 'toSpliced', 'with'].map(
    (name) => `Array.prototype.${name}`,
  ),
  'String.prototype.at',
  'String.prototype.isWellFormed',
  'String.prototype.toWellFormed',
  'Int8Array.prototype.__proto__.at',
  ...['union', 'intersection', 'difference', 'isSubsetOf', 'isSupersetOf', 'isDisjointFrom'].map(
    (name) => `Set.prototype.${name}`,
  ),
]

function* nodesIn(node: AnyNode): Generator<AnyNode> {
  yield node
  for (const value of Object.values(node) as unknown[])
    for (const child of [value].flat() as (AnyNode | undefined)[]) if (child?.type) yield* nodesIn(child)
}

/** "name" of a variable, ".name" of a part of something, as of a prototype, and "Owner.name" where it has one. */
const namesOf = (node: AnyNode): string[] => {
  if (node.type === 'Identifier') return [node.name]
  if (node.type !== 'MemberExpression' || node.property.type !== 'Identifier') return []
  return [
    `.${node.property.name}`,
    ...(node.object.type === 'Identifier' ? [`${node.object.name}.${node.property.name}`] : []),
  ]
}

/** What a script calls of the newer functions, unless it brings them along or looks whether they are there. */
function missing(code: string): string[] {
  const called = new Set<string>()
  const known = new Set<unknown>()
  for (const node of nodesIn(parse(code, { ecmaVersion: 2021, sourceType: 'module' }))) {
    if ((node.type === 'CallExpression' && !node.optional) || node.type === 'NewExpression')
      for (const name of namesOf(node.callee)) called.add(name)
    if (node.type === 'UnaryExpression' && node.operator === 'typeof')
      for (const name of namesOf(node.argument)) known.add(name.replace('.', ''))
    if (node.type === 'TemplateElement') known.add(node.value.cooked)
    if (node.type === 'Property' && node.key.type === 'Identifier') known.add(node.key.name)
    if (node.type === 'Literal' && node.regex && /\(\?<[=!]/.test(node.regex.pattern)) called.add('lookbehind')
  }
  return ['lookbehind', ...NEWER].filter(
    (name) => called.has(name.replace(/.*\.(prototype|__proto__)/, '')) && !known.has(name.split('.').pop()),
  )
}

/** What old web views never miss. */
const HARMLESS = [
  // The page's first script brings it along for all others.
  /Object\.hasOwn$/,
  // Of the charts' own boxes and the editor's own lists.
  /Set\.prototype\.union$/,
  /writing-.*\.at$/,
  // The player has another way where this one fails.
  /hls.*randomUUID$/,
  // The PDF renderer's, for names of files, menus and colours: a document opens without them.
  /pdf.*(findLast|WeakRef|FinalizationRegistry)$/,
  // For browsers without WebAssembly.
  /openjpeg_nowasm_fallback/,
]

const built = process.env.APP_BUILT
test.skipIf(!built)('the oldest web views can read all that the build has made', () => {
  const files = readdirSync(built!, { recursive: true, encoding: 'utf8' })
  const scripts = files.flatMap((file) => {
    // The packed twins say the same.
    if (/^br[\\/]/.test(file) || !/\.(m?js|html)$/.test(file)) return []
    const text = readFileSync(join(built!, file), 'utf8')
    const codes = file.endsWith('.html')
      ? [...text.matchAll(/<script>(.*?)<\/script>/gs)].map(([, code]) => code!)
      : [text]
    return codes.map((code) => ({ file, code }))
  })
  const faults = scripts.flatMap(({ file, code }) => {
    try {
      return missing(code).map((name) => `${file}: ${name}`)
    } catch (error) {
      return `${file}: ${String(error)}`
    }
  })
  expect(scripts.length).toBeGreaterThan(1000)
  expect(faults.filter((fault) => !HARMLESS.some((known) => known.test(fault)))).toEqual([])
})

/** Runs in the page, before its own scripts. */
function forget(names: string[]): void {
  type Owner = Record<string, unknown> | undefined
  for (const name of names) {
    const path = name.split('.')
    const last = path.pop()!
    const owner = path.reduce<Owner>((object, part) => object?.[part] as Owner, window as never)
    if (owner) delete owner[last]
    if (owner && last in owner) throw new Error(`${name} can't be taken away`)
  }
}

test.for([
  ['/login', undefined],
  ['/rank', 'member'],
  ['/home', 'member'],
] as const)('the oldest web views open %s', async ([path, as], { browser, site }) => {
  const phone = await takePhone(browser, site, { as })
  await phone.addInitScript(forget, NEWER)
  const page = await phone.newPage()
  const errors: string[] = []
  page.on('pageerror', (error) => error.stack?.includes('@vite/client') || errors.push(error.stack ?? String(error)))
  await whenStarted(page, () => page.goto(addressOf(site, path)))
  await expect.poll(() => page.locator('main').innerText()).toMatch(/\S/)
  await expect.poll(() => page.locator('main button').count()).toBeGreaterThan(0)
  expect(errors).toEqual([])
  await phone.close()
})
