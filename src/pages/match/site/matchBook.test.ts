/*
 * Checks the rules of the book without going through the site's handlers: which error code each
 * forbidden act gets, and that sending a work or a vote twice leaves one. All tests share one book
 * and change it, so each must set up or clear what it counts.
 */
import { expect, test } from 'vitest'
import { makeCompany } from '~/local/site/company'
import { makeMatchBook } from './matchBook'

const company = makeCompany()
const book = makeMatchBook(company)
const as = (name: string) => company.members.find((one) => one.name === name)!
/** In a stage that runs: by fanglei. And one whose stage is over: by madong. */
const [running, ended] = [0, 7].map((at) => book.works[at]!.entries[book.works[at]!.entries.length - 1]!)

// Only the error code is compared, not the text. The score of 1001 relies on a stage whose
// scoreType is 0, where 1000 is the most.
test.each([
  ['a vote for one’s own work', () => book.vote(as('fanglei'), running!.id), 80106],
  ['a judge’s vote', () => book.vote(as('annareed'), running!.id), 80109],
  ['a vote after the end', () => book.vote(as('linxia'), ended!.id), 80108],
  ['a score by somebody who is no judge', () => book.judge(as('linxia'), running!.id, 900), 80111],
  ['a judge’s score after the end', () => book.judge(as('annareed'), ended!.id, 900), 80019],
  ['a score beyond the maximum', () => book.judge(as('annareed'), running!.id, 1001), 80112],
  ['the audience’s score by a judge', () => book.checkAudience(as('annareed'), running!.id), 80110],
  [
    'a work without enrolment',
    () => book.handIn(as('linxia'), { competitionId: book.competitions[0]!.id } as never),
    80104,
  ],
])('the server refuses %s', (_, act, errorCode) => expect(act).toThrow(expect.objectContaining({ errorCode })))

test('a work whose answer got lost stands once, as it was written last', () => {
  const { id: competitionId, types } = book.competitions.find(({ requireRegist }) => !requireRegist)!
  // The stage is asked for because handIn refuses a work for any stage but the one that takes
  // works now.
  const { processId = '' } = book.restriction(as('linxia'), competitionId)
  const work = {
    competitionId,
    processId,
    typeId: types[0]!.id,
    coverPath: '',
    content: '',
    worksInfoAttachments: [{}],
  }
  // Both calls carry the same requestId, which makes the second an update and not a new work.
  for (const name of ['初稿', '定稿']) book.handIn(as('linxia'), { ...work, name, requestId: 'r' } as never)
  expect(book.ownWorks(as('linxia').id, competitionId).map(({ name }) => name)).toEqual(['定稿'])
})

test('a vote whose answer got lost counts once', () => {
  // Sample votes would add to the size, so the count starts from none.
  running!.votes.clear()
  book.vote(as('linxia'), running!.id)
  book.vote(as('linxia'), running!.id)
  expect(running!.votes.size).toBe(1)
})
