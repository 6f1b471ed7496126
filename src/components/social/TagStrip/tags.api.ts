import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import type { PostTag } from '@/contracts/ask'

/** Topics that many posts bear. */
export const getHotTags = (): Promise<PostTag[]> =>
  http.get(servicePath('system/topic/hot-all'), {
    params: { limit: 10, organizationId: root.global.organization?.id },
  })
