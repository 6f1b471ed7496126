/*
 * Runs `getIdentity` against a stubbed transport and reads what it leaves in the `system` store.
 */
import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { getIdentity } from './identity'

test('the member’s roles come into the store', async () => {
  window._domain_ = 'https://learn.example.com/app/share'
  // The member's id echoes the Authorization header, so the last expectation also shows which
  // token the request carried.
  setTransport(async ({ headers }) => ({
    status: 200,
    body: { identity: { lecturer: true }, names: ['讲师', '专家'], member: { id: headers.Authorization } },
  }))
  const store = useSystemStore()
  useLoginStore().$patch({ authorization: 'Bearer__b' })
  await getIdentity()
  expect(store).toMatchObject({
    identity: { lecturer: true },
    identityName: '讲师 丨 专家',
    userInfo: { id: 'Bearer__b' },
  })
})
