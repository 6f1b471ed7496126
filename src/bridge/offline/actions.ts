import type { ServedActions } from '@/common/dispatch'

const records = () => import('./offcs')

export default {
  createTables: () => import('./database'),
  selectOffcsInfo: records,
  deleteOffcsInfo: records,
  uploadOfflineInfo: () => import('./upload'),
} satisfies ServedActions
