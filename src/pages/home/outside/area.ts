import type { AreaRoute } from '@/contracts/route'

/** What members share by a link, as such links name it, and the page of the thing itself. */
const SHARED = {
  courseDetail: '/study/course/detail/',
  subjectDetail: '/study/subject/detail/',
  knowledgeDetail: '/knowledge/detail/',
  'knowledge-operation-share': '/artical-detail/',
}

export const routes: AreaRoute[] = [
  { path: '/jumpOut/:address', name: 'jumpOut', meta: { auth: false }, component: () => import('./HomeJumpOut.vue') },
  {
    path: '/home-article/:id',
    name: 'home-article',
    meta: { auth: false },
    component: () => import('./HomeArticleTemplate.vue'),
  },
  // Where links lead that only mean the home; it is never seen itself.
  { path: '/homeTransfer', name: 'home-transfer', redirect: '/home' },
  ...Object.entries(SHARED).map(([link, page]): AreaRoute => ({
    path: `/${link}`,
    redirect: ({ query: { id, homeConfigId } }) => ({
      path: page + encodeURIComponent(String(id)),
      query: { homeConfigId },
    }),
  })),
  // Nobody sees another member's bill.
  { path: '/studyBill', redirect: () => ({ path: '/profile/mystudybill', query: {} }) },
  {
    path: '/recommend-list',
    name: 'recommend-list',
    meta: { title: 'mrl.105092', auth: false, keepAlive: true },
    component: () => import('./RecommendList.vue'),
  },
]
