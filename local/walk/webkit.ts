// WebKit, the engine of all browsers on iPhones, at a phone's size. No playwright drives Debian's: this is the little of
// WebDriver that its walks need.
import { type ChildProcess, spawn } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, createServer } from 'node:net'
import type { Readable } from 'node:stream'
import { expect } from 'vitest'
import type { Site } from '../site/site'

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1')
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  await new Promise((done) => server.close(done))
  return port
}

export async function startWebKit(site: Site) {
  const started: ChildProcess[] = []
  const end = () => started.splice(0).forEach((one) => one.kill())
  process.once('exit', end)
  const screen = spawn('Xvfb', ['-displayfd', '3', '-screen', '0', '800x1000x24', '-nolisten', 'tcp'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  })
  started.push(screen)
  const [display] = (await once(screen.stdio[3] as Readable, 'data')) as [Buffer]
  const port = await freePort()
  const env = {
    ...process.env,
    DISPLAY: `:${String(display).trim()}`,
    LIBGL_ALWAYS_SOFTWARE: '1',
    // Its own doesn't start as root, as which tests may run; it sees nothing but the local site.
    WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
  }
  started.push(spawn('WebKitWebDriver', [`--port=${port}`], { stdio: 'ignore', env }))

  async function ask<T>(path: string, body?: object): Promise<T> {
    const answer = await fetch(`http://127.0.0.1:${port}/session${path}`, {
      method: body ? 'POST' : 'GET',
      body: body && JSON.stringify(body),
    })
    const { value } = (await answer.json()) as { value: T & { error?: string; message?: string } }
    if (!answer.ok) throw new Error(`${value.error}: ${value.message}`)
    return value
  }
  let session = ''
  await expect
    .poll(async () => {
      const { sessionId } = await ask<{ sessionId: string }>('', { capabilities: {} }).catch(() => ({ sessionId: '' }))
      session = sessionId && `/${sessionId}`
      return session
    })
    .toBeTruthy()
  await ask(`${session}/window/rect`, { width: 375, height: 844 })

  /** In the page; what it takes and gives goes through JSON. */
  const run = <T, Args extends unknown[]>(work: (...args: Args) => T, ...args: Args): Promise<T> =>
    ask(`${session}/execute/sync`, { script: `return (${work.toString()})(...arguments)`, args })
  const find = (selector: string, words: string) =>
    run(
      (css, text) => {
        const found = [...document.querySelectorAll<HTMLElement>(css)].find(
          (element) => element.getClientRects().length && element.innerText.includes(text),
        )
        found?.scrollIntoView({ block: 'center' })
        return found
      },
      selector,
      words,
    )
  /** Once there is such an element with these words, and nothing lies on it. */
  const tap = (selector: string, words = '') =>
    expect
      .poll(async () => {
        const element = await find(selector, words)
        if (!element) return `no ${selector} ${words}`
        return ask(`${session}/element/${Object.values(element)[0] as string}/click`, {}).catch(String)
      })
      .toBeNull()
  return {
    run,
    /** As from outside: what stood before is gone. */
    async go(path: string): Promise<void> {
      for (const url of ['about:blank', `${site.url}/#${path}`]) await ask(`${session}/url`, { url })
      // Nothing moves away under a tap, and members push the assistant aside where it lies on what they want.
      const textContent = '* { transition: none !important } .ai-icon-enter { display: none }'
      await run((rules) => document.head.append(Object.assign(document.createElement('style'), rules)), { textContent })
    },
    see: (selector: string, words: string) => expect.poll(() => find(selector, words)).toBeTruthy(),
    tap,
    async type(selector: string, text: string): Promise<void> {
      await tap(selector)
      await run((words) => document.execCommand('insertText', false, words), text)
    },
    end,
  }
}
