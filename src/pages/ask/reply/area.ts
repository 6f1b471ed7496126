/*
 * Declares the page on which a reply is written; its meta sets no keepAlive.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/sendMessage/:id/:type/:from?',
    name: 'sendMessage',
    meta: { title: 'mrl.reply.title' },
    component: () => import('./AskSendMessage.vue'),
  },
]
