/*
 * Checks that an early answer goes only to the id it was asked for, that a second take finds
 * nothing, and that ending the session drops an answer still waiting.
 */
import { expect, test } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { endSession } from '@/common/session/session'
import { askEarly, takeEarly } from './earlyCourse'

// The outer function stands for loading a module; the inner one is the action found in it under
// the same name.
serveActions({ getCourseInfo: async () => ({ getCourseInfo: async () => ({ id: '7' }) }) } as never)

test('a course asked for early is for the page, once, and never for the next member', async () => {
  location.hash = '#/study/course/detail/7'
  askEarly()
  expect(takeEarly('8')).toBeUndefined()
  askEarly()
  expect(await takeEarly('7')).toEqual({ id: '7' })
  expect(takeEarly('7')).toBeUndefined()
  askEarly()
  endSession()
  expect(takeEarly('7')).toBeUndefined()
})
