/*
 * Runs the live connections of the site over socket.io. A handshake is checked by the middleware,
 * which leaves the back-end's verdict in `socket.data`; the connection handler then serves the
 * socket from it and joins a room named by the member's id, the room `emit` aims at.
 */
import type { Server as HttpServer } from 'node:http'
import { Server } from 'socket.io'
import type { Backend } from './serving'
import type { Memory } from './backend'

/** One server for all; a namespace is there as soon as an area serves it. */
export function serveSockets(server: HttpServer, backend: () => Promise<Backend>, memoryOf: () => Memory) {
  const io = new Server(server, { path: '/api/v1/ws', transports: ['websocket'], serveClient: false })
  io.of(/./)
    .use((socket, next) => {
      // Both are asked for at each handshake: the caller makes its memory with the `emit` returned
      // below, so it can't exist yet when this function runs.
      backend()
        .then((hands) => {
          const admitted = hands.admit(memoryOf(), socket.nsp.name, socket.handshake.query as Record<string, string>)
          socket.data = admitted
          next(admitted ? undefined : new Error('unauthorized'))
        })
        .catch(next)
    })
    .on('connection', async (socket) => {
      const { member, serve } = socket.data as NonNullable<ReturnType<Backend['admit']>>
      serve(socket)
      await socket.join(member.id)
    })
  const emit: Memory['emit'] = (namespace, event, data, memberId) => {
    const everybody = io.of(namespace)
    ;(memberId ? everybody.to(memberId) : everybody).emit(event, data)
  }
  return {
    emit,
    close: () => {
      io.disconnectSockets(true)
      // Leaves the HTTP server open; its owner closes that.
      io.engine.close()
    },
  }
}
