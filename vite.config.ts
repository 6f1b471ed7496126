import { readdirSync } from 'node:fs'
import { mkdir, readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { promisify } from 'node:util'
import { brotliCompress } from 'node:zlib'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { backend } from './tools/build/backend.mjs'
import { chunks } from './tools/build/chunks.mjs'
import { edition } from './tools/build/edition.mjs'
import { firstLinks } from './tools/build/firstLinks.mjs'
import { icons } from './tools/build/icons.mjs'
import { pdfFiles } from './tools/build/pdfFiles.mjs'
import { preload } from './tools/build/preload.mjs'
import { packages } from './tools/build/packages.mjs'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The app, and the small pages on which other systems sign members in. */
const pages = [
  'index.html',
  ...readdirSync(at('sign-on'))
    .filter((name) => name.endsWith('.html'))
    .map((name) => `sign-on/${name}`),
]

/** The library's usual file carries its developer tools into every build, as no bundler can tell that they do nothing. */
const slimStores = {
  name: 'slim-stores',
  apply: 'build' as const,
  config: () => ({ resolve: { alias: { pinia: at('node_modules/pinia/dist/pinia.esm-browser.prod.js') } } }),
}

/** Packs the code as far as it goes, which takes a server too long for each request: SERVICE.md says how it hands it out. */
const packed = {
  name: 'packed',
  apply: 'build' as const,
  async writeBundle({ dir = '' }, bundle: object) {
    await mkdir(join(dir, 'br/assets'), { recursive: true })
    const files = Object.keys(bundle).filter((name) => /^assets\/.*\.(js|css)$/.test(name))
    const pack = async (name: string) =>
      writeFile(join(dir, 'br', name), await promisify(brotliCompress)(await readFile(join(dir, name))))
    await Promise.all(files.map(pack))
  },
}

export default defineConfig({
  base: './',
  plugins: [
    vue(),
    slimStores,
    icons(at('src/common/icons')),
    packages(),
    pdfFiles(at('.')),
    preload(),
    chunks(pages),
    firstLinks(),
    edition(),
    backend(),
    packed,
  ],
  resolve: { alias: { '@': at('src'), '~': at('.').replace(/\/$/, '') } },
  cacheDir: process.env.APP_CACHE_DIR ?? '.cache/vite',
  build: {
    license: { fileName: 'static/licenses.md' },
    target: ['chrome87', 'safari14'],
    outDir: process.env.APP_OUT_DIR ?? 'dist',
  },
})
