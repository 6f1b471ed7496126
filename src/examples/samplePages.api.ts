/*
 * Fetches the ids and names of the low-code pages.
 */
import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'

export const getSamplePages = (): Promise<{ id: string; name: string }[]> =>
  http.get(servicePath('site/low-code-pages'))
