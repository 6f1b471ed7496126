import { servicePath } from '@/common/api/paths'
import type { Actions } from '@/common/dispatch'
import { http } from '@/common/request/http'

/** Those of the objects that a tutor belongs to. */
export const findMarked = (type: number, ids: string[]): Promise<string[]> =>
  http.get(servicePath('ai/tutor/marked'), { params: { type, ids: ids.join() } })

export const getAIAppsValid: Actions['getAIAppsValid'] = (params) => http.get(servicePath('ai/app/valid'), { params })
