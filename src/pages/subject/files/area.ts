/*
 * Two lazily loaded routes; the id of the first is an attachment's, as goToDownload passes it.
 * Only the album sets auth to false.
 */
import type { AreaRoute } from '@/contracts/route'

export const routes: AreaRoute[] = [
  {
    path: '/study/subject/download/:id',
    name: 'subject-details-download',
    meta: { title: 'mrl.105117', content: 'pdf' },
    component: () => import('./SubjectDownloadPage.vue'),
  },
  {
    path: '/study/subject/album/:id',
    name: 'subject-photo-album',
    meta: { title: 'mrl.103417', auth: false },
    component: () => import('./SubjectAlbum.vue'),
  },
]
