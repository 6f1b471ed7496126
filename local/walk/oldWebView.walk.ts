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
