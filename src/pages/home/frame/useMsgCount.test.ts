/*
 * Mounts a small home under KeepAlive, leaves it and returns, and expects the fresh task count
 * each time. The transport reads recordCount at each request, so lowering the variable changes the
 * next answer.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { h, KeepAlive, nextTick, ref } from 'vue'
import { bus } from '@/common/bus'
import { setTransport } from '@/common/request/http'
import { useLoginStore } from '@/common/stores/login/login.store'
import { useMsgCount } from './useMsgCount'

test('whoever comes back from a task finds one less, also in a home that was built anew', async () => {
  let recordCount = 5
  setTransport(vi.fn(async () => ({ status: 200, body: { recordCount } })))
  useLoginStore().isLogin = true
  const Home = {
    setup() {
      const counts = useMsgCount()
      return () => h('p', counts.value['/task/todo'])
    },
  }
  // The first round shows 5, then 4; the second mounts a new app and shows 4, then 3, while the
  // modules keep their state between the two.
  for (let visit = 0; visit < 2; visit++) {
    const isHere = ref(true)
    const app = mount(() => h(KeepAlive, () => (isHere.value ? h(Home) : undefined)))
    const shows = (count: number) => vi.waitFor(() => expect(app.text()).toBe(String(count)))
    bus.emit('initHome')
    await shows(recordCount)
    isHere.value = false
    await nextTick()
    recordCount--
    isHere.value = true
    await shows(recordCount)
    isHere.value = false
    await nextTick()
    app.unmount()
  }
})
