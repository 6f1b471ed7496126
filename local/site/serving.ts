import type { IncomingMessage, ServerResponse } from 'node:http'
import type * as backend from './backend'

export type Backend = typeof backend

/** Where the app's own files come from. */
export interface AppFiles {
  /** The answers as they stand now, while people work on them. */
  backend?: () => Promise<Backend>
  /** An HTML file, with what `write` adds to it; undefined where there is none. */
  page: (path: string, write: (html: string) => string) => Promise<string | undefined>
  file: (request: IncomingMessage, response: ServerResponse, url: URL) => Promise<void>
  close: () => Promise<void>
}

export interface SiteOptions {
  /** 0: any free one. */
  port?: number
  /** The address it listens at; without one nobody but this machine comes in. */
  host?: string
  /** 'vite' serves the sources, 'dist' the built files. */
  app: 'vite' | 'dist'
  /** Vite's own folder; two sites must not share one. */
  cacheDir?: string
  /** Where the built files are. */
  outDir?: string
  /** For people at work: changed files are taken up at once, and a small panel signs in. */
  dev?: boolean
  /** What the edition of a real back-end sets. The dev server then asks that one (tools/build/backend.mjs), not the sample company. */
  edition?: () => Record<string, unknown>
}
