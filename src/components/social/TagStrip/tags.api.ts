import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import { root } from '@/common/root'
import type { PostTag } from '@/contracts/ask'

/** Topics that much bears: of one kind, or of "all". */
export const hotTopics =
  (kind: string) =>
  (params: { limit: number; organizationId?: string }): Promise<PostTag[]> =>
    http.get(servicePath(`system/topic/hot-${kind}`), { params })
export const getHotTags = (): Promise<PostTag[]> =>
  hotTopics('all')({ limit: 10, organizationId: root.global.organization?.id })
