import type { ServedActions } from '@/common/dispatch'

export default {
  loadHomeFrame: () => import('./frame/loadHomeFrame'),
  changeOrganization: () => import('./frame/changeOrganization'),
  scanUrl: () => import('./frame/scan/scanUrl'),
} satisfies ServedActions
