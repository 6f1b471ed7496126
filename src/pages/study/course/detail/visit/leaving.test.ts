/*
 * Gathers the route names from the `area.ts` files and expects each name in `OWN_PAGES` among
 * them; a failure lists the unknown ones.
 */
import { expect, test } from 'vitest'
import type { AreaRoute } from '@/contracts/route'
import { OWN_PAGES } from './leaving'

const areas = import.meta.glob<{ routes: AreaRoute[] }>('/src/pages/**/area.ts', { eager: true })

test('a course waits behind pages that exist', () => {
  const names = new Set(Object.values(areas).flatMap(({ routes }) => routes.map(({ name }) => name)))
  expect(OWN_PAGES.filter((name) => !names.has(name))).toEqual([])
})
