import { afterEach, expect, test, vi } from 'vitest'
import { expertMessage } from './postMessage'

afterEach(() => vi.unstubAllGlobals())

test('a shared answer opens its question, a shared article itself', () => {
  const post = { id: '7', subjectType: 1, type: 2, title: 'a' }
  const answer = { id: '8', subjectType: 2, type: 1, question: { id: '5', title: 'b' } }
  expect(expertMessage(answer)).toBeUndefined()
  vi.stubGlobal('Wechat', { Type: { WEBPAGE: 5 } })
  expect([post, answer].map((said) => expertMessage(said)!.media.webpageUrl.replace(/^.*#/, ''))).toEqual([
    '/qDetails/7/2?id=7&type=10',
    '/qDetails/5/1?id=5&type=8',
  ])
})
