import { expect, test } from 'vitest'
import { createRouter, createWebHashHistory } from 'vue-router'
import { openPage, setRouter } from './navigation'

const page = { template: '<i />' }
const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: page }, { path: '/exam/:id', name: 'exam', component: page }] })
setRouter(router, () => Promise.resolve())
const beside = () => (history.state as { params: unknown }).params

test('what travels beside the path belongs to one page: it survives a reload of that page, and the next one in its place starts without it', async () => {
  await openPage({ name: 'exam', params: { id: 7, from: 'home' } })
  expect([location.hash, beside()]).toEqual(['#/exam/7', { from: 'home' }])
  await openPage('/exam/7', { replace: true })
  expect(beside()).toEqual({ from: 'home' })
  await openPage('/', { replace: true })
  expect([location.hash, beside()]).toEqual(['#/', {}])
})
