import { readFileSync } from 'node:fs'
import { join } from 'node:path'

/** The bundler's own helper, which begins to run what may still get lost. */
const HELPER = '\0vite/preload-helper.js'

export function preload() {
  return {
    name: 'preload',
    enforce: 'pre',
    apply: 'build',
    load: {
      filter: { id: /preload-helper\.js$/ },
      handler: (id) =>
        id === HELPER ? readFileSync(join(import.meta.dirname, 'preloadHelper.js'), 'utf8') : undefined,
    },
  }
}
