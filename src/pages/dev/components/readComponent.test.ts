/*
 * Checks on small source strings that the reader cuts out the right comment, whole type arguments
 * and the right import paths.
 */
import { expect, test } from 'vitest'
import { importsOf, readComponent } from './readComponent'

test('props and events as the source has them, whatever brackets stand in them', () => {
  const { about, parts } = readComponent(`
/** Not this one. */
const a = 1
/**
 * Picks a time.
 * Or two.
 */
defineOptions({ name: 'X' })
const { kind = 'a' } = defineProps<Partial<Base> & {
  /** Closed by ">" or ")". */
  done: (ok: boolean) => Map<string, number[]>
}>()
const emit = defineEmits<{ close: [] }>()`)
  expect(about).toBe('Picks a time.\nOr two.')
  // The brackets in the comment and the arrow in `=>` must not count, or the props would end too
  // early.
  expect(parts).toEqual([
    ['props', 'Partial<Base> & {\n  /** Closed by ">" or ")". */\n  done: (ok: boolean) => Map<string, number[]>\n}'],
    ['events', '{ close: [] }'],
  ])
  expect(readComponent('<template><i /></template>')).toEqual({ about: '', parts: [] })
})

// Packages, type imports and `@/common` are left out; `../b/b` is resolved against the demo's own
// folder, which gives `/src/components/forms/b/b`.
test('what a demo shows stands in its imports', () => {
  expect(
    importsOf(
      `import { ref } from 'vue'
import { t } from '@/common/i18n/i18n'
import type { A } from './a'
import { b } from '../b/b'
import C from '@/components/frame/C.vue'
`,
      '/src/components/forms/X/X.demo.vue',
    ),
  ).toEqual(['/src/components/forms/b/b', '/src/components/frame/C.vue'])
})
