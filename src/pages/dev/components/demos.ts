import type { Component } from 'vue'
import { importsOf, readComponent, type ComponentNotes } from './readComponent'

const files = import.meta.glob<Component>('/src/components/**/*.demo.vue', { import: 'default' })
const sources = import.meta.glob<string>('/src/components/**/*.vue', { query: '?raw', import: 'default' })

export interface Demo {
  name: string
  path: string
  /** Folder under `src/components`. */
  family: string
  load: () => Promise<Component>
}

/** Every component page by its file's name: a file beside a component is enough to be listed. */
export const demos: ReadonlyMap<string, Demo> = new Map(
  Object.entries(files)
    .map(([path, load]): [string, Demo] => {
      const name = path.replace(/^.*\/|\.demo\.vue$/g, '')
      return [name, { name, path, family: path.split('/')[3]!, load }]
    })
    .sort(([a], [b]) => a.localeCompare(b)),
)

export interface ShownFile extends ComponentNotes {
  path: string
}

/** The files that a demo shows, its own component first. What is no component has only a path. */
export async function filesOf({ path }: Demo): Promise<ShownFile[]> {
  const own = path.replace('.demo.vue', '.vue')
  const imported = importsOf(await sources[path]!(), path)
  return Promise.all(
    [...new Set([...(own in sources ? [own] : []), ...imported])].map(async (file) => ({
      path: file,
      ...readComponent((await sources[file]?.()) ?? ''),
    })),
  )
}
