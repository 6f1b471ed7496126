/*
 * Checks how answers become markup and how little is cleaned again while one grows. The cleaner is
 * mocked to return its input, so its calls can be counted.
 */
import { expect, test, vi } from 'vitest'
import { xssFilter } from '@/common/html/xssFilter'
import { makeAnswerMarkup } from './answerMarkup'

// What the cleaning takes out shows in a real browser only: see the walk.
vi.mock('@/common/html/xssFilter', () => ({ xssFilter: vi.fn((markup: string) => markup) }))

test('line breaks, tables and lists that go on after a paragraph', () => {
  const read = (text: string) => makeAnswerMarkup()(text).join('')
  expect(read('第一行\n第二行')).toContain('第一行<br>')
  expect(read('| a | b |\n|---|---|\n| 1 | 2 |')).toContain('<td>2</td>')
  expect(read('1. 一\n\n说明\n\n2. 二')).toContain('<ol start="2">')
})

test('while an answer grows, only its end is cleaned again', () => {
  const toMarkup = makeAnswerMarkup()
  const text = Array.from({ length: 50 }, (_, n) => `第 ${n} 段`).join('\n\n')
  toMarkup(text)
  vi.mocked(xssFilter).mockClear()
  // The last of 50 paragraphs changes and one is added: 51 pieces, of which 49 are already known,
  // so two are cleaned.
  expect(toMarkup(`${text}，还有\n\n新的一段`)).toHaveLength(51)
  expect(xssFilter).toHaveBeenCalledTimes(2)
})
