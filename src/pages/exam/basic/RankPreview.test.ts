/*
 * Mounts the ranking preview over a stubbed service answer and counts its list items: null data
 * must give an empty list and not an error, one ranked member one row.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import * as api from '../shared/exam.api'
import RankPreview from './RankPreview.vue'

test.each([
  ['is nobody in it', { status: 'ok', ranking: 0, data: null }, 0],
  ['stands', { status: 'ok', ranking: 1, data: [{ memberId: '1', name: 'Ann', rank: 1 }] }, 1],
])('the ranking %s', async (_, rank, rows) => {
  vi.spyOn(api, 'getExamRankAction').mockResolvedValue(rank)
  const preview = mount(RankPreview, { props: { exam: { id: '1', name: '' } } })
  await flushPromises()
  expect(preview.findAll('li')).toHaveLength(rows)
})
