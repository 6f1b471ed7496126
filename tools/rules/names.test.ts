// Areas, actions, blocks and site answers are found by folder, so nothing else notices a name that exists twice.
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import ts from 'typescript'
import { expect, test, vi } from 'vitest'
import type { ServedActions } from '@/common/dispatch'
import type { AreaRoute } from '@/contracts/route'
import { makeTable } from '~/local/site/answers'
import type { SiteModule } from '~/local/site/modules'
import { filesIn, inCheckedFolders, root } from '../files.mjs'

type Named = [name: string, file: string]

/**
 * Loaded at once, as the tests below are built from these modules while the file is read. The keys
 * are paths from the root with a leading slash.
 */
const areas = import.meta.glob<AreaRoute[]>('/src/**/area.ts', { eager: true, import: 'routes' })
const actions = import.meta.glob<ServedActions>(['/src/**/actions.ts', '/packages/**/actions.ts'], {
  eager: true,
  import: 'default',
})
const sites = import.meta.glob<SiteModule>(
  ['/{src,packages,sign-on}/**/site/*.ts', '/local/site/answers/*.ts', '!/**/*.test.ts'],
  { eager: true },
)

/**
 * Gathers the files of each name and keeps names with more than one entry. A name that stands
 * twice in one file counts too, and that file is then listed twice.
 */
function twice(named: Named[]): string[] {
  const files = new Map<string, string[]>()
  for (const [name, file] of named) files.set(name, [...(files.get(name) ?? []), file])
  return [...files].filter(([, all]) => all.length > 1).map(([name, all]) => `${name}: ${all.join(', ')}`)
}

const withRoutes = (
  file: string,
  routes: AreaRoute[],
  above = '',
): { route: AreaRoute; path: string; file: string }[] =>
  routes.flatMap((route) => {
    // A path with a leading slash stands by itself; any other hangs below its parent: 'edit' under
    // '/rank' becomes '/rank/edit', which is handed on to its own children.
    const path = route.path.startsWith('/') ? route.path : `${above}/${route.path}`
    return [{ route, path, file }, ...withRoutes(file, route.children ?? [], path)]
  })
const routes = Object.entries(areas).flatMap(([file, list]) => withRoutes(file, list))
/** Two paths that differ only in the names of their parameters answer the same addresses. */
const shape = (path: string) => path.replace(/:\w+/g, ':')
const keysOf = (modules: Record<string, object | undefined>): Named[] =>
  Object.entries(modules).flatMap(([file, names]) => Object.keys(names ?? {}).map((name): Named => [name, file]))
/**
 * Cuts each path after the folder right below the parent, so src/a/blocks/chart/x.ts gives 'chart'
 * with src/a/blocks/chart. The set keeps a folder with many files from counting as its own double;
 * a file lying directly in the parent folder gives nothing.
 */
const foldersIn = (parent: string): Named[] =>
  [
    ...new Set(
      [...filesIn('src'), ...filesIn('packages')].flatMap((path) => path.match(`^.*?/${parent}/[^/]+(?=/)`)?.[0] ?? []),
    ),
  ].map((folder) => [folder.split('/').at(-1)!, folder])

test('a doubled name is reported with both files', () => {
  expect(
    twice([
      ['a', '1.ts'],
      ['b', '1.ts'],
      ['a', '2.ts'],
    ]),
  ).toEqual(['a: 1.ts, 2.ts'])
  // Both become '/rank/:?/x'. The question mark stays, so an optional parameter and a required one
  // remain different shapes.
  expect(shape('/rank/:id?/x')).toBe(shape('/rank/:homeConfigId?/x'))
})

test.for<[string, Named[]]>([
  ['route name', routes.flatMap(({ route, file }): Named[] => (route.name ? [[route.name, file]] : []))],
  // An empty child path shows in its parent's own address.
  ['route path', routes.filter(({ route }) => route.path).map(({ path, file }): Named => [shape(path), file])],
  ['action', keysOf(actions)],
  ['block', foldersIn('blocks')],
  ['widget', foldersIn('widgets')],
])('no %s exists twice', ([, named]) => {
  expect(inCheckedFolders(twice(named))).toEqual([])
})

test('no answer, rule or setting of the local site exists twice', () => {
  // Whatever makeTable writes to console.error is caught here instead of printed, and each
  // argument of those calls counts as one complaint.
  const said = vi.spyOn(console, 'error').mockImplementation(() => undefined)
  makeTable(sites)
  expect(inCheckedFolders(said.mock.calls.flat())).toEqual([])
  said.mockRestore()
})

test('the contracts name no action that nobody serves', () => {
  const promised = filesIn('src/contracts').flatMap((file) => {
    const names: string[] = []
    // Types are gone at run time, so the names are read from the syntax tree: the members of each
    // interface called Actions, however deep it stands.
    const visit = (node: ts.Node): void => {
      if (ts.isInterfaceDeclaration(node) && node.name.text === 'Actions')
        names.push(...node.members.flatMap(({ name }) => (name && 'text' in name ? [String(name.text)] : [])))
      else ts.forEachChild(node, visit)
    }
    visit(ts.createSourceFile(file, readFileSync(join(root, file), 'utf8'), ts.ScriptTarget.Latest))
    return names
  })
  const served = new Set(keysOf(actions).map(([name]) => name))
  expect(promised.filter((name) => !served.has(name))).toEqual([])
})

test('the sample company answers each address that SERVICE.md asks of a back-end', () => {
  // Takes the section from its heading up to the next one of the same level, then its table rows.
  const rows = readFileSync(join(root, 'SERVICE.md'), 'utf8')
    .match(/### Addresses\n[^]*?(?=\n### )/)![0]
    .match(/^\| .*/gm)!
  const asked = rows.flatMap((row) => {
    // A row starts with a bar, so the first piece is empty and skipped. An address `token…` in a
    // row whose first cell names /oauth/api/v1/ becomes 'oauth/api/v1/token'; a row without
    // backticks adds nothing.
    const [, what = '', addresses = ''] = row.split('|')
    const begin = what.includes('/oauth/api/v1/') ? 'oauth/api/v1/' : 'api/v1/'
    return [...addresses.matchAll(/`([\w/-]+)…?`/g)].map(([, address]) => begin + address)
  })
  // Drops the method and the slash, so 'GET /api/v1/rank' can be compared as 'api/v1/rank'.
  const answered = keysOf(Object.fromEntries(Object.entries(sites).map(([file, site]) => [file, site.default]))).map(
    ([key]) => key.replace(/^[A-Z]+ \/?/, ''),
  )
  // If the table's form changed and the patterns found little or nothing, the next check would
  // pass without having compared anything.
  expect(asked.length).toBeGreaterThan(60)
  // The beginning is enough: 'api/v1/rank' is answered by 'api/v1/rank/list' as well.
  expect(asked.filter((address) => !answered.some((path) => path.startsWith(address)))).toEqual([])
})
