import { servicePath } from '@/common/api/paths'
import { http } from '@/common/request/http'
import type { PostTag } from '@/contracts/ask'

/** Topics that many posts bear. */
export const getHotTags = (): Promise<PostTag[]> => http.get(servicePath('mix-biz/topic/hot'))
