import { existsSync } from 'node:fs'
import { join } from 'node:path'
import { build } from 'vite'

interface Furnishing {
  url: URL
  /** Values of `window`. */
  globals: Record<string, unknown>
  dev: boolean
}

const inline = (value: unknown) => JSON.stringify(value).replace(/</g, '\\u003c')

/** Writes into the page what a tenant's server and container would: the edition, the container's script, and for people at work the panel that signs in. */
export function furnish(html: string, { url, globals, dev }: Furnishing): string {
  const edition = `<script>Object.assign(window,${inline(globals)})</script>`
  const scripts = [url.searchParams.has('phone') && 'phone', dev && url.searchParams.get('panel') !== '0' && 'panel']
    .filter(Boolean)
    .map((name) => `<script src="/site/${name}.js"></script>`)
    .join('')
  const page = html.replace(/<head[^>]*>/, (head) => head + edition)
  return page.includes('<!-- container -->')
    ? page.replace('<!-- container -->', () => scripts)
    : page.replace(/<body[^>]*>/, (body) => body + scripts)
}

/** One classic script each: they have to be done before the app's own files run. */
const entries: Record<string, string> = {
  '/site/phone.js': 'local/phone/phone.ts',
  '/site/panel.js': 'local/site/panel/panel.ts',
}
const built = new Map<string, Promise<string>>()

export async function scriptOf(root: string, path: string, fresh: boolean): Promise<string | undefined> {
  const entry = entries[path] && join(root, entries[path])
  if (!entry || !existsSync(entry)) return undefined
  if (fresh || !built.has(path)) built.set(path, bundle(root, entry))
  return built.get(path)
}

async function bundle(root: string, entry: string): Promise<string> {
  const output = await build({
    root,
    configFile: false,
    logLevel: 'warn',
    resolve: { alias: { '@': join(root, 'src'), '~': root } },
    define: { 'process.env.NODE_ENV': '"production"' },
    build: {
      write: false,
      copyPublicDir: false,
      minify: false,
      target: ['chrome87', 'safari14'],
      lib: { entry, formats: ['iife'], name: 'siteScript' },
    },
  })
  const [chunk] = (Array.isArray(output) ? output : [output]).flatMap((result) =>
    'output' in result ? result.output : [],
  )
  return chunk.type === 'chunk' ? chunk.code : ''
}
