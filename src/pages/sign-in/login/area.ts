/*
 * Adds two company pages to the route list behind the routes of firstRoutes, so the login route
 * stays first. Both carry auth: false and load their component lazily through withSignInTexts.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'
import { routes as firstRoutes } from './firstRoutes'

export const routes: AreaRoute[] = [
  ...firstRoutes,
  {
    path: '/company-init',
    name: 'company-init',
    meta: { auth: false },
    component: () => withSignInTexts(import('./company/CompanyInit.vue')),
  },
  {
    path: '/work-wechat-company',
    name: 'work-wechat-company',
    meta: { title: 'mrl.login.workWechat', auth: false },
    component: () => withSignInTexts(import('./company/WorkWechatCompanyEntry.vue')),
  },
]
