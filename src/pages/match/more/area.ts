/*
 * Maps the addresses of a competition's further pages, such as prizes, stages and notices, to
 * components that load when first visited. Routes with `keepAlive` ask for their page to be kept
 * when the member moves on.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/match/prizes/:id',
    name: 'match-prizes',
    meta: { title: 'mrl.295774798993297408' },
    component: () => import('./MatchPrizeList.vue'),
  },
  {
    path: '/match/award-works/:id',
    name: 'match-award-works',
    meta: { title: 'mrl.match.awardWorks', keepAlive: true },
    component: () => import('./MatchAwardWorksList.vue'),
  },
  {
    path: '/match/all-process/:id',
    name: 'match-all-process',
    meta: { title: 'mrl.295774741413892096' },
    component: () => import('./MatchAllProcess.vue'),
  },
  {
    path: '/match/attachments/:id/:type',
    name: 'match-attachments',
    meta: { title: 'mrl.295774407471796224', keepAlive: true },
    // The same component also serves the next route, whose path has no `type`, so it must cope
    // with that parameter missing.
    component: () => import('./AttachmentsList.vue'),
  },
  {
    path: '/match/competition-attachments/:id',
    name: 'match-competition-attachments',
    meta: { title: 'mrl.match.attachments', keepAlive: true },
    component: () => import('./AttachmentsList.vue'),
  },
  {
    path: '/match/notice/:id',
    name: 'match-notice',
    meta: { title: 'mrl.105006' },
    component: () => import('./MatchNoticeDetail.vue'),
  },
]
