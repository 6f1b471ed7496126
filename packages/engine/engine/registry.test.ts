import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { te } from '@/common/i18n/i18n'
import { blockNamed } from './registry'

test('a block brings what its package says with it, also when a home is the first page and the other areas are still on their way', async () => {
  expect(te('mrl.engine.filter')).toBe(false)
  const block = mount({ render: () => h(blockNamed('AppHeader')!) })
  await vi.waitFor(() => expect(block.text()).toBe('header'))
  expect(te('mrl.engine.filter')).toBe(true)
})
