// Answers the type checks of everybody in this checkout: the parsed libraries and sources stay in memory, so a check
// costs a tenth. Started by the first check; ends by itself.
import { createServer } from 'node:net'
import { checkTypes } from './checker.mjs'
import { readLine } from './client.mjs'

const IDLE = 10 * 60_000
const ENOUGH_MEMORY = 3_000_000_000

const server = createServer(async (socket) => {
  idle.refresh()
  socket.on('error', () => socket.destroy()) // Whoever asked has left.
  const folders = JSON.parse(await readLine(socket))
  socket.end(`${JSON.stringify(checkTypes(folders))}\n`)
  if (process.memoryUsage().rss > ENOUGH_MEMORY) server.close(() => process.exit())
})
const idle = setTimeout(() => process.exit(), IDLE)
// Two checks may start one each: the second finds the address taken and ends.
server.on('error', () => process.exit())
server.listen(process.argv[2])
