/*
 * Checks each registration state, and the two cases where the answer and the audit rule don't fit
 * together and no state results.
 */
import { expect, test } from 'vitest'
import { improveType } from './improveType'

const account = { fields: [{ field: 'accountMethod', isOpen: 1 }] }

// With an audit the open account field makes no difference: state 5 comes before the choice
// between 3 and 4.
test.each([
  [{ status: 1 }, {}, 1],
  [{ status: 0 }, { audit: 1 }, 2],
  [{ status: 1 }, { improveInfo: '1' }, 3],
  [{ status: 1 }, { improveInfo: 1, ...account }, 4],
  [{ status: 0 }, { improveInfo: 1, audit: 1, ...account }, 5],
  [{ status: 422, body: { errorCode: '10034' }, data: {} }, { improveInfo: 1 }, 6],
  [{ status: 0 }, {}, undefined],
  [{ status: 1 }, { audit: 1 }, undefined],
])('%j with the rules %j is state %s', (answer, config, state) => expect(improveType(answer, config)).toBe(state))
