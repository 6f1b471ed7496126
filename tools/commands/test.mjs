// npm test: installs what is missing, then types, lint, unit tests and the production build side by side, then the
// browser tests on that build. One line for what passed, failures in full, and the sum alone on the last line.
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, statSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fromRoot, root } from '../files.mjs'
import { installChromium, installModules, installWebKit, run } from './machine.mjs'

const seconds = (from) => `${((Date.now() - from) / 1000).toFixed(0)} s`
const sum = { passed: 0, failed: 0 }

function end() {
  console.log(`${sum.passed} passed, ${sum.failed} failed`)
  process.exit(sum.failed ? 1 : 0)
}

function failed(what, output) {
  sum.failed++
  console.log(`✗ ${what}\n${output.trim()}\n`)
}

/** One after the other: only one installation runs at a time. */
const installBrowsers = async () => [await installChromium(), await installWebKit()]
const [[browserMissing, webkitMissing]] = await Promise.all([installBrowsers(), installModules()]).catch((error) => {
  failed('installation', error.message)
  end()
})
if (webkitMissing) console.log(`· ${webkitMissing}`)

mkdirSync(join(root, '.cache'), { recursive: true })
const own = mkdtempSync(join(root, '.cache/test-'))
process.on('exit', () => rmSync(own, { recursive: true, force: true }))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(130))
const app = join(own, 'dist')

const node = (name, options, file, ...args) =>
  run(process.execPath, ['--max-semi-space-size=64', join(root, file), ...args], {
    ...options,
    env: {
      ...process.env,
      ...options.env,
      APP_CACHE_DIR: join(own, name),
      APP_OUT_DIR: app,
      APP_BUILT: app,
      // The local site brings its own, which counts first; local/walk/service.walk.ts has none.
      APP_EDITION: 'local/walk/edition.json',
      NO_COLOR: '1',
      FORCE_COLOR: undefined,
    },
  })

async function job(name, ...command) {
  const started = Date.now()
  // One that never ends fails, with what it said so far.
  const { code, output } = await node(name, { timeout: 30 * 60_000 }, ...command)
  if (code) return failed(name, output)
  sum.passed++
  console.log(`✓ ${name} (${seconds(started)})`)
}

/** Longer than any test waits for its last answer. */
const STUCK = 10 * 60_000

/** Runs the test files that the filters name; tells what each said, and which never ended. */
async function runFiles(name, project, filters, options) {
  const file = join(own, `${project}-${filters.length}.jsonl`)
  writeFileSync(file, '')
  const read = () => readFileSync(file, 'utf8').split('\n').filter(Boolean).map(JSON.parse)
  const watched = new AbortController()
  const watch = setInterval(() => statSync(file).mtimeMs < Date.now() - STUCK && watched.abort(), 5000)
  const progress = setInterval(() => {
    const said = read()
    const planned = said.flatMap((entry) => entry.planned ?? []).length
    console.log(`  ${name}: ${said.filter((entry) => entry.ended).length} of ${planned} files`)
  }, 60_000)
  const { code, output } = await node(
    name,
    { signal: watched.signal, killSignal: 'SIGKILL', env: { RESULTS_FILE: file } },
    'node_modules/vitest/vitest.mjs',
    ...['run', '--project', project, '--reporter=./tools/commands/results.mjs', '--reporter=dot', '--passWithNoTests'],
    ...options,
    ...filters,
  )
  clearInterval(watch)
  clearInterval(progress)
  const said = read()
  const ended = said.filter((entry) => entry.ended)
  const isLeft = (path) => !ended.some((entry) => entry.ended === path)
  return {
    code,
    output,
    ended,
    left: said.flatMap(({ planned = [] }) => planned).filter(isLeft),
    stuck: watched.signal.aborted && said.flatMap(({ begun = [] }) => begun).filter(isLeft),
  }
}

/** Each test counts by itself; failures stand in full below the line of their file and name. */
async function tests(name, project, ...options) {
  const started = Date.now()
  let failures = 0
  const fail = (what, output) => (failures++, failed(what, output))
  const first = await runFiles(name, project, [], options)
  const { ended, stuck, left } = first
  if (stuck)
    console.log(`· ${name} got stuck ${stuck.length ? `in ${stuck.map(fromRoot).join(', ')}` : 'at their end'}`)
  const again = stuck ? [...left] : []
  // Beside all others a browser may be too slow: a walk that failed begins once more, on a site of its own.
  if (project === 'walk' && (stuck || !left.length))
    for (const { ended: file, tests, errors } of ended) {
      const [error] = [...errors, ...tests.flatMap((test) => test.errors)]
      if (!error) continue
      const lines = error.split('\n').filter((line) => /\S/.test(line) && !/node_modules/.test(line))
      console.log([`· once more: ${fromRoot(file)}`, ...lines].slice(0, 6).join('\n    '))
      again.push(file)
    }
  // What runs again counts from then on alone.
  const last = again.length ? await runFiles(name, project, again, options) : first
  const files = [...ended.filter((file) => !again.includes(file.ended)), ...(again.length ? last.ended : [])]
  const all = files.flatMap(({ ended, tests }) => tests.map((test) => ({ ...test, place: fromRoot(ended) })))
  for (const { ended, errors } of files) if (errors.length) fail(fromRoot(ended), errors.join('\n'))
  for (const { place, name, state, errors } of all) if (state === 'failed') fail(`${place}: ${name}`, errors.join('\n'))
  // A run that broke off, or never began.
  if (last.left.length || (last.code && !last.stuck && !failures)) fail(name, last.output)
  const passed = all.filter(({ state }) => state === 'passed').length
  sum.passed += passed
  console.log(`${failures ? '✗' : '✓'} ${name}: ${passed} passed in ${files.length} files (${seconds(started)})`)
}

const TYPES = 'node_modules/vue-tsc/bin/vue-tsc.js'
await Promise.all([
  job('types', TYPES, '--noEmit', '-p', 'tsconfig.json'),
  job('types of tests and tools', TYPES, '--noEmit', '-p', 'tsconfig.node.json'),
  job('lint', 'node_modules/eslint/bin/eslint.js', '.'),
  job('format (mended by npx oxfmt)', 'node_modules/oxfmt/bin/oxfmt', '--check'),
  job('production build', 'node_modules/vite/bin/vite.js', 'build', '--mode', 'workshop', '--logLevel', 'warn'),
  tests('unit tests', 'unit'),
])
if (browserMissing) failed('browser tests', browserMissing)
// Without a build they would wait in vain.
else if (sum.failed && !existsSync(join(app, 'index.html'))) console.log('· browser tests left out: nothing was built')
// Each drives a site, an app and often a video: more at once than the machine can play makes them wait in vain.
else await tests('browser tests', 'walk', '--maxWorkers=50%')
end()
