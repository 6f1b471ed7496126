import type { Component } from 'vue'
import { textsFor } from '@/common/i18n/i18n'
import { mountOver } from '@/common/navigation/mountOver'
import { isWechat } from '@/common/platform/platform'

// Areas bring their popups as folders named like the component: popups/MedalPop/MedalPop.vue.
const files = import.meta.glob<Component>('/src/pages/**/popups/*/*.vue', { import: 'default' })

/** Loads a popup and resolves with what shows it over the app, which in turn gives what takes it away. */
export async function mountFullscreenPopup(
  component: string,
  props: Record<string, unknown>,
): Promise<() => () => void> {
  const file = Object.keys(files).find((path) => path.endsWith(`/popups/${component}/${component}.vue`))!
  const [popup] = await Promise.all([files[file]!(), textsFor(file.slice(0, file.lastIndexOf('/')))])
  return () => mountOver(popup, { ...props, class: [`fullscreen-popup-${Date.now()}`, { 'suction-top': !isWechat }] })
}
