/*
 * Hands a type check to a background server and waits for its answer. askServer derives the
 * address from the checkout's files, connects or starts a server there, then sends the folders as
 * one line of JSON and parses the one line that comes back. The server reads its request with the
 * same readLine.
 */
import { spawn } from 'node:child_process'
import { createHash } from 'node:crypto'
import { mkdirSync, readFileSync, rmSync } from 'node:fs'
import { connect } from 'node:net'
import { join } from 'node:path'
import { root } from '../../files.mjs'

const PATIENCE = 10_000

/**
 * Data may arrive in pieces, so only a newline at the end completes the text. This suits one line
 * per connection; a close before that rejects, a close afterwards changes nothing.
 */
export const readLine = (socket) =>
  new Promise((done, fail) => {
    let text = ''
    socket
      .on('data', (data) => {
        text += data
        if (text.endsWith('\n')) done(text)
      })
      .once('error', fail)
      .once('close', () => fail(new Error('no answer')))
  })

/** Other packages or another checker need another server. */
function address() {
  const files = [
    'package-lock.json',
    'tsconfig.json',
    'tsconfig.node.json',
    'tools/commands/types/checker.mjs',
    'tools/commands/types/server.mjs',
  ]
  const hash = createHash('sha1')
    .update(files.map((file) => readFileSync(join(root, file), 'utf8')).join('\0'))
    .digest('hex')
    .slice(0, 8)
  return process.platform === 'win32' ? `\\\\.\\pipe\\types-${hash}` : join(root, `.cache/types-${hash}`)
}

const reach = (path) =>
  new Promise((done, fail) => {
    const socket = connect(path)
    socket.once('connect', () => done(socket)).once('error', fail)
  })

/**
 * A socket file left behind must go first, or the new server would find its address taken and end
 * at once.
 */
async function reachOrStart(path) {
  try {
    return await reach(path)
  } catch (error) {
    // Nobody listens any more at an address that was left behind.
    if (error.code === 'ECONNREFUSED') rmSync(path, { force: true })
  }
  mkdirSync(join(root, '.cache'), { recursive: true })
  spawn(
    process.execPath,
    ['--max-old-space-size=6000', '--max-semi-space-size=64', join(root, 'tools/commands/types/server.mjs'), path],
    { cwd: root, detached: true, stdio: 'ignore' },
  ).unref()
  // Tries every 50 ms while the server starts; after ten seconds the last error goes to the
  // caller.
  for (const until = Date.now() + PATIENCE; ;) {
    await new Promise((done) => setTimeout(done, 50))
    try {
      return await reach(path)
    } catch (error) {
      if (Date.now() > until) throw error
    }
  }
}

/** Asks the server of this checkout; rejects when there is none and none can be started. */
export async function askServer(folders) {
  const socket = await reachOrStart(address())
  socket.write(`${JSON.stringify(folders)}\n`)
  const answer = await readLine(socket)
  socket.destroy()
  return JSON.parse(answer)
}
