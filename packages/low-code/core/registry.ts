import { defineAsyncComponent, h, type Component } from 'vue'
import { textsFor } from '@/common/i18n/i18n'
import type { PageComponent } from '@/contracts/lowCode'

// Found by folder, as blocks are: nobody keeps a list, and a part's code loads when a page first shows one.
const files = import.meta.glob<Component>('/packages/low-code/parts/*/*.vue', { import: 'default' })
const fileOf = (name: string) => `/packages/low-code/parts/${name}/${name}.vue`

/** Kinds that pages also call by another name. */
const SECOND_NAMES: Record<string, string> = {
  'layout-index': 'layout',
  'object-selection-single': 'object-selection',
  'object-selection-multiple': 'object-selection',
  'card-multiple': 'tabs',
  'sub-form-app': 'sub-form-component',
}

const PartRoom = () => h('div', { class: 'part-room' })
const drawn = new Map<string, Component>()

/** The component of a kind ("input"); undefined for one that the app doesn't know. */
export function partNamed(compName: string): Component | undefined {
  const name = [compName, SECOND_NAMES[compName] ?? ''].find((one) => files[fileOf(one)])
  if (!name) return undefined
  const part =
    drawn.get(name) ??
    defineAsyncComponent({
      loader: () =>
        Promise.all([files[fileOf(name)]!(), textsFor(`/packages/low-code/parts/${name}`)]).then(([code]) => code),
      loadingComponent: PartRoom,
      delay: 0,
      // A lost file is asked for again; the third failure reaches the frame around the part.
      onError: (_error, retry, fail, attempts) => (attempts < 3 ? setTimeout(retry, attempts * 500) : fail()),
    })
  drawn.set(name, part)
  return part
}
/** What couldn't be loaded is asked for anew at its next drawing. */
export const forgetPart = (compName: string): boolean => drawn.delete(SECOND_NAMES[compName] ?? compName)

/** Loads the code of all kinds on a page beside one another, before they are drawn one after another. */
export async function loadParts(components: PageComponent[]): Promise<void> {
  const names = new Set(components.map(({ compName }) => fileOf(SECOND_NAMES[compName] ?? compName)))
  await Promise.all([...names].map((file) => files[file]?.().catch(() => undefined)))
}
