import { join } from 'node:path'
import { runnerImport } from 'vite'

/** `startSite` for plain Node, which can't run the site's TypeScript by itself. Same options, same site. */
export async function startSite(options) {
  const root = join(import.meta.dirname, '../..')
  const { module } = await runnerImport('/local/site/site.ts', {
    root,
    resolve: { alias: { '@': join(root, 'src'), '~': root } },
  })
  return module.startSite(options)
}
