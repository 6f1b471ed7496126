import { h, type Component } from 'vue'
import { registerTexts } from '@/common/i18n/i18n'
import { lazyParts } from '@/common/lazyParts'
import { blockFiles } from './blockFiles'

const components = import.meta.glob<Component>('/packages/*/blocks/*/*.vue', { import: 'default' })
const files = blockFiles(Object.keys(components))
// Hundreds of them: they come with the first page that has blocks, not with the start. A home may be that page before
// the app knows its other areas, so what the blocks of a package share is registered here as well.
registerTexts(import.meta.glob('/packages/**/texts/*.json'))

/** Stands for a block while its code is on the way, and says so when that takes long. */
const BlockRoom = () => h('div', { class: 'block-waiting block-room' }, h('span', { class: 'ui-spinner' }))

/** The component registered under a name. */
export const { named: blockNamed } = lazyParts(components, (name) => files.get(name), BlockRoom)
