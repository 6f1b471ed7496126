// npm test: installs what is missing, then types, lint, unit tests and the production build side by side, then the
// browser tests on that build. One line for what passed, failures in full, and the sum alone on the last line.
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { join, relative } from 'node:path'
import { installChromium, installModules, root, run } from './machine.mjs'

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

const [browserMissing] = await Promise.all([installChromium(), installModules()]).catch((error) => {
  failed('installation', error.message)
  end()
})

mkdirSync(join(root, '.cache'), { recursive: true })
const own = mkdtempSync(join(root, '.cache/test-'))
process.on('exit', () => rmSync(own, { recursive: true, force: true }))
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit(130))
const app = join(own, 'dist')

const node = (name, file, ...args) =>
  run(process.execPath, ['--max-semi-space-size=64', join(root, file), ...args], {
    // One that never ends fails, with what it said so far.
    timeout: 30 * 60_000,
    env: {
      ...process.env,
      APP_CACHE_DIR: join(own, name),
      APP_OUT_DIR: app,
      APP_BUILT: app,
      NO_COLOR: '1',
      FORCE_COLOR: undefined,
    },
  })

async function job(name, ...command) {
  const started = Date.now()
  const { code, output } = await node(name, ...command)
  if (code) return failed(name, output)
  sum.passed++
  console.log(`✓ ${name} (${seconds(started)})`)
}

/** Each test counts by itself; failures stand in full below the line of their file and name. */
async function tests(name, project, ...options) {
  const started = Date.now()
  const file = join(own, `${project}.json`)
  const { code, output } = await node(
    name,
    'node_modules/vitest/vitest.mjs',
    'run',
    '--project',
    project,
    '--reporter=json',
    '--reporter=dot',
    `--outputFile.json=${file}`,
    '--passWithNoTests',
    ...options,
  )
  let report
  try {
    report = JSON.parse(readFileSync(file, 'utf8'))
  } catch {
    return failed(name, output)
  }
  const before = sum.failed
  for (const { name: path, message, assertionResults } of report.testResults) {
    const place = relative(root, path)
    if (message && !assertionResults.some(({ status }) => status === 'failed')) failed(place, message)
    for (const { status, fullName, failureMessages, meta } of assertionResults) {
      if (status === 'failed') failed(`${place}: ${fullName}`, failureMessages.join('\n'))
      if (meta?.note && status === 'passed') console.log(`· ${meta.note}`)
    }
  }
  // An error outside any test, such as a promise nobody caught.
  if (code && sum.failed === before) failed(name, output)
  sum.passed += report.numPassedTests
  console.log(
    `${sum.failed === before ? '✓' : '✗'} ${name}: ${report.numPassedTests} passed in ${report.testResults.length} files (${seconds(started)})`,
  )
}

await Promise.all([
  job('types', 'tools/types.mjs', 'tsconfig.json'),
  job('types of tests and tools', 'tools/types.mjs', 'tsconfig.node.json'),
  job('lint', 'node_modules/eslint/bin/eslint.js', '.'),
  job('format (mended by npx oxfmt)', 'node_modules/oxfmt/bin/oxfmt', '--check'),
  job('production build', 'node_modules/vite/bin/vite.js', 'build', '--mode', 'workshop', '--logLevel', 'warn'),
  tests('unit tests', 'unit'),
])
if (browserMissing) failed('browser tests', browserMissing)
// Without a build they would wait in vain.
else if (sum.failed && !existsSync(join(app, 'index.html'))) console.log('· browser tests left out: nothing was built')
// Each drives a site, an app and often a video: more at once than the machine can play makes them wait in vain.
else await tests('browser tests', 'walk', '--maxWorkers=40%')
end()
