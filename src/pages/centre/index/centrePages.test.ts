import { expect, test } from 'vitest'
import { choosePages } from './centrePages'

const page = (id: string, extra: object | null, client: unknown = 2) => ({
  id,
  client: client as number,
  layout: '{}',
  extraParam: extra ? JSON.stringify(extra) : '',
})
const pages = [
  page('director', { pageSort: 3, identity: ['director'] }),
  page('all', { pageSort: 1, identity: ['teacher', 'student'] }),
  page('hidden', { pageSort: 2, identity: ['student'], hide: true }),
  page('computer', { pageSort: 0, identity: ['student'] }, 1),
  page('text', { pageSort: 5, identity: ['student'] }, '2'),
  page('nobody', { pageSort: 4 }),
  page('none', null),
]
const ids = (...[identity, isPreview]: [Parameters<typeof choosePages>[1], boolean?]) =>
  choosePages(pages, identity, isPreview)
    .map(({ id }) => id)
    .join()

test('pages follow the roles and the order; the designer sees them all', () => {
  expect(ids({})).toBe('all')
  expect(ids({ supervisor: true })).toBe('all,director')
  expect(ids({}, true)).toBe('none,all,hidden,director,nobody,text')
})
