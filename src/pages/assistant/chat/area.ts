import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/aigc',
    name: 'aigc',
    meta: { title: 'mrl.assistant.assistant', keepAlive: true },
    component: () => import('./ChatMain.vue'),
  },
  // `id` and `chatId`: the file and the answer that refers to it.
  {
    path: '/aigc/file-view',
    name: 'aigc-file-view',
    meta: { content: 'pdf' },
    component: () => import('./FileView.vue'),
  },
  // `translateId` and `pageNo`.
  {
    path: '/aigc/knowledge-source',
    name: 'aigc-knowledge-source',
    meta: { content: 'pdf' },
    component: () => import('./KnowledgeSource.vue'),
  },
]
