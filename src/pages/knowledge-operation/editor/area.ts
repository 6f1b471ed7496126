import { quietly } from '@/common/quietly'
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/add-article',
    name: 'add-article',
    meta: { title: 'mrl.203045', keepAlive: true },
    component: () => {
      // Large, and most begin with it: it comes beside the page, not after it.
      quietly('text editor', import('./ArticleText.vue'))
      return import('./AddArticle.vue')
    },
  },
]
