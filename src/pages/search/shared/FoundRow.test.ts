/*
 * Mounts the row once for each searchable area and checks that one click on its link emits `to`
 * exactly once.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { areas } from './areas'
import FoundRow from './FoundRow.vue'

test.each(areas)('what was found among $key can be tapped', async (area) => {
  const row = mount(FoundRow, { props: { area, item: { id: '1', name: 'Safety' } } })
  await row.get('[role="link"]').trigger('click')
  expect(row.emitted('to')).toHaveLength(1)
})
