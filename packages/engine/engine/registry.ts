import { defineAsyncComponent, h, type Component } from 'vue'
import { textsFor } from '@/common/i18n/i18n'

type Loader = () => Promise<Component>

// A block's folder bears its registered name, so the folders are the registry; nothing of a block loads before it is drawn.
const files = import.meta.glob<Component>('/packages/*/blocks/*/*.vue', { import: 'default' })

const loaders = new Map<string, { file: string; load: Loader }>()
for (const [file, load] of Object.entries(files)) {
  const [name, component] = file.replace(/\.vue$/, '').split('/').slice(-2)
  if (name !== component) continue
  const other = loaders.get(name!)
  if (other) throw new Error(`two blocks are called ${name}: ${other.file} and ${file}`)
  loaders.set(name!, { file, load })
}

/** Stands for a block while its code is on the way. */
const BlockRoom = () => h('div', { class: 'block-waiting' })

const drawn = new Map<string, Component>()

/** The component registered under a name; loaded with its texts when it is first drawn. */
export function blockNamed(name: string): Component | undefined {
  const known = loaders.get(name)
  if (!known) return undefined
  const component = drawn.get(name) ?? defineAsyncComponent({
    loader: () => Promise.all([known.load(), textsFor(known.file.slice(0, known.file.lastIndexOf('/')))]).then(([block]) => block),
    loadingComponent: BlockRoom,
    delay: 0,
    // A lost chunk is asked for again; the third failure reaches the block's frame.
    onError: (_error, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 500) : fail()),
  })
  drawn.set(name, component)
  return component
}

/** After a block's code couldn't be loaded the next drawing starts anew. */
export const forgetBlock = (name: string): boolean => drawn.delete(name)
