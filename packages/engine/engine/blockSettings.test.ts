import { mount } from '@vue/test-utils'
import { beforeAll, expect, test } from 'vitest'
import { textsFor } from '@/common/i18n/i18n'
import { root } from '@/common/root'
import EPanel from '../components/EPanel/EPanel.vue'
import { useBlockConfigMixin } from './useBlockConfigMixin'

beforeAll(() => textsFor(''))

test('in the designer a block draws from the edits sent to it alone, elsewhere from the layout', () => {
  const stored = { newID: '1', title: 'stored' }
  const edit = { newID: '1', title: 'edited' }
  const live = useBlockConfigMixin({ params: stored })
  live.handleConfigData(edit)
  expect(live.configParams.value).toBe(stored)
  const preview = useBlockConfigMixin({ params: stored, preview: true })
  preview.handleConfigData({ newID: '2', title: 'other' })
  expect(preview.configParams.value).toBe(stored)
  preview.handleConfigData(edit)
  expect(preview.configParams.value).toBe(edit)
  expect(useBlockConfigMixin({ params: { newID: '1', extraParam: edit }, preview: true }).configParams.value).toBe(edit)
})

test.each([
  [{ title: 'T', dataSize: 0 }, 'T', 0],
  [{ title: 'T', dataSize: 12 }, 'T（12）', 0],
  [{ title: 'T', dataSize: '99+' }, 'T（99+）', 0],
  [{ title: 'T', dot: true }, 'T', 1],
  [{ dot: true }, undefined, 0],
])('the bar of a panel with %o', (props, text, links) => {
  const panel = mount(EPanel, { props, slots: { default: 'content' } })
  expect(panel.find('header').exists() ? panel.get('header').text() : undefined).toBe(text)
  expect(panel.findAll('button')).toHaveLength(links)
})

test('a panel whose content is switched off says that there is nothing', () => {
  root.initLoading = true
  expect(
    mount(EPanel, { slots: { default: () => [] } })
      .find('.content-null')
      .exists(),
  ).toBe(true)
  expect(
    mount(EPanel, { slots: { default: 'content' } })
      .find('.content-null')
      .exists(),
  ).toBe(false)
})
