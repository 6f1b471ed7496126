/*
 * Declares the face pages, each loaded on demand. Checking a face and signing in with it carry
 * auth: false, while the settings route leaves that out; only the first page goes through
 * withSignInTexts.
 */
import { withSignInTexts } from '@/common/i18n/signIn/withSignInTexts'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/recognition',
    name: 'rencognition',
    meta: { title: '平台验证', auth: false },
    component: () => withSignInTexts(import('./RecognitionIndex.vue')),
  },
  {
    path: '/recognitionLogin',
    name: 'recognitionLogin',
    meta: { title: '人脸识别登录', auth: false },
    component: () => import('./RecognitionLogin.vue'),
  },
  {
    path: '/recognitionSetting',
    name: 'rencognitionSetting',
    meta: { title: '人脸识别设置' },
    component: () => import('./RecognitionSetting.vue'),
  },
]
