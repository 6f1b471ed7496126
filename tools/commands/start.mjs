// npm start: installs what is missing, serves the app with the local site behind it, prints the address. With
// BACKEND=https://… a real back-end answers in place of the sample company; edition.json says what its edition sets.
// With --host phones in the same network open it as well.
import { rmSync } from 'node:fs'
import { createServer } from 'node:net'
import { networkInterfaces } from 'node:os'
import { join } from 'node:path'
import { readEdition } from '../build/edition.mjs'
import { root } from '../files.mjs'
import { installModules } from './machine.mjs'

const USUAL_PORT = 5173
const isOpen = process.argv.includes('--host')
const host = isOpen ? '0.0.0.0' : '127.0.0.1'

const isFree = (port) =>
  new Promise((done) => {
    const probe = createServer()
      .once('error', () => done(false))
      .listen(port, host, () => probe.close(() => done(true)))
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
  const site = await startSite({ app: 'vite', dev: true, port, host, cacheDir, edition: BACKEND && readEdition })
  const how = BACKEND ? `${BACKEND} answers.` : 'The tab at the right edge signs you in.'
  const outside = Object.values(networkInterfaces())
    .flat()
    .filter(({ family, internal }) => isOpen && family === 'IPv4' && !internal)
    .map(({ address }) => site.url.replace('localhost', address))
  console.log(`\n  The app runs at ${[site.url, ...outside].join(' and ')}\n  ${how} Ctrl+C ends it.\n`)
}
for (const signal of ['SIGINT', 'SIGTERM']) process.on(signal, () => process.exit())
const wanted = Number(process.env.PORT) || USUAL_PORT
await start((await isFree(wanted)) ? wanted : 0)
