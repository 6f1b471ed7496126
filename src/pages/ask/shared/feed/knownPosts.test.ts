/*
 * Checks that a list kept by useKnownPosts follows what is told over the bus, and stops when its
 * scope ends. One list goes through all the steps in turn, so each expectation builds on the state
 * left by the one before.
 */
import { effectScope, reactive } from 'vue'
import { expect, test } from 'vitest'
import { bus } from '@/common/bus'
import type { CommunityFeedItem } from '../posts.types'
import { tellPostChange, tellPostGone, useKnownPosts } from './knownPosts'

/**
 * With a second argument the entry is a reply: it takes that id, while its post keeps the first.
 */
const entry = (id: string, reply?: string) =>
  ({
    id: reply ?? id,
    businessId: reply ?? id,
    question: { id, praiseNum: 1, status: 0, praise: { id: null } },
    ...(reply && { discuss: { id: reply, praiseNum: 5 } }),
    praise: { id: null },
    attention: { id: null },
  }) as unknown as CommunityFeedItem

test('what is done with a post changes it wherever it stands by now, and nobody else’s', () => {
  // Removing assigns a new array, so the list is passed as a function and read anew on each event.
  let rows = reactive([entry('1'), entry('2'), entry('1', '9')])
  const scope = effectScope()
  scope.run(() =>
    useKnownPosts(
      () => rows,
      (row) => (rows = rows.filter((other) => other !== row)),
    ),
  )

  tellPostChange('1', { praise: { id: 'like' }, praiseNum: 2 })
  bus.emit('followed', '2', 'follow')
  expect(rows.map(({ praise, attention, question }) => [praise.id, attention.id, question.praiseNum])).toEqual([
    ['like', null, 2],
    [null, 'follow', 1],
    [null, null, 2], // a reply: its post changed, its own like didn't
  ])
  // Ending a follow names the id of the follow mark, not that of the post.
  bus.emit('unfollowed', 'follow')
  expect(rows[1]!.attention.id).toBe(null)

  tellPostGone('7')
  // This also takes out reply '9', which belongs to post '1'.
  tellPostGone('1')
  expect(rows.map(({ id }) => id)).toEqual(['2'])
  scope.stop()
  tellPostGone('2')
  expect(rows).toHaveLength(1)
})
