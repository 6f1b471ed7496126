/*
 * Checks which buttons a row offers, given its state, the member's part in it and the settings.
 * The arrays fix their order too.
 */
import { expect, test } from 'vitest'
import { actionsOf, type ContentRow } from './contentRow'

const ALL = { edit: true, delete: true, activation: true }
/**
 * The base is an approved, open post of somebody else; each case changes only what it is about.
 */
const row = (fields: Partial<ContentRow>): ContentRow => ({
  id: '1',
  subjectType: 1,
  auditStatus: 1,
  status: 0,
  ...fields,
})
// Once approved, a post needs a manager or creator for edit and delete, but not for activate: the
// closed row gets that alone.
test.each([
  ['approved, of somebody else', row({}), ALL, []],
  ['approved, and looked after', row({ isManager: true }), ALL, ['edit', 'delete', 'close']],
  ['shared, as the company wants', row({ isShare: true }), ALL, ['share']],
  ['not approved', row({ auditStatus: 0, isShare: true }), ALL, ['edit', 'delete']],
  ['closed', row({ status: 1 }), ALL, ['activate']],
  ['closed, with nothing switched on', row({ status: 1, isManager: true }), {}, []],
])('a post that is %s', (_, post, settings, actions) => expect(actionsOf(post, settings)).toEqual(actions))
