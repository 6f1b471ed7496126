import { servicePath } from '@/common/api/paths'
import type { ListPage } from '@/common/format/paging'
import { http } from '@/common/request/http'

const ai = (name: string) => servicePath(`ai/${name}`)

/** A tile of the home. */
export interface AiScene {
  id: string
  /** Of a skill; empty for an assistant that the tenant has set up. */
  code?: string
  name: string
  /** Name of the picture where there is no code. */
  icon?: string
}
export const getSceneList = (params: { page: number; pageSize: number }): Promise<ListPage<AiScene>> =>
  http.get(ai('scene/list'), { params })
/** Without `id` once the scene is gone. */
export const getSceneQestion = (id: string): Promise<{ id?: string; questionList?: string[] } | null> =>
  http.get(ai('scene/question'), { params: { id } })

type Named = { name?: string }[] | null
export const getAssRecommendQues = (): Promise<Named> => http.get(ai('recommend/assistant'))
export const getAIQestion = (): Promise<Named> => http.get(ai('recommend/search'))
export const getTeachQestion = (params: { id: string }): Promise<{ content?: string }[] | null> =>
  http.get(ai('recommend/tutor'), { params })
