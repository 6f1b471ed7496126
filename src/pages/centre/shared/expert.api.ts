import { servicePath } from '@/common/api/paths'
import type { PostTag } from '@/contracts/ask'
import { http } from '@/common/request/http'

/** The signed-in member as an expert of the community. */
export interface OwnExpert {
  id: string
  member?: { id: string; fullName?: string; headPortraitPath?: string } | null
  /** The introduction, plain and rich. */
  introduce?: string
  introduceContent?: string
  /** Followers. */
  careNum?: number
  expertTopics?: { topic?: PostTag | null }[] | null
}
const own = (path = '') => servicePath(`mix-biz/expert/mine${path}`)

export const getProfileExpertDetail = (): Promise<OwnExpert> => http.get(own())
export const setProfileExpertDetail = (introduction: { introduce: string; introduceContent: string }): Promise<void> =>
  http.put(own(), introduction)
export const getProfileExpertContentNumber = (): Promise<{ myContentCount?: number } | null> =>
  http.get(own('/content-count'))
/** `topics`: JSON text of a list of { topicId }; it replaces the whole choice. */
export const setProfileTopic = (choice: { topics: string }): Promise<void> => http.put(own('/topics'), choice)
