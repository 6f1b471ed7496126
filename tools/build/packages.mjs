import { createHash } from 'node:crypto'
import {
  cpSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  utimesSync,
} from 'node:fs'
import { join } from 'node:path'
import { filesIn, root } from '../files.mjs'

const SOURCE = /\.(ts|vue)$/
const NOT_IN_THE_APP = /\.(test|walk)\.ts$|\/site\//
/** Types are gone before the browser sees them. */
const TYPES = /\bimport type [^;]*?from\s*['"][^'"]*['"]/g
const IMPORT = /(?:\bfrom\s*|(?<![.\w])import\s*\(?\s*)['"]([a-z@][\w./-]*)['"]/g

/** Every package entry that the app's sources import, and all phone controls: with those, nobody's next button changes the list. */
function importedPackages() {
  const found = new Set(['vue', 'vue-router', 'pinia'])
  for (const file of ['src', 'packages', 'sign-on'].flatMap(filesIn)) {
    if (!SOURCE.test(file) || NOT_IN_THE_APP.test(file)) continue
    for (const [, name] of readFileSync(join(root, file), 'utf8').replace(TYPES, '').matchAll(IMPORT))
      if (!/\.css$|^@\//.test(name)) found.add(name)
  }
  const controls = join(root, 'node_modules/vant/es')
  for (const entry of readdirSync(controls, { withFileTypes: true })) {
    if (entry.isDirectory() && readdirSync(join(controls, entry.name)).includes('index.css'))
      found.add(`vant/es/${entry.name}`)
  }
  return [...found].sort()
}

/**
 * Tells the dev server beforehand what to bundle. Finding out while pages load makes it bundle again and reload them,
 * which no browser test survives. Only people at work (with live reload) may add a package meanwhile.
 */
export function packages() {
  return {
    name: 'packages',
    apply: 'serve',
    config(config) {
      if (config.test) return
      process.env.APP_PACKAGES ??= importedPackages().join()
      return {
        optimizeDeps: { include: process.env.APP_PACKAGES.split(','), noDiscovery: config.server?.ws === false },
      }
    },
  }
}

/** A cache folder for a dev server with the packages in it, which are bundled once for everybody in this checkout. */
export async function ownPackages() {
  const { createServer } = await import('vite')
  process.env.APP_PACKAGES ??= importedPackages().join()
  const hash = createHash('sha1').update(
    [
      process.env.APP_PACKAGES,
      process.env.NODE_ENV,
      ...['package-lock.json', 'vite.config.ts', 'tools/build/packages.mjs'].map((file) =>
        readFileSync(join(root, file), 'utf8'),
      ),
    ].join('\0'),
  )
  const kept = join(root, '.cache', `packages-${hash.digest('hex').slice(0, 12)}`)
  if (!existsSync(kept)) {
    mkdirSync(join(root, '.cache'), { recursive: true })
    const own = mkdtempSync(join(root, '.cache/check-packages-'))
    const server = await createServer({
      root,
      cacheDir: own,
      configFile: join(root, 'vite.config.ts'),
      appType: 'custom',
      logLevel: 'warn',
      server: { middlewareMode: true, hmr: false, ws: false, watch: null },
    })
    await server.close()
    try {
      renameSync(own, kept)
    } catch {
      rmSync(own, { recursive: true, force: true }) // Somebody else was first.
    }
  }
  const now = new Date()
  utimesSync(kept, now, now)
  const cacheDir = process.env.APP_CACHE_DIR ?? mkdtempSync(join(root, '.cache/check-'))
  cpSync(kept, cacheDir, { recursive: true })
  return cacheDir
}
