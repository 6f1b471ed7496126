import { beforeEach, expect, test, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { forgetMember } from '@/common/identity/forget'
import { setRouter } from '@/common/navigation/navigation'
import { setTransport } from '@/common/request/http'
import { getPswUpdateWindow } from './account'

vi.mock('@/common/feedback/feedback', () => ({ alertBox: async () => undefined }))

const page = { template: '<i />' }
const router = createRouter({
  history: createMemoryHistory(),
  routes: [
    { path: '/', component: page },
    { path: '/reset', name: 'resetPass', component: page },
  ],
})
setRouter(router, () => Promise.resolve())

const answer = vi.fn()
setTransport(async () => answer())
beforeEach(async () => {
  forgetMember()
  answer.mockReset().mockReturnValue({ status: 200, body: { needUpdate: false } })
  await router.push('/')
})

test('whoever may keep the password is asked about once, the next member anew', async () => {
  await Promise.all([getPswUpdateWindow(), getPswUpdateWindow()])
  await getPswUpdateWindow()
  expect(answer).toHaveBeenCalledTimes(1)
  forgetMember()
  await getPswUpdateWindow()
  expect(answer).toHaveBeenCalledTimes(2)
})

test('who has to change it, or got no answer, is asked about again', async () => {
  answer.mockReturnValueOnce({ status: 500, body: {} })
  await expect(getPswUpdateWindow()).rejects.toMatchObject({ status: 500 })
  answer.mockReturnValueOnce({ status: 200, body: { needUpdate: true } })
  await getPswUpdateWindow()
  expect(router.currentRoute.value.name).toBe('resetPass')
  await getPswUpdateWindow()
  expect(answer).toHaveBeenCalledTimes(3)
})
