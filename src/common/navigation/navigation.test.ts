import { expect, test } from 'vitest'
import { createRouter, createWebHashHistory } from 'vue-router'
import { openPage, setRouter } from './navigation'

const page = { template: '<i />' }
const router = createRouter({ history: createWebHashHistory(), routes: [{ path: '/', component: page }, { path: '/:rest(.*)*', name: 'not-found', component: page }, { path: '/exam/:id', name: 'exam', component: page }] })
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

test('where no area brings the page the member stays and is told', async () => {
  await openPage('/')
  await openPage({ path: '/not/built/yet' })
  expect(location.hash).toBe('#/')
  expect(document.querySelector('[role=status]')?.textContent).toBe('应用里还没有这项功能')
})
