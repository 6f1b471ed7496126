import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { icons } from './tools/icons.mjs'
import { packages } from './tools/packages.mjs'

const at = (path: string) => fileURLToPath(new URL(path, import.meta.url))

export default defineConfig({
  base: './',
  plugins: [vue(), icons(at('src/common/icons')), packages()],
  resolve: { alias: { '@': at('src'), '~': at('.').replace(/\/$/, '') } },
  cacheDir: process.env.APP_CACHE_DIR ?? '.cache/vite',
  build: { target: ['chrome87', 'safari14'], outDir: process.env.APP_OUT_DIR ?? 'dist' },
})
