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

/** The dev server leaves import() to the browser: with the same helper, what got lost can be asked for again there too. */
export function preloadSources() {
  return {
    name: 'preload-sources',
    apply: (config, { command }) => command === 'serve' && !config.test,
    applyToEnvironment: ({ name }) => name === 'client',
    transform: {
      // By then the addresses stand in the code.
      order: 'post',
      handler(code) {
        const asking = code.replace(/\bimport\(("\/[^"]+\.(ts|vue)")\)/g, '__vitePreload(() => import($1), [$1])')
        return asking === code
          ? undefined
          : { code: `import { __vitePreload } from "/tools/build/preloadHelper.js";${asking}`, map: null }
      },
    },
  }
}
