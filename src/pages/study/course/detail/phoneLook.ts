import { onScopeDispose } from 'vue'
import { dispatch } from '@/common/dispatch'
import { hasContainer } from '@/common/platform/container'
import { isHarmony } from '@/common/platform/platform'
import { quietly } from '@/common/quietly'
import { tellPhone } from './tellPhone'

/** Native players look for these, and native viewers for their watermark. */
export function showCourseLook(isInFront: boolean): void {
  for (const mark of ['course-popview-compatible', 'is-app']) document.body.classList.toggle(mark, isInFront)
  tellPhone('setWaterMaskPath', isInFront ? 'course' : '')
}

/** The phone's status bar over the player. */
export function useStatusBar(): void {
  const show = (params: [0 | 1]) =>
    hasContainer() &&
    quietly('status bar', dispatch('startPlugin', 'statusBarShowsHide', { androidParams: params, iosParams: params }))
  // The page slides in first.
  const timer = setTimeout(() => {
    tellPhone('statusBarTextColor', false)
    if (!isHarmony) show([1])
  }, 1000)
  onScopeDispose(() => {
    clearTimeout(timer)
    if (isHarmony) tellPhone('setStatusBarColor', '#00000000')
    show([0])
  })
}
