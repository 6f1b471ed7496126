import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'

/** Each SVG file in the folder becomes a class of its name, which sets the picture that icons have as their mask. */
export function icons(folder) {
  const id = 'virtual:icons.css'
  return {
    name: 'icons',
    resolveId: (source) => (source === id ? `\0${id}` : undefined),
    load(source) {
      if (source !== `\0${id}`) return
      const rules = readdirSync(folder)
        .filter((name) => name.endsWith('.svg'))
        .sort()
        .map((name) => {
          this.addWatchFile(join(folder, name))
          const svg = readFileSync(join(folder, name), 'utf8').trim().replace(/\s+/g, ' ')
          const url = `url("data:image/svg+xml,${encodeURIComponent(svg).replace(/%20/g, ' ').replace(/%3D/g, '=').replace(/%3A/g, ':').replace(/%2F/g, '/').replace(/%22/g, "'")}")`
          return `.${name.slice(0, -4)}{--icon:${url}}`
        })
      return rules.join('\n')
    },
  }
}
