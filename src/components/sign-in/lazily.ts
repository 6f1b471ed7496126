/*
 * Wraps four sign-in components so that their code and texts are fetched together on first
 * display. `lazily` starts both loads at once and hands over the component only when both are
 * done, so it never renders ahead of its texts; if either load rejects, the component fails to
 * load. Each text loader takes Chinese for any language but 'en'.
 */
import { defineAsyncComponent, type Component } from 'vue'
import { loadTexts, type TextLoader } from '@/common/i18n/i18n'

/** A part that loads when it is first shown, and its texts beside it. */
const lazily = (load: () => Promise<{ default: Component }>, texts: TextLoader) =>
  defineAsyncComponent(() => Promise.all([load(), loadTexts(texts)]).then(([code]) => code))

export const ProfileSettingLanguage = lazily(
  () => import('./language/ProfileSettingLanguage.vue'),
  (language) => (language === 'en' ? import('./language/texts/en.json') : import('./language/texts/zh_cn.json')),
)
export const ImproveInfo = lazily(
  () => import('./improve/ImproveInfo.vue'),
  (language) => (language === 'en' ? import('./improve/texts/en.json') : import('./improve/texts/zh_cn.json')),
)
export const PasswordLevel = lazily(
  () => import('./password/PasswordLevel.vue'),
  (language) => (language === 'en' ? import('./password/texts/en.json') : import('./password/texts/zh_cn.json')),
)
export const BindPhoneEmail = lazily(
  () => import('./bind/BindPhoneEmail.vue'),
  (language) => (language === 'en' ? import('./bind/texts/en.json') : import('./bind/texts/zh_cn.json')),
)
