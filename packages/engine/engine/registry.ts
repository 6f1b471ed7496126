import { defineAsyncComponent, h, type Component } from 'vue'
import { registerTexts, textsFor } from '@/common/i18n/i18n'
import { blockFiles } from './blockFiles'

// Found by folder, so nobody keeps a list; nothing of a block loads before it is drawn.
const components = import.meta.glob<Component>('/packages/*/blocks/*/*.vue', { import: 'default' })
const files = blockFiles(Object.keys(components))
// Hundreds of them: they come with the first page that has blocks, not with the start. A home may be that page before
// the app knows its other areas, so what the blocks of a package share is registered here as well.
registerTexts(import.meta.glob('/packages/**/texts/*.json'))

/** Stands for a block while its code is on the way, and says so when that takes long. */
const BlockRoom = () => h('div', { class: 'block-waiting block-room' }, h('span', { class: 'ui-spinner' }))

const drawn = new Map<string, Component>()

/** The component registered under a name; loaded with its texts when it is first drawn. */
export function blockNamed(name: string): Component | undefined {
  const file = files.get(name)
  if (!file) return undefined
  const component =
    drawn.get(name) ??
    defineAsyncComponent({
      loader: () =>
        Promise.all([components[file]!(), textsFor(file.slice(0, file.lastIndexOf('/')))]).then(([block]) => block),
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
