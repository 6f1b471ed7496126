/*
 * Gives the PDF library's data folders the same addresses in development and in the build: the dev
 * server streams a requested file from node_modules, the build emits a copy of each. Both go by
 * the one list of folders.
 */
import { createReadStream, existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Character maps, fonts and decoders that the PDF renderer asks for by address, as files beside the app. */
const FOLDERS = ['cmaps', 'standard_fonts', 'wasm', 'iccs']

export function pdfFiles(root) {
  const source = join(root, 'node_modules/pdfjs-dist')
  return {
    name: 'pdf-files',
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const [, folder, name] = request.url?.match(/\/static\/pdf\/([\w]+)\/([\w.-]+)/) ?? []
        // Without a match folder is undefined, which the list doesn't hold, so file is false and
        // the request goes on.
        const file = FOLDERS.includes(folder) && join(source, folder, name)
        if (!file || !existsSync(file)) return next()
        if (file.endsWith('.wasm')) response.setHeader('content-type', 'application/wasm')
        createReadStream(file).pipe(response)
      })
    },
    generateBundle() {
      for (const folder of FOLDERS) {
        for (const name of readdirSync(join(source, folder)))
          this.emitFile({
            type: 'asset',
            fileName: `static/pdf/${folder}/${name}`,
            source: readFileSync(join(source, folder, name)),
          })
      }
    },
  }
}
