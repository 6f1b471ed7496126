import { inject, type InjectionKey } from 'vue'
import { toast } from '@/common/feedback/feedback'

interface DesignerHost {
  /** `languageSwitch` 1: texts are edited in several languages. */
  global?: { languageSwitch?: number | string }
  message?: { error?: (text: string) => void }
}
const host = () => (window as { mrlQuellor?: DesignerHost }).mrlQuellor

/** The page designer around the form offers to translate texts. */
export const hasLanguages = (): boolean => Number(host()?.global?.languageSwitch) === 1
export function showError(text: string): void {
  const own = host()?.message
  if (own?.error) own.error(text)
  else toast(text)
}

/** Whatever has a name that can be translated: a field, or an entry of a list. */
export interface Translatable {
  model?: string
  name?: string
  i18nKey?: string
  [field: string]: unknown
}
export interface ConfigBus {
  configI18nKey: (item: Translatable, options?: { sizeLimit?: number }) => void
  /** Writes what was typed into the dictionary, under the key that `model` has there. */
  keepText: (text: string, model: string) => Promise<void>
}
export const CONFIG_BUS: InjectionKey<ConfigBus> = Symbol('settings form')
export const useConfigBus = (): ConfigBus =>
  inject(CONFIG_BUS, { configI18nKey: () => undefined, keepText: async () => undefined })
