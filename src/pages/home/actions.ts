/*
 * Maps action names to dynamic imports, so a module is fetched only when its entry is called;
 * `satisfies` checks the map yet keeps its exact keys.
 */
import type { ServedActions } from '@/common/dispatch'

export default {
  loadHomeFrame: () => import('./frame/loadHomeFrame'),
  loadGuestRules: () => import('./guests/loadGuestRules'),
  changeOrganization: () => import('./frame/changeOrganization'),
  scanSuc: () => import('./frame/scan/scanSuc'),
  scanUrl: () => import('./frame/scan/scanUrl'),
  validateBranchHome: () => import('./business/validateBranchHome'),
  // This and `componentValidate` are exports of one module, which registers its texts on import.
  toLink: () => import('./business/applications'),
  componentValidate: () => import('./business/applications'),
  getCanvasBatch: () => import('./business/business.api'),
  getHomeConfig: () => import('./index/homeSections.api'),
  getBranch: () => import('./index/homeSections.api'),
} satisfies ServedActions
