import type { Component } from 'vue'

const files = import.meta.glob<Component>('/src/components/**/*.demo.vue', { import: 'default' })

/** Every component page by its file's name: a file beside a component is enough to be listed. */
export const demos: ReadonlyMap<string, () => Promise<Component>> = new Map(
  Object.entries(files).map(([path, load]) => [path.replace(/^.*\/|\.demo\.vue$/g, ''), load] as const).sort(([a], [b]) => a.localeCompare(b)),
)
