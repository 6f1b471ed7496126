import { h, type Component } from 'vue'
import { lazyParts } from '@/common/lazyParts'
import type { PageComponent } from '@/contracts/lowCode'

const files = import.meta.glob<Component>('/packages/low-code/parts/*/*.vue', { import: 'default' })

/** Kinds that pages also call by another name. */
const SECOND_NAMES: Record<string, string> = {
  'layout-index': 'layout',
  'object-selection-single': 'object-selection',
  'object-selection-multiple': 'object-selection',
  'card-multiple': 'tabs',
  'sub-form-app': 'sub-form-component',
}
const fileOf = (compName: string): string | undefined =>
  [compName, SECOND_NAMES[compName]]
    .map((name) => `/packages/low-code/parts/${name}/${name}.vue`)
    .find((file) => files[file])

const parts = lazyParts(files, fileOf, () => h('div', { class: 'part-room' }))

/** The component of a kind ("input"); undefined for one that the app doesn't know. */
export const partNamed = parts.named

/** Loads the code of all kinds on a page beside one another, before they are drawn one after another. */
export async function loadParts(components: PageComponent[]): Promise<void> {
  const names = new Set(components.map(({ compName }) => compName).filter(fileOf))
  await Promise.all([...names].map((name) => parts.load(name).catch(() => undefined)))
}
