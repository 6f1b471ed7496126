/*
 * Checks that saved titles and addresses belong to the member who sends them, whatever the body
 * claims. It calls the handlers directly with a hand-made call, and all sendings of a case share
 * the same papers, so each builds on the one before.
 */
import { expect, test } from 'vitest'
import { makeCompany } from '~/local/site/company'
import type { SiteCall } from '~/local/site/types'
import answers from './invoices.site'
import { makePapers } from './papers'

const company = makeCompany()
const [owner, other] = company.members

test.each([
  ['title', { titleName: '另一家公司' }],
  ['address', { addresseeName: '马东' }],
] as const)('nobody puts an invoice’s %s into a colleague’s list', (kind, words) => {
  const papers = makePapers(company)
  const rows: { id: string; memberId: string }[] = kind === 'title' ? papers.titles : papers.addresses
  // Kept as text, since the handler changes rows in place and a reference would change with them.
  const before = JSON.stringify(rows)
  const send = (body: object) =>
    answers[`POST api/v1/knowledge-operation/invoice/${kind}`]!({
      company,
      member: other,
      body,
      state: () => papers,
    } as unknown as SiteCall)
  send({ ...words, memberId: owner!.id })
  expect(() => send({ ...words, id: rows[0]!.id })).toThrow('已被删除')
  // Taken out again, so that the rest can be compared with the state before.
  const added = rows.pop()!
  expect(added).toMatchObject({ ...words, memberId: other!.id })
  expect(JSON.stringify(rows)).toBe(before)

  // Put back, to show that a change can't pass the row to a colleague either.
  rows.push(added)
  send({ ...words, id: added.id, memberId: owner!.id })
  expect(rows.at(-1)).toMatchObject({ id: added.id, memberId: other!.id })
})
