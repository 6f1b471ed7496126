/*
 * Declares two preview routes for news, both with `auth: false`; each page's code is loaded only
 * when its route opens.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  { path: '/preview/news/:id', name: 'previewNews', meta: { title: 'mrl.tasks.newsList', auth: false, keepAlive: true }, component: () => import('./PreviewNewsList.vue') },
  { path: '/preview/newsDetail/:id', name: 'previewNewsDetail', meta: { title: 'mrl.tasks.news', auth: false }, component: () => import('./NewsDetailPreview.vue') },
]
