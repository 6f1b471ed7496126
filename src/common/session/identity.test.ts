import { expect, test } from 'vitest'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSystemStore } from '@/common/stores/system/system.store'
import { getIdentity } from './identity'

test('the roles of the member who asked come into the store, not those of somebody who has left', async () => {
  window._domain_ = 'https://learn.example.com/app/share'
  setTransport(async ({ headers }) => ({
    status: 200,
    body: { identity: { lecturer: true }, names: ['讲师', '专家'], member: { id: headers.Authorization } },
  }))
  const store = useSystemStore()
  useLoginStore().$patch({ authorization: 'Bearer__a' })
  const late = getIdentity()
  useLoginStore().$patch({ authorization: 'Bearer__b' })
  await late
  expect(store.userInfo).toEqual({})
  await getIdentity()
  expect(store).toMatchObject({
    identity: { lecturer: true },
    identityName: '讲师 丨 专家',
    userInfo: { id: 'Bearer__b' },
  })
})
