/*
 * Plays two speech services over a local WebSocket, without recognising any sound. `descriptor`
 * opens the server at the first request and gives an address whose `type` decides which protocol a
 * connection speaks. Either way the words are fixed when the connection opens, half of them are
 * told at the third binary frame, and the whole at the stop. Both protocols read the same
 * `settings`, so a change to `breaks` also reaches a recording that is under way.
 */
import type { AddressInfo } from 'node:net'
import { type WebSocket, WebSocketServer } from 'ws'
import { say } from '~/local/site/types'

/** 1 and 4, as the descriptors number the services. */
export type SpeechType = 1 | 4

/** What the next recordings say, and how the line behaves. Tests set it with `site.state('speech', makeSpeechService)`. */
export function makeSpeechService() {
  const settings = {
    type: 4 as SpeechType,
    /** Heard next, the first first; then always the same sentence. */
    heard: [] as string[],
    /** The line breaks when the recording ends. */
    breaks: false,
  }
  // The promise is kept, not the finished address, so that two requests at the same time share one
  // server.
  let address: Promise<string> | undefined
  const listen = () =>
    new Promise<string>((resolve, reject) => {
      // Port 0 lets the system choose a free one, which is known only once the server listens.
      const server = new WebSocketServer({ port: 0, host: '127.0.0.1' })
      server.on('error', reject).on('connection', (socket, { url = '' }) => {
        // The type is read from the address that was handed out, such as `/?type=4`, so a later
        // change of the setting leaves that address as it was.
        if (url.includes('type=1')) serveRtasr(socket, settings)
        else serveTranscriber(socket, settings)
      })
      server.on('listening', () => {
        const { port } = server.address() as AddressInfo
        // It must keep no test and no site running.
        ;(server as unknown as { _server: { unref: () => void } })._server.unref()
        resolve(`ws://127.0.0.1:${port}/`)
      })
    })
  return {
    settings,
    /** Opens its door with the first recording. */
    descriptor: async () => ({
      type: settings.type,
      url: `${await (address ??= listen())}?type=${settings.type}`,
      appKey: 'sample',
    }),
  }
}
type Settings = ReturnType<typeof makeSpeechService>['settings']

/**
 * Called once for each connection, so a recording that breaks has used up its sentence too.
 */
const nextWords = ({ heard }: Settings) =>
  heard.shift() ?? say('螺栓按什么顺序紧固？', 'In which order are bolts tightened?')
/**
 * Rounds up: of five signs, three are told.
 */
const halfOf = (text: string) => text.slice(0, Math.ceil(text.length / 2))

function serveTranscriber(socket: WebSocket, settings: Settings): void {
  const tell = (name: string, payload?: object) => socket.send(JSON.stringify({ header: { name }, payload }))
  const words = nextWords(settings)
  let frames = 0
  socket.on('message', (data, isBinary) => {
    if (isBinary) {
      // The first frame opens the sentence and the third brings the half; the others get no reply.
      // A recording of one or two frames ends without a half.
      if (++frames === 1) tell('SentenceBegin', { index: 1 })
      if (frames === 3) tell('TranscriptionResultChanged', { index: 1, result: halfOf(words) })
      return
    }
    const { header } = JSON.parse(String(data)) as { header?: { name?: string } }
    // This service reports its start only when asked, while the other does so on connecting.
    if (header?.name === 'StartTranscription') return tell('TranscriptionStarted')
    if (header?.name !== 'StopTranscription') return tell('TaskFailed')
    // Cuts the line without a closing handshake, before the sentence or the completion is told.
    if (settings.breaks) return socket.terminate()
    // Without any sound there is no sentence, only the completion.
    if (frames) tell('SentenceEnd', { index: 1, result: words })
    tell('TranscriptionCompleted')
  })
}

function serveRtasr(socket: WebSocket, settings: Settings): void {
  // `data` is JSON inside JSON, so the receiver has to parse twice.
  const tell = (action: string, data?: object) =>
    socket.send(JSON.stringify({ action, data: data && JSON.stringify(data) }))
  // Each sign becomes a word of its own. The half goes out with type 1, the whole text with type 0
  // and `ls` set.
  const result = (text: string, type: 0 | 1, ls: boolean) =>
    tell('result', { cn: { st: { type, rt: [{ ws: [...text].map((w) => ({ cw: [{ w }] })) }] } }, ls })
  const words = nextWords(settings)
  let frames = 0
  tell('started')
  socket.on('message', (data, isBinary) => {
    if (isBinary) {
      if (++frames === 3) result(halfOf(words), 1, false)
      return
    }
    // Compared as plain text: the blank after the colon counts, and any other message gets an
    // error.
    if (String(data) !== '{"end": true}') return tell('error')
    if (settings.breaks) return socket.terminate()
    // Sent without sound too, then with an empty text, so that the stop still gets its last
    // result.
    result(frames ? words : '', 0, true)
  })
}
