import { http } from '@/common/request/http'
import { servicePath } from './paths'

/** Which of these topics the member follows, by topic id. */
export const getAttentions = (params: { ids: string }): Promise<{ businessId: string; id: string }[]> =>
  http.get(servicePath('mix-biz/attention/is-attention-by-topics'), { params })
