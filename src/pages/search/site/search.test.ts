// @vitest-environment node
import { expect, test } from 'vitest'
import { ARTICLE, QUESTION } from '@/pages/ask/shared/posts.types'
import { makePostBook } from '@/pages/ask/site/postBook'
import { makeCompany } from '~/local/site/company'
import type { SiteCall } from '~/local/site/types'
import search from './search.site'

// Calls the handler directly, without a server. The word is in lower case while the titles begin
// with a capital, so this also covers matching without regard to case.
test('what members have just written in the community is found, each in its own list', () => {
  const company = makeCompany()
  const book = makePostBook(company)
  for (const type of [QUESTION, ARTICLE] as const)
    book.addPost(company.members[0]!.id, { type, title: `Torque ${type}`, content: '', topicIds: [] })
  // `found` asks for several books at each call: the community gets the one filled above, the
  // others are made on the spot.
  const state = (name: string, make: (of: typeof company) => unknown) => (name === 'community' ? book : make(company))
  const found = (area: string) =>
    search['GET api/v1/aggregation/search/:area']({
      company,
      state,
      params: { area },
      query: { name: 'torque' },
    } as unknown as SiteCall)
  // Each title ends in its type, and the lists must match in length, so a post that shows up in
  // the other list fails.
  expect([found('question'), found('article')]).toMatchObject([
    { items: [{ name: 'Torque 1' }] },
    { items: [{ name: 'Torque 2' }] },
  ])
})
