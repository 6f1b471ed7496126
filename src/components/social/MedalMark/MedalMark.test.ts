/*
 * Mounts MedalMark and changes the login and sys stores under it, with a transport that notes the
 * requests, to show when the badge appears, when the worn medal is fetched and where a tap leads.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { openPage } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useSysStore } from '@/common/stores/sys/sys.store'
import MedalMark from './MedalMark.vue'

vi.mock('@/common/navigation/navigation', () => ({ openPage: vi.fn() }))

test('the badge comes when the rule and the sign-in are there, and asks for the own medal then', async () => {
  const asked: string[] = []
  setTransport(async ({ url }) => {
    // Keeps just the last part of the address, so a request for the own medal leaves "find-worn"
    // here.
    asked.push(url.replace(/^.*\//, ''))
    return { status: 200, body: [{ id: '1', memberId: '7', condition: 2, imagePath: '1' }] }
  })
  const own = mount(MedalMark, { props: { useCurrentMember: true } })
  const other = mount(MedalMark, { props: { medalInfo: { memberId: '8', condition: 3, imagePath: '2' } } })
  const nobody = mount(MedalMark, { props: { medalInfo: {} } })
  const shown = () => [own, other, nobody].map((badge) => badge.find('button').exists())

  useLoginStore().isLogin = true
  await flushPromises()
  // Signed in but without the rule: no badge and no request yet.
  expect([shown(), asked]).toEqual([[false, false, false], []])
  // With the rule the own badge fetches its record. The one that was given a record needs no
  // request, and an empty record still draws nothing.
  useSysStore().SET_RULE_CONFIG_ALL({ MEDAL_CONFIG: { value: '1' } })
  await vi.waitFor(() => expect(shown()).toEqual([true, true, false]))
  expect(asked).toEqual(['find-worn'])

  useLoginStore().isLogin = false
  await flushPromises()
  expect(shown()).toEqual([false, false, false])
})

test('a tap opens the wall, not the row around it', async () => {
  // The test above signed the member out but left the rule in its store, so only the sign-in is
  // set again.
  useLoginStore().isLogin = true
  const row = vi.fn()
  const badge = mount({
    components: { MedalMark },
    template: '<div @click="row"><MedalMark :medal-info="medal" /></div>',
    setup: () => ({ row, medal: { memberId: '8', condition: 3, imagePath: '2' } }),
  })
  await badge.get('button').trigger('click')
  expect(openPage).toHaveBeenCalledWith('/medal-wall/index')
  expect(row).not.toHaveBeenCalled()
})
