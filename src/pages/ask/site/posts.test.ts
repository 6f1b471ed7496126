// @vitest-environment node
import { expect, test } from 'vitest'
import { makeCompany } from '~/local/site/company'
import type { SiteCall } from '~/local/site/types'
import { endFollow, makeFollows } from '~/packages/center-components/site/follows'
import { makePostBook } from './postBook'
import posts from './posts.site'

// Runs the handlers on a hand-made call, without a server, and checks what ends up in the state.
test('nobody writes under a colleague’s name, pins their own post or ends a colleague’s follow', () => {
  const company = makeCompany()
  const [member, colleague] = company.members
  const kept = new Map<string, unknown>()
  const call = {
    company,
    member,
    query: {},
    // Makes each state once per name, so the handler and the test work on the same book.
    state: (name: string, make: (company: unknown) => unknown) =>
      kept.get(name) ?? kept.set(name, make(company)).get(name),
  } as unknown as SiteCall
  const book = call.state('community', makePostBook)
  const text = { type: 1 as const, title: 'a', content: 'b', topicIds: [] }
  const post = book.addPost(member!.id, text)
  // Besides the new title it sends three fields that read leaves out.
  const body = { ...text, title: 'c', memberId: colleague!.id, topStatus: 1, essenceStatus: 1 }
  posts['PUT api/v1/mix-biz/question/:id']({ ...call, params: { id: post.id }, body })
  // essenceStatus keeps the 0 that addPost gave it.
  expect(post).toMatchObject({ title: 'c', memberId: member!.id, essenceStatus: 0 })
  expect(post).not.toHaveProperty('topStatus')

  const follows = call.state('follows', makeFollows)
  follows.set('1', { memberId: colleague!.id, businessId: '5' }).set('2', { memberId: member!.id, businessId: '5' })
  // Follow 1 is the colleague's, follow 2 the member's own, so only the second ends.
  expect(['1', '2'].map((id) => endFollow(call, id))).toEqual([false, true])
})
