/*
 * Serves pages, files and, in `dev`, the back-end module out of a Vite server that doesn't listen
 * itself but runs as middleware for the caller's HTTP server. Without `dev` nothing is watched and
 * no `backend` is given.
 */
import { existsSync } from 'node:fs'
import { readFile } from 'node:fs/promises'
import type { Server } from 'node:http'
import { join } from 'node:path'
import { createServer } from 'vite'
import type { AppFiles, Backend } from './serving'

/** The app's sources through Vite. While people work on them (`dev`), pages and answers follow the files. */
export async function serveSources(root: string, server: Server, dev: boolean, cacheDir?: string): Promise<AppFiles> {
  const vite = await createServer({
    root,
    configFile: join(root, 'vite.config.ts'),
    appType: 'custom',
    ...(cacheDir && { cacheDir }),
    server: {
      middlewareMode: true,
      ...(dev ? { hmr: { server }, watch: { ignored: ['**/.cache/**'] } } : { hmr: false, ws: false, watch: null }),
    },
  })
  // Vite keeps the loaded module until one of its files changes, so callers should ask again for
  // each request.
  return {
    ...(dev && { backend: () => vite.ssrLoadModule('/local/site/backend.ts') as Promise<Backend> }),
    // Gives undefined where no such file exists; `write` alters the HTML before Vite transforms
    // it.
    async page(path, write) {
      const file = join(root, path)
      return existsSync(file) ? vite.transformIndexHtml(path, write(await readFile(file, 'utf8'))) : undefined
    },
    file: async (request, response) =>
      vite.middlewares(request, response, () => {
        // Reached only when no middleware of Vite has answered.
        response.writeHead(404).end()
      }),
    close: () => vite.close(),
  }
}
