/*
 * Registers the routes for managing, writing and viewing community tasks, each page loaded on
 * demand. The path of create-task must carry a communityId, while taskId may be left out.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/task-manage',
    name: 'task-manage',
    meta: { title: 'mrl.article.taskManage', keepAlive: true },
    component: () => import('./TaskManage.vue'),
  },
  {
    path: '/create-task/:communityId/:taskId?',
    name: 'create-task',
    meta: { title: 'mrl.article.newTask' },
    component: () => import('./CreateTask.vue'),
  },
  {
    path: '/community-task-detail',
    name: 'community-task-detail',
    meta: { title: 'mrl.323194357027049472' },
    component: () => import('./KnowledgeCommunityTaskDetail.vue'),
  },
]
