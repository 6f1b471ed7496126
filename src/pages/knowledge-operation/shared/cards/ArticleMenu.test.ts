/*
 * Plays a reader who taps the report button and either waits or closes the popup before the status
 * answer comes, and expects the report dialog in the first case alone.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import Popup from '@/components/frame/Popup/Popup.vue'
import TipoffComment from '@/components/social/ReportDialog/TipoffComment.vue'
import ArticleMenu from './ArticleMenu.vue'

/**
 * Each call of the mocked API stores its resolver here, so the test decides when the reply lands.
 * `vi.mock` is lifted above ordinary declarations, hence `vi.hoisted`.
 */
const asked = vi.hoisted(() => ({ answer: (_: { status: number }) => {} }))
vi.mock('../article.api', () => ({
  reportStatusApi: () => new Promise((resolve) => (asked.answer = resolve)),
}))

test.each([
  ['waits', true],
  ['goes back meanwhile', false],
])('a reader who %s gets the report, or is left alone', async (_what, isWaiting) => {
  const menu = mount(ArticleMenu, { global: { stubs: { teleport: true, TipoffComment: true } } })
  menu.vm.open({ id: '7' })
  await flushPromises()
  const sheet = menu.getComponent(Popup)
  await sheet.get('.icon-com-flag').trigger('click')
  if (!isWaiting) sheet.vm.$emit('close')
  asked.answer({ status: 0 })
  await flushPromises()
  expect(menu.getComponent(TipoffComment).props('visible')).toBe(isWaiting)
})
