import type { Actions } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { root } from '@/common/root'
import { plugin } from '../container'
import { phoneKind } from '../platforms'

/** HarmonyOS has none of these plug-ins. */
const hasPlugins = () => hasContainer() && phoneKind() !== 'harmony'

export const controlDeviceAwake: Actions['controlDeviceAwake'] = async (on) => {
  if (!hasPlugins()) return
  try {
    await plugin('awake').keepOn(on)
  } catch (error) {
    console.warn('手机设备长亮:', error)
  }
}

export async function checkConnectNetwork(): Promise<void> {
  if (!hasPlugins()) return
  try {
    const { type } = plugin('network')
    root.isConnectNetwork = type !== 'none'
    root.isWifiNetwork = type === 'wifi'
    console.info('网络链接状态', type)
  } catch (error) {
    console.warn('网络连接:', error)
  }
}

/** One pair for the whole app: a new one takes the place of the old in memory, not on the document. */
let appState: { resume: () => void; pause: () => void } | undefined

export const listenAppStateToggle: Actions['listenAppStateToggle'] = async (resume, pause) => {
  appState = { resume: () => resume?.(), pause: () => pause?.() }
  document.addEventListener('resume', appState.resume)
  document.addEventListener('pause', appState.pause)
}

export async function removeListenAppStateToggle(): Promise<void> {
  if (!appState) return
  document.removeEventListener('resume', appState.resume)
  document.removeEventListener('pause', appState.pause)
}

const ORIENTATION = 'handleDeviceOrientationChange'
let orientationWatcher: ((event: Event) => void) | undefined

function canTellOrientation(): boolean {
  const can = 'DeviceMotionEvent' in window
  if (!can) console.warn('不支持重力感应')
  return can
}
function forgetWatcher(): void {
  if (orientationWatcher) document.removeEventListener(ORIENTATION, orientationWatcher)
  orientationWatcher = undefined
}

export const addAccLitener: Actions['addAccLitener'] = async (callback) => {
  forgetWatcher()
  if (!canTellOrientation()) return
  orientationWatcher = (event) => callback((event as Event & { value: 1 | 2 | 3 }).value)
  document.addEventListener(ORIENTATION, orientationWatcher)
}

export async function removeAccLitener(): Promise<void> {
  if (canTellOrientation()) forgetWatcher()
}
