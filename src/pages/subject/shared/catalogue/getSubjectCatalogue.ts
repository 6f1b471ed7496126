/*
 * Hands out the catalogue component itself, imported on the first call.
 */
import type { Actions } from '@/common/dispatch'

export const getSubjectCatalogue: Actions['getSubjectCatalogue'] = async () =>
  (await import('./SubjectCatalog.vue')).default
