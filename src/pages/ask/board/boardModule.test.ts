import { expect, test } from 'vitest'
import { keepHome } from '@/common/stores/home/keptHome'
import '@/common/stores/pinia'
import { boardId } from './boardModule'

test('after a reload the board still belongs to the home that it was opened from', () => {
  expect(boardId()).toBe('')
  keepHome('frame', { id: '5', type: 2 })
  expect(boardId()).toBe('5')
})
