/*
 * Mounts blocks by name through the registry and waits until their lazily loaded code has drawn,
 * once for a block with package texts and once for the bare list.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h } from 'vue'
import { te } from '@/common/i18n/i18n'
import { blockNamed } from './registry'

test('a block brings what its package says with it, also when a home is the first page and the other areas are still on their way', async () => {
  // Importing the registry has already registered the texts; false here makes the later true show
  // that drawing the block brought them.
  expect(te('mrl.engine.filter')).toBe(false)
  const block = mount({ render: () => h(blockNamed('AppHeader')!) })
  await vi.waitFor(() => expect(block.text()).toBe('header'))
  expect(te('mrl.engine.filter')).toBe(true)
})

test('the bare list is drawn by its name, too', async () => {
  const getList = async () => ({ items: [{ id: '1' }], recordCount: 1 })
  const list = mount({ render: () => h(blockNamed('EListPage')!, { getList }, { items: () => 'row' }) })
  await vi.waitFor(() => expect(list.text()).toContain('row'), { timeout: 15_000 })
})
