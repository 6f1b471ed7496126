import type { RouteRecordRaw } from 'vue-router'

/** What members share by a link, as such links name it, and the page of the thing itself. */
const PAGES = {
  courseDetail: '/study/course/detail/',
  subjectDetail: '/study/subject/detail/',
  knowledgeDetail: '/knowledge/detail/',
  'knowledge-operation-share': '/artical-detail/',
}

export const sharedLinks: RouteRecordRaw[] = [
  ...Object.entries(PAGES).map(([link, page]): RouteRecordRaw => ({
    path: `/${link}`,
    redirect: ({ query: { id, homeConfigId } }) => ({
      path: page + encodeURIComponent(String(id)),
      query: { homeConfigId },
    }),
  })),
  // Nobody sees another member's bill.
  { path: '/studyBill', redirect: () => ({ path: '/profile/mystudybill', query: {} }) },
]
