/*
 * Plays several tries at publishing one article against a scripted service and compares the
 * requests it received, in order. The service takes its next status from answers and succeeds once
 * they run out.
 */
import { expect, test, vi } from 'vitest'
import { emptyArticle } from '../shared/knowledgeOperation.store'
import type { ArticleBody } from './editor.api'
import { publishOnce } from './publishOnce'

/**
 * Hoisted because vi.mock runs before the imports, and its factory leads to this object.
 */
const service = vi.hoisted(() => ({ asked: [] as string[], answers: [] as number[] }))
function answer(what: string): Promise<{ id: string }> {
  service.asked.push(what)
  const status = service.answers.shift() ?? 200
  return status === 200 ? Promise.resolve({ id: '7' }) : Promise.reject(Object.assign(new Error(), { status }))
}
vi.mock('./editor.api', () => ({
  publishArticle: ({ title }: ArticleBody) => answer(`publish ${title}`),
  updateArticle: (id: string, { title }: ArticleBody) => answer(`change ${id} to ${title}`),
}))

const LOST = 0
// Each row gives the titles tried, the statuses answered and the requests expected. In the last,
// the id found on the second try lets the third change the article directly.
test.each([
  ['the same again', ['A', 'A'], [LOST], ['publish A', 'publish A']],
  ['other words after a lost answer', ['A', 'B'], [LOST], ['publish A', 'publish A', 'change 7 to B']],
  ['a first text that never arrived and is refused', ['A', 'B'], [LOST, 422], ['publish A', 'publish A', 'publish B']],
  ['other words after a refusal', ['A', 'B'], [422], ['publish A', 'publish B']],
  [
    'a change that failed',
    ['A', 'B', 'C'],
    [LOST, 200, 503],
    ['publish A', 'publish A', 'change 7 to B', 'change 7 to C'],
  ],
])('an article is out once: %s', async (_what, titles, answers, asked) => {
  Object.assign(service, { asked: [], answers: [...answers] })
  const form = emptyArticle()
  // One form serves all tries, since it carries unanswered and publishedId between them; expected
  // failures are swallowed so that the next try runs.
  for (const title of titles) await publishOnce(form, { title } as ArticleBody).catch(() => undefined)
  expect(service.asked).toEqual(asked)
})
