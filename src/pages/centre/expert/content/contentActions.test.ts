/*
 * Checks which actions a record offers in each list, and in which order, by joining them into one
 * string.
 */
import { expect, test } from 'vitest'
import { contentActions, type ContentList } from './contentActions'

/**
 * Somebody else's approved, open post: without isCreator it counts as foreign. The cases below
 * change only the fields that matter to them.
 */
const post = { id: '1', subjectType: 1, auditStatus: 1, status: 0 }
const own = { ...post, isCreator: true }
test.each<[string, object, ContentList, string]>([
  ['an own post', own, 'content', 'edit close delete'],
  ['an own post that is closed', { ...own, status: 1 }, 'content', 'edit activate delete'],
  ['one that the company’s expert centre looks after', { ...own, expertManage: true }, 'content', 'edit delete'],
  ['an own post that waits for approval', { ...own, auditStatus: 0 }, 'content', 'edit delete'],
  ['an own answer', { ...own, subjectType: 2 }, 'discuss', 'edit delete'],
  ['a stranger’s question that waits for an answer', post, 'wait', 'report'],
  ['the same for whoever looks after its topic', { ...post, isManager: true }, 'wait', 'report delete'],
])('%s', (_, record, list, actions) => expect(contentActions(record, list).join(' ')).toBe(actions))
