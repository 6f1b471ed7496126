/*
 * Checks which home's board a page belongs to: the one handed over in the history entry goes
 * before the one kept.
 */
import { beforeEach, expect, test } from 'vitest'
import { forgetMember } from '@/common/identity/forget'
import { keepHome } from '@/common/stores/home/keptHome'
import '@/common/stores/pinia'
import { boardId } from './boardModule'

// A board kept with the page would otherwise decide the next test too.
beforeEach(() => history.replaceState({}, ''))

test('after a reload the board still belongs to the home that it was opened from', () => {
  expect(boardId()).toBe('')
  keepHome('frame', { id: '5', type: 2 })
  expect(boardId()).toBe('5')
})

test('the home that opens the page hands its board over, whichever was open last', () => {
  keepHome('frame', { id: '5', type: 2 })
  history.replaceState({ params: { boardHome: { id: '7' } } }, '')
  expect(boardId()).toBe('7')
})

test('after a sign-in that ran out the page still knows its board', () => {
  keepHome('frame', { id: '6', type: 2 })
  // This call also keeps the home with the page, where `forgetMember` leaves it.
  expect(boardId()).toBe('6')
  forgetMember()
  expect(boardId()).toBe('6')
})
