import { http } from '@/common/request/http'
import type { Named } from './courseStudy.types'

/** Themes of the worked examples, as the low-code platform keeps them. */
export const getCaseSubject = (params?: object): Promise<{ datas?: Named[] | null }> =>
  http.get('gwapi/v1/saas-stu/web-biz/latest/asset/knowledge-case/list-theme-configs', {
    params,
    emulateJSON: false,
    headers: { permitEnable: 'false' },
  })
