import { expect, test, vi } from 'vitest'
import { root } from '@/common/root'
import type { Container } from '../container'
import { phoneKind } from '../platforms'
import {
  addAccLitener,
  checkConnectNetwork,
  listenAppStateToggle,
  removeAccLitener,
  removeListenAppStateToggle,
} from './services'

vi.mock('../platforms', () => ({ phoneKind: vi.fn(() => 'android') }))

test.each([
  ['wifi', true, true],
  ['mobile', true, false],
  ['none', false, false],
])('the network %s', async (type, isConnected, isWifi) => {
  window.mrlContainer = { plugins: { network: { type } } } as unknown as Container
  await checkConnectNetwork()
  expect([root.isConnectNetwork, root.isWifiNetwork]).toEqual([isConnected, isWifi])
  vi.mocked(phoneKind).mockReturnValueOnce('harmony')
  root.isWifiNetwork = true
  await checkConnectNetwork()
  expect(root.isWifiNetwork).toBe(true)
})

test('without the plug-in the state stays as it was', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  window.mrlContainer = {} as Container
  root.isWifiNetwork = true
  await checkConnectNetwork()
  expect(root.isWifiNetwork).toBe(true)
})

test('the app-state pair is told until it is removed', async () => {
  const told: string[] = []
  const raise = () => ['pause', 'resume'].forEach((name) => document.dispatchEvent(new Event(name)))
  await listenAppStateToggle(
    () => told.push('back'),
    () => told.push('away'),
  )
  raise()
  await removeListenAppStateToggle()
  raise()
  expect(told).toEqual(['away', 'back'])
})

test('one callback follows the orientation, and only where the phone can tell it', async () => {
  const log = vi.spyOn(console, 'warn').mockImplementation(() => undefined)
  const turn = (value: number) =>
    document.dispatchEvent(Object.assign(new Event('handleDeviceOrientationChange'), { value }))
  const [first, second] = [vi.fn(), vi.fn()]
  const page = window as unknown as Record<string, unknown>
  delete page.DeviceMotionEvent
  await addAccLitener(first)
  expect(log).toHaveBeenCalledWith('不支持重力感应')
  page.DeviceMotionEvent = Event
  await addAccLitener(first)
  await addAccLitener(second)
  turn(1)
  await removeAccLitener()
  turn(3)
  expect([first.mock.calls, second.mock.calls]).toEqual([[], [[1]]])
})
