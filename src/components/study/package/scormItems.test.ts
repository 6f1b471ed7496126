/*
 * Follows a flat list of package items through the tree and the choice of the first item to the
 * address that starts it.
 */
import { expect, test } from 'vitest'
import { firstItem, launchAddress, makeTree } from './scormItems'

/**
 * Item 1 has no `href`, so the search goes down to item 2; item 3 names a parent outside the list
 * and lands at the top.
 */
const items = [
  { id: '1', title: 'Folder' },
  { id: '2', parentId: '1', title: 'Steps', href: 'a.html?x=1&userId=9#3', attachmentId: 'p', scormtype: 'sco' },
  { id: '3', parentId: 'gone', title: 'More', href: 'b.html' },
]
const about = {
  webRoot: 'https://s.test/scorm/',
  fileRoot: 'https://f.test/',
  path: 'g/pack',
  companyId: 'c',
  courseId: '7',
  userId: 'anna',
  saasWebUrl: 'https://s.test',
}

test('a package opens its first item, whose address changes none of the other values', () => {
  const tree = makeTree(items)
  expect(tree.map(({ id }) => id)).toEqual(['1', '3'])
  const address = new URL(launchAddress(firstItem(tree)!, about))
  expect(address.pathname).toBe('/scorm/scorm_api.jsp')
  // The `&` and `#` in the item's `href` are encoded, so its `userId=9` stays inside `scoUrl`.
  expect(Object.fromEntries(address.searchParams)).toEqual({
    scoUrl: 'https://f.test/g/pack/a.html?x=1&userId=9#3',
    companyId: 'c',
    courseId: '7',
    scormId: 'p',
    scormItemId: '2',
    userId: 'anna',
    saasWebUrl: 'https://s.test',
  })
  expect(launchAddress(tree[1], about)).toContain('/url_api.jsp?scoUrl=https://f.test/g/pack/b.html&')
})
