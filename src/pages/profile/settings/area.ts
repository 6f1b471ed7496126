/*
 * Lists the settings pages with their addresses, names and title keys. Each component is a
 * function around a dynamic import, so the code of a page is loaded only when its route asks for
 * it.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

/**
 * The pages stand side by side and not as children of '/profile/setting', so each path is written
 * out in full.
 */
export const routes: AreaRoute[] = [
  {
    path: '/profile/setting',
    name: 'profile-setting',
    meta: { title: 'mrl.common.property.operation.53' },
    component: () => import('./index/ProfileSettingIndex.vue'),
  },
  {
    path: '/profile/setting/documentPreview',
    name: 'setting-document-preview',
    meta: { title: 'mrl.102176' },
    component: () => import('./DocumentPreview.vue'),
  },
  {
    path: '/profile/setting/language',
    name: 'setting-language',
    meta: { title: 'mrl.102236' },
    component: () => import('./ProfileLanguagePage.vue'),
  },
  {
    path: '/profile/setting/pushMessageSetting',
    name: 'setting-push-message',
    meta: { title: 'mrl.407037898014199808' },
    component: () => import('./ProfilePushMessageSetting.vue'),
  },
  {
    path: '/profile/setting/about',
    name: 'setting-about',
    meta: { title: 'mrl.102181' },
    component: () => import('./about/ProfileSettingAbout.vue'),
  },
  {
    path: '/profile/setting/modifyPassword',
    name: 'setting-modify-password',
    meta: { title: 'mrl.setting.password' },
    // The page goes through `withSignInTexts` and not straight to the router, because it also
    // needs the texts of the sign-in area.
    component: () => withSignInTexts(import('./ProfileModifyPassword.vue')),
  },
  {
    path: '/profile/setting/log-off',
    name: 'setting-log-off',
    meta: { title: 'mrl.102185' },
    component: () => import('./LogOffPage.vue'),
  },
]
