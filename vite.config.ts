import { readdirSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { firstLinks } from './tools/firstLinks.mjs'
import { icons } from './tools/icons.mjs'
import { pdfFiles } from './tools/pdfFiles.mjs'
import { packages } from './tools/packages.mjs'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

/** The start as one file, the sign-in page as a second: a phone far from the server pays for each further one. */
const groups = [
  { name: 'start', tags: ['$initial' as const], priority: 2 },
  { name: 'sign-in', priority: 1, test: /\/src\/((common\/session\/signIn|components\/Agreement)\/\w+(\.api)?\.(ts|vue)|components\/Popup\/useSubmit|pages\/login\/index\/(\w+\.|components\/LoginHeader))/ },
]

/** The app, and the small pages on which other systems sign members in. */
const pages = ['index.html', ...readdirSync(at('sign-on')).filter((name) => name.endsWith('.html')).map((name) => `sign-on/${name}`)]

export default defineConfig({
  base: './',
  plugins: [vue(), icons(at('src/common/icons')), packages(), pdfFiles(at('.')), firstLinks()],
  resolve: { alias: { '@': at('src'), '~': at('.').replace(/\/$/, '') } },
  cacheDir: process.env.APP_CACHE_DIR ?? '.cache/vite',
  build: { target: ['chrome87', 'safari14'], outDir: process.env.APP_OUT_DIR ?? 'dist', rolldownOptions: { input: pages.map(at), output: { codeSplitting: { groups } } } },
})
