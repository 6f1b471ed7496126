import { readFileSync } from 'node:fs'
import { join } from 'node:path'

const ours = readFileSync(join(import.meta.dirname, 'preloadHelper.js'), 'utf8')
/** The bundler's own helper, which begins to run what may still get lost. */
const THEIRS = 'export const __vitePreload ='

/** Puts ours in its place. What else stands in its module stays: the bundler calls that, too. */
export function preload() {
  return {
    name: 'preload',
    apply: 'build',
    transform: {
      filter: { id: /preload-helper\.js$/ },
      handler(code) {
        if (!code.includes(THEIRS)) this.error(`the bundler's helper no longer begins with "${THEIRS}"`)
        return { code: `${code.replace(THEIRS, 'const theirs =')}\n${ours}`, map: null }
      },
    },
  }
}
