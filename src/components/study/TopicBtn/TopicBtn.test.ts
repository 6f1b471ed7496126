/*
 * Clicks a topic while the native player is loading and checks that the page opens only once the
 * flag falls, and not after unmounting.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { usePlayersStore } from '@/common/stores/study/players.store'
import TopicBtn from './TopicBtn.vue'

/**
 * The mock factory is lifted above the imports, so its spy has to be hoisted as well.
 */
const opened = vi.hoisted(() => vi.fn())
vi.mock('@/common/navigation/navigation', async (original) => ({ ...(await original<object>()), openPage: opened }))

test('a topic opens once the native player has loaded, and not for a member who has left', async () => {
  const players = usePlayersStore()
  players.isLocalVideoPlayerLoading = true
  const tag = mount(TopicBtn, { props: { id: '7', name: 'Safety', topic: { topic: { group: 1 } } } })
  await tag.trigger('click')
  expect(opened).not.toHaveBeenCalled()
  players.isLocalVideoPlayerLoading = false
  await flushPromises()
  expect(opened).toHaveBeenCalledWith('/topicDetails/7?comeFrom=topicBox')

  // The count stays at 1 because the second click's wait outlives the component.
  players.isLocalVideoPlayerLoading = true
  await tag.trigger('click')
  tag.unmount()
  players.isLocalVideoPlayerLoading = false
  await flushPromises()
  expect(opened).toHaveBeenCalledTimes(1)
})
