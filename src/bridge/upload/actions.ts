/*
 * Gives five upload actions one shared loader, so that importing this table doesn't load
 * uploads.api itself.
 */
import type { ServedActions } from '@/common/dispatch'

const uploads = () => import('./uploads.api')

export default {
  uploadFileAPI: uploads,
  uploadParseFileAPI: uploads,
  uploadParseFileAPIForCloud: uploads,
  uploadBase64API: uploads,
  uploadBase64APIToCloud: uploads,
} satisfies ServedActions
