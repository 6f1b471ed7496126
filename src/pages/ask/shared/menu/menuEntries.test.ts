/*
 * Checks which menu entries a viewer is offered, depending on the place, the kind of post and its
 * state. Each case lays a few facts over a stranger's view of an open, unanswered question in a
 * feed. The entries are compared as one joined string, so their order counts as well as the
 * choice.
 */
import { expect, test } from 'vitest'
import { ARTICLE, QUESTION, REPLY, SHARE } from '../posts.types'
import { entriesFor, type MenuFacts } from './menuEntries'

const facts = {
  place: 'feed',
  kind: QUESTION,
  isSelf: false,
  isManager: false,
  isClosed: false,
  discussNum: 0,
} as const
const [self, manager] = [{ isSelf: true }, { isManager: true }]

// For the author with discussNum 2 in a feed, isSelf rules out 'report' and the replies rule out
// 'delete', which leaves 'close edit'. Outside a feed the count has no say: with place 'mine' and
// discussNum 3 'delete' is back.
test.each<[string, Partial<MenuFacts>, string]>([
  ['a stranger', {}, 'report'],
  ['the author', self, 'close edit delete'],
  ['the author, once somebody has replied', { ...self, discussNum: 2 }, 'close edit'],
  ['the author of a closed post, who can’t reopen it', { ...self, isClosed: true }, 'edit delete'],
  ['who looks after the topic', manager, 'report close delete'],
  ['who looks after it, closed', { ...manager, isClosed: true, discussNum: 1 }, 'report activate'],
  ['the author of a reply', { ...self, kind: REPLY, discussNum: 9 }, 'edit delete'],
  [
    'on the topic page, who looks after it',
    { ...manager, place: 'topic', discussNum: 3 },
    'essence report close edit delete',
  ],
  ['on the topic page, the author of a share', { ...self, place: 'topic', kind: SHARE }, 'close delete'],
  ['on the topic page, a reply', { ...manager, place: 'topic', kind: REPLY }, 'report delete'],
  ['on its own page', { ...self, place: 'post', kind: ARTICLE, discussNum: 3 }, 'close edit delete'],
  [
    'a reply on the post’s page, for who looks after it',
    { ...manager, place: 'post', kind: REPLY },
    'top essence report delete',
  ],
  [
    'among their own, the author, who can reopen it there',
    { ...self, place: 'mine', isClosed: true, discussNum: 3 },
    'activate edit delete',
  ],
  ['a reply on its own page', { ...self, place: 'reply', kind: REPLY }, 'delete'],
])('%s', (_, who, entries) => expect(entriesFor({ ...facts, ...who }).join(' ')).toBe(entries))
