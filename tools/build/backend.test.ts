// @vitest-environment node
import { createServer, type IncomingMessage, type RequestListener } from 'node:http'
import type { AddressInfo } from 'node:net'
import { createServer as createDevServer } from 'vite'
import { expect, onTestFinished, test } from 'vitest'
import { WebSocket, WebSocketServer } from 'ws'
import { backend } from './backend.mjs'

/**
 * Port 0 lets the system pick a free one, so it is known only once listening has begun; `host` is
 * built after that.
 */
async function listen(answer?: RequestListener) {
  const server = createServer(answer)
  await new Promise<void>((done) => server.listen(0, '127.0.0.1', done))
  onTestFinished(() => void server.close())
  return { server, host: `127.0.0.1:${(server.address() as AddressInfo).port}` }
}

test('requests and sockets reach the real back-end as from its own pages, and its cookies stay', async () => {
  // Sends back what the back-end saw of a request, so the test can compare address, host and
  // origin.
  const whence = ({ url, headers: { host, origin } }: IncomingMessage) => JSON.stringify({ url, host, origin })
  const real = await listen((request, response) =>
    response.writeHead(200, { 'set-cookie': 'a=1; Domain=real.example; Path=/' }).end(whence(request)),
  )
  new WebSocketServer({ server: real.server }).on('connection', (socket, request) => socket.send(whence(request)))
  // Starts without a handler, because the dev server needs this server for its sockets first; its
  // middlewares are attached afterwards.
  const own = await listen()
  const dev = await createDevServer({
    configFile: false,
    logLevel: 'silent',
    root: import.meta.dirname,
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, hmr: { server: own.server }, watch: null },
    plugins: [backend(`http://${real.host}/`)],
  })
  onTestFinished(() => dev.close())
  own.server.on('request', dev.middlewares)

  const headers = { origin: `http://${own.host}` }
  // The requests carry the dev site's origin, yet the back-end must see its own host and origin.
  const there = { host: real.host, origin: `http://${real.host}` }
  const answer = await fetch(`http://${own.host}/api/v1/x?y=1`, { method: 'POST', body: '{}', headers })
  expect(await answer.json()).toEqual({ url: '/api/v1/x?y=1', ...there })
  // The domain is gone, so a browser would keep the cookie for the dev site's host.
  expect(answer.headers.get('set-cookie')).toBe('a=1; Path=/')
  const socket = new WebSocket(`ws://${own.host}/api/v1/ws/?EIO=4`, { headers })
  // An error rejects the promise, so a refused socket fails the test at once instead of leaving it
  // to wait.
  const told = await new Promise((done, fail) => socket.on('message', (data) => done(String(data))).on('error', fail))
  expect(JSON.parse(told as string)).toEqual({ url: '/api/v1/ws/?EIO=4', ...there })
  socket.close()
})
