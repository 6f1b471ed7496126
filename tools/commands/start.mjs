// npm start: installs what is missing, serves the app with the local site behind it, prints the address. With
// BACKEND=https://… a real back-end answers in place of the sample company; edition.json says what its edition sets.
import { rmSync } from 'node:fs'
import { createServer } from 'node:net'
import { join } from 'node:path'
import { readEdition } from '../build/edition.mjs'
import { root } from '../files.mjs'
import { installModules, run } from './machine.mjs'

const USUAL_PORT = 5173

const isFree = (port) =>
  new Promise((done) => {
    const probe = createServer()
      .once('error', () => done(false))
      .listen(port, '127.0.0.1', () => probe.close(() => done(true)))
  })

const { BACKEND } = process.env
if (BACKEND && !readEdition()) {
  console.error('BACKEND needs what its edition sets: see SERVICE.md')
  process.exit(2)
}
await installModules()
const { startSite } = await import('../../local/site/start.mjs')

// The usual one keeps its folder; two that run at the same time must not share what the dev server writes.
async function start(port) {
  const cacheDir = join(root, '.cache', port ? `start-${port}` : `start-${process.pid}`)
  if (!port) process.on('exit', () => rmSync(cacheDir, { recursive: true, force: true }))
  const site = await startSite({ app: 'vite', dev: true, port, cacheDir, edition: BACKEND && readEdition })
  const how = BACKEND ? `${BACKEND} answers.` : 'The tab at the right edge signs you in.'
  console.log(`\n  The app runs at ${site.url}\n  ${how} Ctrl+C ends it.\n`)
}
/** Routes, actions, blocks and answers are found by folder: of two with one name only one would ever be seen. */
async function checkNames() {
  const { code, output } = await run(
    process.execPath,
    [
      'node_modules/vitest/vitest.mjs',
      'run',
      '--project',
      'unit',
      'tools/rules/names.test.ts',
      '-t',
      'exists twice',
      '--reporter=dot',
    ],
    { env: { ...process.env, NO_COLOR: '1', FORCE_COLOR: undefined } },
  )
  if (code) console.error(`\n${output.trim()}\n\nA name stands twice: only one of the two is seen.`)
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit())
const wanted = Number(process.env.PORT) || USUAL_PORT
if (await isFree(wanted))
  await start(wanted).catch((error) => (error.code === 'EADDRINUSE' ? start(0) : Promise.reject(error)))
else await start(0)
await checkNames()
