import { h, type Component } from 'vue'
import { registerTexts } from '@/common/i18n/i18n'
import { lazyParts } from '@/common/lazyParts'
import { blockFiles } from './blockFiles'

const components = import.meta.glob<Component>(
  ['/packages/*/blocks/*/*.vue', '/src/components/lists/EListPage/EListPage.vue'],
  { import: 'default' },
)
/** The bare list is a block as well: whoever draws it by its name says what it lists. */
const files = blockFiles(Object.keys(components)).set('EListPage', '/src/components/lists/EListPage/EListPage.vue')
// Hundreds of them: they come with the first page that has blocks, not with the start. A home may be that page before
// the app knows its other areas, so what the blocks of a package share is registered here as well.
registerTexts(import.meta.glob('/packages/**/texts/*.json'))

/** Stands for a block while its code is on the way, and says so when that takes long. */
const BlockRoom = () => h('div', { class: 'block-waiting block-room' }, h('span', { class: 'ui-spinner' }))

/** The engine's version, as pages around this one know it: no stamp of this build. */
Object.assign(window, { engineVersion: 'v1.0_1700568907299' })

/** The component registered under a name. */
export const { named: blockNamed } = lazyParts(components, (name) => files.get(name), BlockRoom)
