/*
 * Checks when the warning about mobile data stands in the place of the player. The slot renders
 * "player" only while no tips are shown, so the text tells which of the two is there. Network
 * state comes from the shared `root`, which the tests change directly before or after mounting.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { S_ALLOW_WIFI_PLAYTIPS, setMemberSetting } from '@/common/memberSettings'
import { root } from '@/common/root'
import CWifiTips from './CWifiTips.vue'

const container = window as { mrlContainer?: object }
beforeEach(() => {
  // Set anew each time, because the browser case below deletes it.
  container.mrlContainer = {}
  localStorage.clear()
  root.isWifiNetwork = false
})
const place = (props: Record<string, unknown> = {}) =>
  mount(CWifiTips, {
    props: { type: 'https://learn/a.mp3', size: 100, ...props },
    slots: { default: ({ showTips }: { showTips: boolean }) => (showTips ? '' : 'player') },
  })

// Each visit is a function, so that its change to the globals comes after `beforeEach` and just
// before the mount.
test.each([
  ['on mobile data', () => place(), true],
  ['for a file on the phone', () => place({ type: 'file:///a.mp3' }), false],
  ['on Wi-Fi', () => ((root.isWifiNetwork = true), place()), false],
  ['in a browser, which doesn’t tell', () => (delete container.mrlContainer, place()), false],
  ['for a member who doesn’t want it', () => (setMemberSetting(S_ALLOW_WIFI_PLAYTIPS, false), place()), false],
])('a warning %s', (_, visit, isShown) => {
  const tips = visit()
  expect([tips.find('.cover').exists(), tips.text().includes('player')]).toEqual([isShown, !isShown])
})

test('a tunnel on the way doesn’t end the player', async () => {
  vi.useFakeTimers()
  root.isWifiNetwork = true
  const tips = place()
  // The line drops, comes back as mobile data, then as Wi-Fi, with no time passing in between; the
  // player must stay through all three.
  for (const [isConnected, isWifi] of [
    [false, false],
    [true, false],
    [true, true],
  ]) {
    // Both flags change before the tick, so the component sees them together.
    Object.assign(root, { isConnectNetwork: isConnected, isWifiNetwork: isWifi })
    await nextTick()
    expect(tips.text()).toBe('player')
  }
  root.isWifiNetwork = false
  // Only mobile data that lasts brings the warning: here it has had a full second.
  await vi.advanceTimersByTimeAsync(1000)
  expect(tips.find('.cover').exists()).toBe(true)
  vi.useRealTimers()
})

test('"play anyway" holds for one media', async () => {
  const start = vi.fn()
  const tips = place({ onStartPlayer: start })
  const isShown = () => tips.find('.cover').exists()
  await tips.get('button').trigger('click')
  expect([isShown(), start.mock.calls.length]).toEqual([false, 1])
  root.isWifiNetwork = true
  await nextTick()
  root.isWifiNetwork = false
  await nextTick()
  // Neither Wi-Fi coming and going nor a size of 0 takes the consent back; the new size of 200
  // does.
  await tips.setProps({ size: 0 })
  expect(isShown()).toBe(false)
  await tips.setProps({ size: 200 })
  expect(isShown()).toBe(true)
  expect(tips.emitted('network-change')).toEqual([[false], [true]])
})
