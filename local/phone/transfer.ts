/*
 * Fetches a file over HTTP into the phone's files in a way that can be stopped half-way and
 * continued. `createTransfer` gives the object the app holds; its `download` unpacks the source
 * and hands it to the loop, and its `abort` works through a signal they share. The loop looks at
 * that signal and at the network before it writes a piece, and nothing here takes back the pieces
 * already written.
 */
import type { FileEntry, Transfer, TransferProgress } from '@/bridge/container'
import { wait } from './device'
import { resolveEntry, writeFile } from './files'
import { networkType } from './network'

/** Bytes a second; tests slow transfers down to stop them half-way. */
export const speed = { limit: Infinity }

const PIECE = 64 * 1024

interface Job {
  address: string
  target: string
  start: number
  signal: AbortSignal
  headers?: Record<string, string>
  onProgress: (event: TransferProgress) => void
}

/** Loads a file and writes it piece by piece. Bytes are appended only when the server sent the range that was asked for. */
export async function download({ address, target, start, signal, headers, onProgress }: Job): Promise<FileEntry> {
  const response = await fetch(address, {
    signal,
    headers: { Range: `bytes=${start}-`, ...headers },
    cache: 'no-store',
  })
  if (!response.ok || !response.body) throw new Error(`HTTP ${response.status}`)
  const length = Number(response.headers.get('content-length'))
  // A server that ignores the range sends the whole file with status 200, so writing starts again
  // at 0. With `start` 1000 and a 206 that brings 500 bytes, `at` is 1000 and `total` 1500.
  let at = response.status === 206 ? start : 0
  const total = at + length
  const type = response.headers.get('content-type') ?? ''
  if (!at) await writeFile(target, new Uint8Array(), 0, type)
  const reader = response.body.getReader()
  for (let part = await reader.read(); !part.done; part = await reader.read()) {
    for (let from = 0; from < part.value.length; from += PIECE) {
      const piece = part.value.slice(from, from + PIECE)
      // The wait comes before the two checks, so a stop during it keeps this piece from being
      // written. A limit of 65536 makes a full piece wait 1000 ms.
      if (speed.limit < Infinity) await wait((piece.length / speed.limit) * 1000)
      if (signal.aborted) throw new Error('abort')
      if (networkType() === 'none') throw new Error('network error')
      await writeFile(target, piece, at, type)
      at += piece.length
      onProgress({ lengthComputable: length > 0, loaded: at, total })
    }
  }
  // A missing content-length has become 0; then the end of the stream counts as the end of the
  // file.
  if (length && at < total) throw new Error('the connection broke off')
  return resolveEntry(target)
}

export function createTransfer(): Transfer {
  // A controller stays aborted, so going on after a stop takes a new transfer.
  const stop = new AbortController()
  const transfer: Transfer = {
    download: async (source, target, { headers }) => {
      const { source: address, startPos } = JSON.parse(source) as { source: string; startPos: number }
      return download({
        address,
        target,
        start: startPos,
        headers,
        signal: stop.signal,
        onProgress: (event) => transfer.onprogress?.(event),
      })
    },
    abort: () => stop.abort(),
  }
  return transfer
}
