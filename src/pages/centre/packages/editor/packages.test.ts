/*
 * Checks what the editor sends and what it refuses, and that the audience of a package is read to
 * its end. The first tests call the pure functions with small packages. The last puts a made-up
 * service in place of the transport, which stays set until it is replaced.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { learningPackageAudience } from '../packages.api'
import { emptyPackage } from './learningPackage.store'
import { draftFields, publishFields, whyNotPublished } from './packageRequests'

const member = { joinId: 'm', joinName: '林夏', joinType: '5', organizationName: '总装' }
const recommended = { businessId: 'c', businessName: 'C', businessType: 1, isRequired: 1 }
/**
 * As the picker gives it: the id and name are its own, the business fields are empty and
 * `isRequired` is a boolean.
 */
const picked = { id: 's', businessId: '', name: 'S', businessName: '', businessType: 2, isRequired: true }

test('a draft without anything sends empty texts, a package lists', () => {
  const empty = emptyPackage()
  expect(draftFields(empty, [])).toMatchObject({ pushObjects: '', attachments: '', audienceItems: '', finishTime: '' })
  // An unstored package must not send an empty id, and the notice is no part of a draft.
  for (const own of ['id', 'notice']) expect(draftFields(empty, [])).not.toHaveProperty(own)
  expect(publishFields(empty, [], { isNotice: false, noticeContent: 'x' })).toMatchObject({
    attachments: '[]',
    isNotice: 0,
    noticeContent: '',
  })
})

test('what was recommended and what was picked keep their ids', () => {
  const held = { ...emptyPackage(), id: 'p', pushObjects: [recommended, picked] }
  const items = (text: string) => JSON.parse(text) as object[]
  expect(items(draftFields(held, [member]).pushObjects)).toEqual([
    { ...recommended, sequence: 1 },
    { businessId: 's', businessName: 'S', businessType: 2, isRequired: true, sequence: 2 },
  ])
  const published = publishFields(held, [member], { isNotice: true, noticeContent: ' 学吧 ' })
  // The picked item's `true` has become 1 here, while the draft above keeps it as it was.
  expect(items(published.pushObjects)[1]).toMatchObject({ businessId: 's', isRequired: 1, sequence: 2 })
  // `organizationName` is gone; a draft would still carry it.
  expect(items(published.audienceItems)).toEqual([{ joinId: 'm', joinName: '林夏', joinType: '5' }])
  expect(published).toMatchObject({ id: 'p', noticeContent: '学吧' })
})

test('the first thing that is missing is told', () => {
  // Nothing is missing here: the finish time lies one past the `now` of 1000 used below. Each case
  // then breaks one or two things.
  const whole = { ...emptyPackage(), name: 'A', pushObjects: [recommended], finishTime: 1001 }
  const why = (change: object, members = [member]) => whyNotPublished({ ...whole, ...change }, members, 1000)
  const optional = [{ ...recommended, isRequired: 0 }]
  // Where two things are missing, the earlier check decides: a blank name comes before empty
  // content, and empty content before missing members.
  expect([
    why({}),
    why({ finishTime: null }),
    why({ name: ' ', pushObjects: [] }),
    why({ pushObjects: [] }, []),
    why({}, []),
    why({ pushObjects: optional, finishTime: 1 }),
    why({ finishTime: 1000 }),
  ]).toEqual([
    undefined,
    undefined,
    'mrl.397911144892862464',
    'mrl.397911561001373696',
    'mrl.102355',
    'mrl.102354',
    'mrl.102356',
  ])
})

test('a package that is opened has all its members', async () => {
  // At no more than 500 a time, 2001 ids need at least five answers, the last with a single
  // member. Stopping at the first short page, or counting on the requested size, would lose some.
  const ids = Array.from({ length: 2001 }, (_, n) => String(n))
  setTransport(async ({ url }) => {
    const query = new URL(url, 'http://site.test').searchParams
    // The service may give fewer at a time than it is asked for.
    const size = Math.min(Number(query.get('pageSize')), 500)
    const from = (Number(query.get('page')) - 1) * size
    const items = ids.slice(from, from + size).map((joinId) => ({ joinId }))
    return { status: 200, body: JSON.stringify({ items, recordCount: ids.length }) }
  })
  expect((await learningPackageAudience('p')).map(({ joinId }) => joinId)).toEqual(ids)
  // Some services send no list where there is nobody.
  setTransport(async () => ({ status: 200, body: '{"recordCount":0}' }))
  // An answer without `items` has to end as an empty list, not as an error.
  expect(await learningPackageAudience('p')).toEqual([])
})
