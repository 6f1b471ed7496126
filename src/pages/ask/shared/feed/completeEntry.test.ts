/*
 * Checks that entries of differing shapes leave completeEntry with a post or reply inside that
 * tells whose it is. Each case gives a name, an entry as a list may answer it, and the part
 * expected afterwards; fields that aren't named there go unchecked.
 */
import { expect, test } from 'vitest'
import { root } from '@/common/root'
import { completeEntry, type FeedRow } from './completeEntry'

const [me, other] = [{ id: '1' }, { id: '2' }]
const entryOf = (row: object) => {
  // Set before the call, because ownership is judged by comparing createMember with the current
  // user.
  root.global.currentUser = me as never
  // The row is changed in place and nothing is returned, so the row itself is handed back.
  completeEntry(row as FeedRow)
  return row
}

// In the last case `text` without businessType or auditStatus marks an expert's entry, and its
// `question` makes it a reply: businessType becomes 4 and the title moves to the post.
test.each([
  ['an own post', { createMember: me, question: { id: '5' } }, { question: { isCreator: true, isManager: false } }],
  [
    'an own reply under the post of somebody else',
    { createMember: me, isManager: true, question: { id: '5', createMember: other }, discuss: { id: '6' } },
    { discuss: { isCreator: true }, question: { isManager: true } },
  ],
  [
    'a post that says so itself',
    { createMember: me, question: { isCreator: false, isManager: true } },
    { question: { isCreator: false, isManager: true } },
  ],
  [
    'a post without an entry around it',
    { id: '5', type: 2, title: 'a', createMember: other },
    { businessId: '5', businessType: 2, questionId: '5', question: { id: '5', title: 'a', isCreator: false } },
  ],
  [
    'a post on the page of an expert',
    { id: '5', type: 2, title: 'a', text: 'b', praiseId: '7', praiseNum: 3 },
    { businessId: '5', businessType: 2, praise: { id: '7' }, question: { title: 'a', contentTxt: 'b', praiseNum: 3 } },
  ],
  [
    'a reply on the page of an expert',
    { id: '6', title: 'a', text: 'b', question: { id: '5', type: 1 } },
    { businessId: '6', businessType: 4, question: { id: '5', title: 'a' }, discuss: { id: '6', contentText: 'b' } },
  ],
])('%s shows whose it is', (_, row, shown) => expect(entryOf(row)).toMatchObject(shown))
