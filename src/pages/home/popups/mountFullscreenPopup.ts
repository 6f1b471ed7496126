import type { Component } from 'vue'
import { textsFor } from '@/common/i18n/i18n'
import { mountOver } from '@/common/navigation/mountOver'
import { isWechat } from '@/common/platform/platform'

// Areas bring their popups as folders named like the component: popups/MedalPop/MedalPop.vue.
const files = import.meta.glob<Component>('/src/pages/**/popups/*/*.vue', { import: 'default' })
const fileOf = (component: string) =>
  Object.keys(files).find((file) => file.endsWith(`/popups/${component}/${component}.vue`))

/** Loads a popup and resolves with what shows it over the app, which in turn gives what takes it away. Nothing when no area brings the component. */
export async function mountFullscreenPopup(
  component: string,
  props: Record<string, unknown>,
): Promise<(() => () => void) | undefined> {
  const file = fileOf(component)
  if (!file) return undefined
  const [popup] = await Promise.all([files[file]!(), textsFor(file.slice(0, file.lastIndexOf('/')))])
  return () => mountOver(popup, { ...props, class: [`fullscreen-popup-${Date.now()}`, { 'suction-top': !isWechat }] })
}
