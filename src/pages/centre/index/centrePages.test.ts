/*
 * Checks which pages a member gets and in which order, first with `choosePages` alone, then
 * through `loadCentre` for pages made on a canvas. The service and the canvas view are mocked, so
 * only the choice is tested.
 */
import { expect, test, vi } from 'vitest'
import { serveActions } from '@/common/dispatch'
import { getPageConfigApi } from '../shared/centre.api'
import { choosePages, loadCentre } from './centrePages'

vi.mock('../shared/centre.api')
vi.mock('./CanvasCentre.vue', () => ({ default: {} }))

const page = (id: string, extra: object | null, client: unknown = 2) => ({
  id,
  client: client as number,
  layout: '{}',
  extraParam: extra ? JSON.stringify(extra) : '',
})
/**
 * Each page but `all` fails for a plain member for one reason: role, `hide`, client, no roles, or
 * no extra at all.
 */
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
  // A preview compares the client as a number, so `'2'` passes here but not for members. `none`
  // has no `pageSort`, counts as 0 and comes first.
  expect(ids({}, true)).toBe('none,all,hidden,director,nobody,text')
})

test('pages made on the canvas are those that the company has chosen, or all that it has', async () => {
  const relation = { canvasPageConfigId: '7', type: 2, label: '车间', extraParam: '{"identity":["student"]}' }
  const config = { id: 'c', category: 2, pageRelation: [relation, { canvasPageConfigId: '8', type: 1 }] }
  // The client is one lower than the relation's `type`: 1 becomes 2, the app, and 0 drops out.
  const template = (id: string, client: 0 | 1) => ({ id, label: `T${id}`, extra_param: '', client })
  const getPaasTemplate = async () => [template('1', 0), template('2', 1)]
  serveActions({ getPaasTemplate: async () => ({ getPaasTemplate }) })
  const titles = async (pageInit: number) => {
    vi.mocked(getPageConfigApi).mockResolvedValue({ ...config, pageInit } as never)
    return (await loadCentre('c')).map(({ id, labelKey, canvas }) => [id, labelKey, Boolean(canvas)])
  }
  // With 0 the relations count and 8 falls out by its type; with 1 the templates replace them.
  expect([await titles(0), await titles(1)]).toEqual([[['7', '车间', true]], [['2', 'T2', true]]])
})
