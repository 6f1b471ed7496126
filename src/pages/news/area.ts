/*
 * Lists the routes of the news pages: lists, details and their previews. Each component is a
 * function around a dynamic import, so a page's code is fetched when that function is called and
 * not with this list.
 */
import type { AreaRoute } from '@/contracts/route'

/**
 * Shared by the 'news' list and its preview. The detail routes set auth alone, so a change to
 * keepAlive here doesn't reach them.
 */
const news = { auth: false, keepAlive: true }

export const routes: AreaRoute[] = [
  {
    path: '/news/:id/:typeFlag/:moduleUniqeId',
    name: 'news',
    meta: { title: 'mrl.news.list', ...news },
    component: () => import('./NewsList.vue'),
  },
  {
    path: '/home/new',
    name: 'home-new',
    parent: 'home',
    meta: { title: 'mrl.news.list', keepAlive: true, guests: 'named' },
    // The same component as 'news', but this path carries no id, typeFlag or moduleUniqeId.
    component: () => import('./NewsList.vue'),
  },
  {
    path: '/business-news/:id/:typeFlag/:moduleUniqeId',
    name: 'business-news',
    meta: { title: 'mrl.news.list', keepAlive: true },
    component: () => import('./BusinessNews.vue'),
  },
  {
    path: '/newDetails/:id',
    name: 'newDetails',
    meta: { title: 'mrl.news.detail', auth: false },
    component: () => import('./NewDetails.vue'),
  },
  {
    path: '/preview/news/:id',
    name: 'previewNews',
    meta: { title: 'mrl.news.preview', ...news },
    component: () => import('./PreviewNewsList.vue'),
  },
  {
    path: '/preview/newsDetail/:id',
    name: 'previewNewsDetail',
    meta: { title: 'mrl.news.detail', auth: false },
    component: () => import('./NewsDetailPreview.vue'),
  },
]
