import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import type { IncomingMessage } from 'node:http'
import { join } from 'node:path'
import { promisify } from 'node:util'
import { brotliCompress, constants, gzip } from 'node:zlib'
import type { AppFiles } from './serving'
import { typeOf } from './media'

interface Kept {
  bytes: Buffer
  packed: Record<string, Promise<Buffer> | undefined>
}

const packers: Record<string, (bytes: Buffer) => Promise<Buffer>> = {
  // The best level takes seconds for a large file, and saves a few per cent.
  br: (bytes) =>
    promisify(brotliCompress)(bytes, { params: { [constants.BROTLI_PARAM_QUALITY]: bytes.length < 400_000 ? 11 : 9 } }),
  gzip: (bytes) => promisify(gzip)(bytes, { level: 9 }),
}

/** How the browser wants text sent. */
const wayOf = (request: IncomingMessage) =>
  ['br', 'gzip'].find((name) => String(request.headers['accept-encoding'] ?? '').includes(name))

/** By folder: a test run starts a site for each of its files, and packing takes longer than serving. */
const builds = new Map<string, Map<string, Kept>>()

/** The built files as a good server would send them: compressed once, and files whose name changes with their content kept for ever. */
export function serveBuilt(outDir: string): AppFiles {
  const kept = builds.get(outDir) ?? new Map<string, Kept>()
  builds.set(outDir, kept)
  async function read(path: string): Promise<Kept | undefined> {
    const file = join(outDir, path)
    if (kept.has(path) || !existsSync(file)) return kept.get(path)
    const entry = { bytes: await readFile(file), packed: {} }
    kept.set(path, entry)
    return entry
  }
  return {
    page: async (path, write) => {
      const entry = await read(path)
      return entry && write(entry.bytes.toString('utf8'))
    },
    async file(request, response, url) {
      const path = decodeURIComponent(url.pathname)
      const entry = path.includes('\0') || path.split('/').includes('..') ? undefined : await read(path)
      if (!entry) {
        response.writeHead(404).end()
        return
      }
      const headers: Record<string, string> = {
        'cache-control': path.startsWith('/assets/') ? 'public, max-age=31536000, immutable' : 'no-cache',
        'content-type': typeOf(path),
        vary: 'accept-encoding',
      }
      const way =
        /text|javascript|json|svg|xml|wasm/.test(headers['content-type']) && entry.bytes.length > 500 && wayOf(request)
      const bytes = way ? await (entry.packed[way] ??= packers[way](entry.bytes)) : entry.bytes
      response
        .writeHead(200, { ...headers, 'content-length': bytes.length, ...(way && { 'content-encoding': way }) })
        .end(bytes)
    },
    close: () => Promise.resolve(),
  }
}
