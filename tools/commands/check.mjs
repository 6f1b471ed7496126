// npm run check -- FOLDER…: formats these folders, then lint, types, tests and browser walks of them alone, side by
// side with everybody else's: what it writes goes into a folder of its own, and only jobs that the folders have files
// for are started.
import { spawn } from 'node:child_process'
import { existsSync, mkdirSync, mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs'
import { resolve } from 'node:path'
import { join } from 'node:path/posix'
import { fromRoot, root } from '../files.mjs'
import { takeTurn } from './turns.mjs'

const folders = process.argv.slice(2).map((folder) => fromRoot(resolve(folder)))
const unknown = folders.filter((folder) => folder.startsWith('..') || !existsSync(join(root, folder)))
if (!folders.length || unknown.length) {
  console.error(unknown.length ? `no such folder here: ${unknown.join(', ')}` : 'npm run check -- FOLDER…')
  process.exit(2)
}

/** What a run left behind that was cut off, and packages that nobody's check has used for a while. */
const KEPT = { check: 3_600_000, test: 3_600_000, packages: 12 * 3_600_000 }
const cache = join(root, '.cache')
mkdirSync(cache, { recursive: true })
for (const name of readdirSync(cache)) {
  const path = join(cache, name)
  if (statSync(path, { throwIfNoEntry: false })?.mtimeMs < Date.now() - KEPT[name.split('-')[0]])
    rmSync(path, { recursive: true, force: true })
}
const own = mkdtempSync(join(cache, 'check-'))
process.on('exit', () => rmSync(own, { recursive: true, force: true }))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(130))

const filesOf = (path) =>
  statSync(path).isDirectory()
    ? readdirSync(path, { withFileTypes: true }).flatMap((entry) =>
        entry.name === 'node_modules' ? [] : entry.isDirectory() ? filesOf(join(path, entry.name)) : [entry.name],
      )
    : [path]
const files = folders.flatMap((folder) => filesOf(join(root, folder)))
const has = (ending) => files.some((name) => ending.test(name))

/** Side by side with others, browser walks wait for each other: too many at once all time out. */
const TURNS = { walks: 2, tests: 3, 'names and texts': 2, lint: 3, types: 3 }

const run = async (name, file, args) => {
  const endTurn = await takeTurn(name.replace(/ /g, '-'), TURNS[name])
  return start(name, file, args).finally(endTurn)
}
const start = (name, file, args) =>
  new Promise((done) => {
    const started = Date.now()
    let output = ''
    const child = spawn(process.execPath, ['--max-semi-space-size=64', join(root, file), ...args], {
      cwd: root,
      env: {
        ...process.env,
        APP_CACHE_DIR: join(own, name),
        APP_OUT_DIR: join(own, 'dist'),
        CHECKED_FOLDERS: folders.join(),
        NO_COLOR: '1',
        FORCE_COLOR: undefined,
      },
    })
    child.stdout.on('data', (data) => (output += data))
    child.stderr.on('data', (data) => (output += data))
    child.on('close', (code) => {
      const count = output.match(/ Tests .*?(\d+) passed/)?.[1]
      console.log(
        `${code ? '✗' : '✓'} ${name} (${count ? `${count}, ` : ''}${((Date.now() - started) / 1000).toFixed(1)} s)`,
      )
      const said = output.trim() || (code ? `ended with ${code}` : '')
      if (said && (code || name === 'types')) console.log(said)
      else for (const [picture] of output.matchAll(/^([A-Z]:)?[\\/].*\.png$/gm)) console.log(picture)
      done(code ? 1 : 0)
    })
  })
const filters = folders.map((folder) => join(root, folder, statSync(join(root, folder)).isDirectory() ? '/' : ''))
const vitest = (project) => [
  'run',
  ...filters,
  '--project',
  project,
  '--passWithNoTests',
  '--maxWorkers',
  project === 'walk' ? '2' : '3',
]

// Before anything reads the files: everybody's code stands as the formatter writes it.
if (has(/\.(ts|vue|m?js|css|json|html)$/)) await start('format', 'node_modules/oxfmt/bin/oxfmt', folders)

const jobs = []
// What the whole tree holds only once: text keys, names, answers of the local site.
jobs.push(
  run('names and texts', 'node_modules/vitest/vitest.mjs', [
    'run',
    'tools/rules/names.test.ts',
    'tools/rules/looks.test.ts',
    'src/common/texts/texts.test.ts',
    '--project',
    'unit',
    '--maxWorkers',
    '2',
  ]),
)
if (has(/\.(ts|vue|m?js)$/))
  jobs.push(
    run('lint', 'node_modules/eslint/bin/eslint.js', [
      '--no-warn-ignored',
      '--no-error-on-unmatched-pattern',
      ...folders,
    ]),
  )
if (has(/\.(ts|vue)$/)) jobs.push(run('types', 'tools/commands/types/check.mjs', folders))
if (has(/\.test\.ts$/)) jobs.push(run('tests', 'node_modules/vitest/vitest.mjs', vitest('unit')))
if (has(/\.walk\.ts$/)) jobs.push(run('walks', 'node_modules/vitest/vitest.mjs', vitest('walk')))
const failed = (await Promise.all(jobs)).some(Boolean)
process.exit(failed ? 1 : 0)
